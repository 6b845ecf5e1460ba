import type { DesignDocument } from './types.ts';

const unwritten = (): never => {
  throw new Error('not written yet');
};

/** The family names of a font stack, without their quotes. */
export function parseFontStack(_family: unknown): string[] {
  return unwritten();
}

/** Whether a family name is the id of a font of the library. */
export function isManagedFont(_name: string): boolean {
  return unwritten();
}

/** The library fonts that the texts of the pages and of the video project use, each once. */
export function collectFontIds(_doc: DesignDocument): string[] {
  return unwritten();
}

/** Renames library fonts in every font stack of the document itself; gives the number of properties changed. */
export function rewriteFontIds(_doc: DesignDocument, _mapping: ReadonlyMap<string, string>): number {
  return unwritten();
}
