import { isRecord, parseFontStack } from '@vantelle/design-format';

/** What a part of a design uses. */
export interface Used {
  /** The hashes of stored files. */
  hashes: ReadonlySet<string>;
  /** Font stacks as they are written, and the first family of each. */
  fonts: ReadonlySet<string>;
  /** The drawings that shapes carry with them, one for each shape. */
  shapeSvgs: readonly string[];
}

const STORED_FILE = /(?:^|[^0-9a-f])([0-9a-f]{64})\.[a-z\d]{1,6}/gi;
const NAMES_FILES = /assets\/|vault\//;
const SVG_ADDRESS = /^data:image\/svg\+xml[^,]*,(.*)$/s;

function drawingIn(address: string): string[] {
  try {
    return [decodeURIComponent(SVG_ADDRESS.exec(address)![1]!)];
  } catch {
    return [];
  }
}

/** Everything that a value of a design's record names, however deep it lies. */
export function usedIn(record: unknown): Used {
  const hashes = new Set<string>();
  const fonts = new Set<string>();
  const shapeSvgs: string[] = [];
  const text = (value: string, name: string): void => {
    if (name === 'fontFamily')
      for (const font of [value, parseFontStack(value)[0]]) if (font) fonts.add(font);
    if (name === 'qtvShapeSrc' && SVG_ADDRESS.test(value)) shapeSvgs.push(...drawingIn(value));
    if (NAMES_FILES.test(value)) for (const [, hash] of value.matchAll(STORED_FILE)) hashes.add(hash!);
  };
  const walk = (value: unknown, name: string): void => {
    if (typeof value === 'string') text(value, name);
    else if (Array.isArray(value)) for (const part of value) walk(part, name);
    else if (isRecord(value)) for (const key in value) walk(value[key], key);
  };
  walk(record, '');
  return { hashes, fonts, shapeSvgs };
}
