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

export function removeId(list: string, id: string): string {
  return joinIds(splitIds(list).filter((other) => other !== id))
}
