import { PELLU_FORMAT_VERSION, type DesignDocument } from '@vantelle/design-format';

/**
 * A document's JSON text as bytes. Most of it are the pages: whoever has their text saves the time to write them. Text
 * of this length is dear to make, bytes are not.
 */
export function documentBytes({ pages, ...facts }: DesignDocument, pagesText?: Uint8Array): Buffer {
  const start = JSON.stringify({ ...facts, formatVersion: PELLU_FORMAT_VERSION, pages: 0 }).slice(
    0,
    -'0}'.length,
  );
  const written = pagesText ?? Buffer.from(JSON.stringify(pages));
  return Buffer.concat([Buffer.from(start), written, Buffer.from('}')]);
}
