import type { Page } from '@vantelle/design-format';
import type { OpenDocument } from '../state/design-store.ts';

/** How long the window may be held up at a time. */
const SLICE_MS = 2;

/** The pages' texts. A page record never changes, so its text holds for as long as it lives. */
const texts = new WeakMap<Page, string>();
const encoder = new TextEncoder();

const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

function textOf(page: Page): string {
  const text = texts.get(page) ?? JSON.stringify(page);
  texts.set(page, text);
  return text;
}

/** The document's JSON text as bytes. Only the pages that have changed since the last time are written anew. */
export async function documentBytes(document: OpenDocument): Promise<Uint8Array> {
  // Whoever asks has just read the page, which takes its own time.
  await pause();
  let started = performance.now();
  for (const page of document.pages) {
    textOf(page);
    if (performance.now() - started < SLICE_MS) continue;
    await pause();
    started = performance.now();
  }
  const fields = Object.entries(document).flatMap(([key, value]) => {
    const text = key === 'pages' ? `[${document.pages.map(textOf).join(',')}]` : JSON.stringify(value);
    return text === undefined ? [] : `${JSON.stringify(key)}:${text}`;
  });
  return encoder.encode(`{${fields.join(',')}}`);
}
