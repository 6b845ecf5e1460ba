const PICTURES = 'image/png,image/jpeg,image/webp,image/gif,image/svg+xml,image/avif';

/** Lets the person choose pictures of this device; none when they change their mind. */
export function choosePictures(multiple: boolean): Promise<File[]> {
  const field = Object.assign(document.createElement('input'), { type: 'file', accept: PICTURES, multiple });
  return new Promise((resolve) => {
    field.addEventListener('change', () => resolve([...(field.files ?? [])]));
    field.addEventListener('cancel', () => resolve([]));
    field.click();
  });
}
