/** The photo of the random elements. */
export const PHOTO = { src: 'pellu://vault/photo.jpg', width: 600, height: 400 };
