type Path = readonly unknown[];

/** Writing a longer path takes a noticeable part of a step. */
const LONG = 5000;
/** So many commands are written at a time. */
const PIECE = 2000;

/** Nobody changes a path in place, so its text is written once. */
const texts = new WeakMap<Path, string>();

export const isLongPath = (path: unknown): path is Path => Array.isArray(path) && path.length > LONG;

/** A path as JSON. */
export function textOfPath(path: Path): string {
  const text = texts.get(path) ?? JSON.stringify(path);
  texts.set(path, text);
  return text;
}

/** Writes a path bit by bit, so that the window isn't held up by the step that needs its text. */
export async function writePathAhead(path: Path): Promise<void> {
  const pieces: string[] = [];
  for (let start = 0; start < path.length; start += PIECE) {
    pieces.push(JSON.stringify(path.slice(start, start + PIECE)).slice(1, -1));
    await new Promise((resolve) => setTimeout(resolve));
    if (texts.has(path)) return;
  }
  texts.set(path, `[${pieces.join()}]`);
}
