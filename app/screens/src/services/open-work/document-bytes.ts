import type { ElementRecord, Page } from '@vantelle/design-format';
import type { OpenDocument } from './design-store.ts';

/** How long the window may be held up at a time. */
const SLICE_MS = 2;

const encoder = new TextEncoder();
const COMMA = encoder.encode(',');
const END = encoder.encode(']}');

/** The pages as they travel. A page record never changes, so its bytes hold for as long as it lives. */
const known = new WeakMap<Page, Uint8Array>();

const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/** Lets the window go on whenever it has been held up long enough. */
function breather(): () => Promise<void> {
  let started = performance.now();
  return async () => {
    if (performance.now() - started < SLICE_MS) return;
    await pause();
    started = performance.now();
  };
}

/** The document's JSON text as bytes. Only the pages that have changed since the last time are written anew. */
export async function documentBytes(document: OpenDocument): Promise<Uint8Array> {
  // Whoever asks has just read the page, which takes its own time.
  await pause();
  const breathe = breather();
  for (const page of document.pages) {
    if (!known.has(page)) known.set(page, await pageBytes(page, breathe));
    await breathe();
  }
  return inOne(partsOf(document));
}

/** Paths of more commands are written bit by bit. */
const LONG_PATH = 5000;

/** A record's text up to its last field, which is a list. */
const textBefore = (key: string, rest: object): string => `${JSON.stringify(rest).slice(0, -1)},"${key}":[`;

/** An element's text in pieces: a drawing that somebody worked on for minutes is megabytes long. */
function* elementTexts(element: ElementRecord): Generator<string> {
  const { path, ...rest } = element;
  if (!Array.isArray(path) || path.length <= LONG_PATH) return yield JSON.stringify(element);
  yield textBefore('path', rest);
  for (let at = 0; at < path.length; at += LONG_PATH) {
    const commands = JSON.stringify(path.slice(at, at + LONG_PATH)).slice(1, -1);
    yield at ? `,${commands}` : commands;
  }
  yield ']}';
}

/** Writes a page element by element: a crowded one takes longer than the window may be held up. */
async function pageBytes({ elements, ...rest }: Page, breathe: () => Promise<void>): Promise<Uint8Array> {
  const parts = [encoder.encode(textBefore('elements', rest))];
  for (const [index, element] of elements.entries()) {
    if (index) parts.push(COMMA);
    for (const text of elementTexts(element)) {
      parts.push(encoder.encode(text));
      await breathe();
    }
  }
  return inOne([...parts, END]);
}

/** The text without its pages, then the pages as its last field. */
function partsOf({ pages, ...rest }: OpenDocument): Uint8Array[] {
  const start = encoder.encode(textBefore('pages', rest));
  const written = pages.flatMap((page, index) => [...(index ? [COMMA] : []), known.get(page)!]);
  return [start, ...written, END];
}

function inOne(parts: readonly Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}
