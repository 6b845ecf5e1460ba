/** Where a library keeps a file. It calls files by their content, for which their name stands here. */
export function storedPlace(name: string): string {
  const [own = '', ending] = name.split('.');
  const hash = own.replace(/./g, (letter) => letter.charCodeAt(0).toString(16));
  return `assets/${hash.padStart(64, '0')}.${ending}`;
}

/** The photo of the random elements. */
export const PHOTO = { src: `pellu://vault/${storedPlace('photo.jpg')}`, width: 600, height: 400 };
