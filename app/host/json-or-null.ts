/** The data of a text that may be no JSON. The reader's own error would quote the text, which may be a secret. */
export function jsonOrNull(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
