/** Random lower-case letters and digits. */
function randomText(length: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(length));
  return Array.from(bytes, (byte) => (byte % 36).toString(36)).join('');
}

/** A fresh id: its prefix, the time, and enough chance that two made in one moment differ. */
export function freshId(prefix: string, randomLength = 10): string {
  return `${prefix}_${Date.now().toString(36)}_${randomText(randomLength)}`;
}
