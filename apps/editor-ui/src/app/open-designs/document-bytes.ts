import type { Page } from '@vantelle/design-format';
import type { OpenDocument } from '../state/design-store.ts';

/** How long the window may be held up at a time. */
const SLICE_MS = 2;

const encoder = new TextEncoder();
const encode = (value: unknown): Uint8Array => encoder.encode(JSON.stringify(value));
const COMMA = encoder.encode(',');

/** The pages as they travel. A page record never changes, so its bytes hold for as long as it lives. */
const known = new WeakMap<Page, Uint8Array>();

const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/** The document's JSON text as bytes. Only the pages that have changed since the last time are written anew. */
export async function documentBytes(document: OpenDocument): Promise<Uint8Array> {
  // Whoever asks has just read the page, which takes its own time.
  await pause();
  let started = performance.now();
  for (const page of document.pages) {
    if (!known.has(page)) known.set(page, encode(page));
    if (performance.now() - started < SLICE_MS) continue;
    await pause();
    started = performance.now();
  }
  return inOne(partsOf(document));
}

/** The text without its pages, then the pages as its last field. */
function partsOf({ pages, ...rest }: OpenDocument): Uint8Array[] {
  const start = encoder.encode(`${JSON.stringify(rest).slice(0, -1)},"pages":[`);
  const written = pages.flatMap((page, index) => [...(index ? [COMMA] : []), known.get(page)!]);
  return [start, ...written, encoder.encode(']}')];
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
