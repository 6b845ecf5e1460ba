/** Whether this browser can show the picture at an address. */
export function showsPicture(address: string): Promise<boolean> {
  const picture = new Image();
  return new Promise((resolve) => {
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = address;
  });
}
