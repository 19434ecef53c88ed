/** The address of a file of public/img. Pages live at /Kestrin/<Screen>, where a relative one would miss it. */
export function pictureAddress(file: string): string {
  return `${import.meta.env.BASE_URL}img/${file}`
}
