// A set of ids is stored and sent as one text: "a,b,c".

export function splitIds(list: string): string[] {
  return list.split(',').filter((id) => id !== '')
}

export function joinIds(ids: readonly string[]): string {
  return ids.filter((id) => id !== '').join(',')
}

/** The membership test of every id list, favourite or not. */
export function CheckIfIdIsFavorite({ FavoriteIdList, Id }: { FavoriteIdList: string; Id: string }): boolean {
  return splitIds(FavoriteIdList).includes(Id)
}

/** At the end, unless the list has it already. */
export function addId(list: string, id: string): string {
  return CheckIfIdIsFavorite({ FavoriteIdList: list, Id: id }) ? list : joinIds([...splitIds(list), id])
}

export function removeId(list: string, id: string): string {
  return joinIds(splitIds(list).filter((other) => other !== id))
}
