/** What people are told of a file whose pages lack pictures; false when they have them all. */
export function lostPicturesNote(pages: readonly { unresolved?: number }[]): string | false {
  const count = pages.reduce((sum, { unresolved = 0 }) => sum + unresolved, 0);
  return count > 0 && `${count} ${count === 1 ? 'picture' : 'pictures'} could not be found in your library.`;
}
