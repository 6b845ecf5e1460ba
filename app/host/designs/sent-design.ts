import {
  DOCUMENT_KINDS,
  STUDIO_KINDS,
  TRANSIENT_KEYS,
  WORD_KEYS,
  type DesignDocument,
  type Page,
} from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import { documentOf, type Options } from '../../base/read-arguments.ts';
import { changeTexts, LIBRARY } from '../../base/documents/resolve-design.ts';

/** A document in its stored form, and its pages as JSON text: writing them anew would take longest of all. */
export interface WrittenDesign {
  document: DesignDocument;
  pagesText?: Uint8Array;
}

const CONTENT_ADDRESS = /([0-9a-f]{64})\.([a-z0-9]+)$/i;

/** The package path of a stored file's address; any other text as it is. */
function toPath(vault: Vault, text: string): string {
  if (!text.startsWith('pellu://')) return text;
  const [, hash, extension] = CONTENT_ADDRESS.exec(text) ?? [];
  if (!hash || !extension) return text;
  const known = vault.packageRefFor(hash);
  if (known !== null) return known;
  // A file that has gone since: the path stays in the document, which reports it as missing when it opens again.
  if (!text.startsWith(LIBRARY)) return text;
  return `assets/${text.includes('/fonts/') ? 'fonts' : 'images'}/${hash}.${extension}`;
}

/** Takes off what belongs to the open design only. */
function withStoredFacts(vault: Vault, document: DesignDocument): DesignDocument {
  const { music } = document;
  if (music && typeof music.url === 'string') music.url = toPath(vault, music.url);
  for (const kind of STUDIO_KINDS)
    changeTexts(document[DOCUMENT_KINDS[kind].project], (text) => toPath(vault, text));
  for (const key of TRANSIENT_KEYS) delete document[key];
  return document;
}

/** An address as the value of a property, which is how JSON text writes it. Quotes within a text have a backslash. */
const ADDRESS_VALUE = ':"pellu://';
const PAGES = ',"pages":';

/** The JSON text with package paths in place of addresses. It stays bytes: text of this length is dear to make. */
function withPaths(vault: Vault, json: Buffer): Buffer {
  const parts: Uint8Array[] = [];
  let done = 0;
  for (let at = json.indexOf(ADDRESS_VALUE); at >= 0; at = json.indexOf(ADDRESS_VALUE, done)) {
    const start = at + ':"'.length;
    const end = json.indexOf('"', start);
    const key = json.toString('utf8', json.lastIndexOf('"', at - 2) + 1, at - 1);
    const address = json.toString('utf8', start, end);
    parts.push(
      json.subarray(done, start),
      Buffer.from(WORD_KEYS.has(key) ? address : toPath(vault, address)),
    );
    done = end;
  }
  return Buffer.concat([...parts, json.subarray(done)]);
}

/** Reads a text whose last field is its pages, as a window writes it; null for any other. */
function readText(vault: Vault, json: Buffer): WrittenDesign | null {
  const at = json.indexOf(PAGES);
  if (at < 0) return null;
  const pagesText = withPaths(vault, json.subarray(at + PAGES.length, -1));
  try {
    const facts = JSON.parse(`${json.toString('utf8', 0, at)}}`) as Options;
    const pages = JSON.parse(pagesText.toString()) as Page[];
    if (!Array.isArray(pages)) return null;
    return { document: withStoredFacts(vault, { ...facts, pages } as DesignDocument), pagesText };
  } catch {
    return null;
  }
}

/** What a window sends to be stored: package paths in place of addresses, and nothing of the open design. Null for no design. */
export function readSentDesign(vault: Vault, sent: unknown): WrittenDesign | null {
  const isText = sent instanceof Uint8Array;
  const read = isText && readText(vault, Buffer.from(sent.buffer, sent.byteOffset, sent.byteLength));
  if (read) return read;
  const document = documentOf(sent);
  if (!document) return null;
  changeTexts(document.pages, (text) => toPath(vault, text));
  return {
    document: withStoredFacts(vault, document),
    pagesText: Buffer.from(JSON.stringify(document.pages)),
  };
}
