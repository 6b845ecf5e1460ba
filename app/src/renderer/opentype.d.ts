// What we use of the font parser, which comes without types.
declare module 'opentype.js' {
  export interface PathCommand {
    type: 'M' | 'L' | 'Q' | 'C' | 'Z';
    x?: number;
    y?: number;
    x1?: number;
    y1?: number;
    x2?: number;
    y2?: number;
  }
  export interface Outline {
    commands: PathCommand[];
  }
  export interface Glyph {
    index: number;
    advanceWidth?: number;
    getBoundingBox(): { x1: number; y1: number; x2: number; y2: number };
    getPath(x: number, y: number, size: number): Outline;
  }
  export interface Font {
    unitsPerEm: number;
    outlinesFormat: 'truetype' | 'cff' | 'cff2';
    charToGlyph(character: string): Glyph;
    getPath(text: string, x: number, y: number, size: number, options?: { kerning: boolean }): Outline;
    getAdvanceWidth(text: string, size: number, options?: { kerning: boolean }): number;
    getKerningValue(left: Glyph, right: Glyph): number;
    position: {
      getDefaultScriptName(): string | undefined;
      getKerningTables(script?: string): object[] | undefined;
      getKerningValue(tables: object[], left: number, right: number): number;
    };
  }
  export function parse(bytes: ArrayBuffer): Font;
}

/** The file that Node can take single names from. */
declare module 'opentype.js/dist/opentype.mjs' {
  export * from 'opentype.js';
}
