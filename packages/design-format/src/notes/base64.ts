const SIGNS = new TextEncoder().encode('ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/');
const FILL = 0x3d;

export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const letters = atob(text);
  const bytes = new Uint8Array(letters.length);
  for (let at = 0; at < letters.length; at++) bytes[at] = letters.charCodeAt(at);
  return bytes;
}

/** Written sign by sign: a photo as a text of one letter a byte, which `btoa` takes, is a second's work. */
export function toBase64(bytes: Uint8Array): string {
  const signs = new Uint8Array(Math.ceil(bytes.length / 3) * 4).fill(FILL);
  let written = 0;
  for (let at = 0; at < bytes.length; at += 3) {
    const three = (bytes[at]! << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0);
    signs[written++] = SIGNS[three >> 18]!;
    signs[written++] = SIGNS[(three >> 12) & 63]!;
    if (at + 1 < bytes.length) signs[written++] = SIGNS[(three >> 6) & 63]!;
    if (at + 2 < bytes.length) signs[written++] = SIGNS[three & 63]!;
  }
  return new TextDecoder().decode(signs);
}
