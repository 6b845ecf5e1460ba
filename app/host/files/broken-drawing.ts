import fs from 'node:fs';
import type { FileContent } from '@vantelle/vault';

/** Names for pieces of text, which a drawing's own head may explain; the parser doesn't read that. */
const EXPLAINED = /undefined entity/;

/** Browsers show nothing at all of a drawing with a fault in its markup. */
export async function refuseBrokenDrawing(content: FileContent, name: string): Promise<void> {
  const { SaxesParser } = await import('saxes');
  const parser = new SaxesParser({ position: false });
  let fault: string | undefined;
  parser.on('error', ({ message }) => {
    if (!EXPLAINED.test(message)) fault ??= message.replace(/\.$/, '');
  });
  const text = new TextDecoder();
  for await (const piece of 'path' in content ? fs.createReadStream(content.path) : [content]) {
    parser.write(text.decode(piece as Uint8Array, { stream: true }));
    if (fault) break;
  }
  if (!fault) parser.close();
  if (fault) throw new Error(`${name} is a broken SVG drawing (${fault})`);
}
