// npx node tools/letter-frames.ts: writes the outlines of letters and digits that photo frames can take.
import fs from 'node:fs';
import path from 'node:path';
import { create, type Font } from 'fontkit';

const root = path.resolve(import.meta.dirname, '..');
const font = create(fs.readFileSync(path.join(root, 'content/assets/fonts/bowlby-one.ttf'))) as Font;
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';

/** The letter as large as fits into a box of 100 × 100, in its middle. */
function outlineOf(letter: string): string {
  const [glyph] = font.glyphsForString(letter);
  const { minX, minY, maxX, maxY } = glyph!.bbox;
  const scale = 100 / Math.max(maxX - minX, maxY - minY);
  return glyph!.path
    .translate(-(minX + maxX) / 2, -(minY + maxY) / 2)
    .scale(scale, -scale)
    .translate(50, 50)
    .toSVG()
    .replace(/-?\d+\.\d+/g, (number) => String(Math.round(Number(number) * 10) / 10));
}

const rows = Array.from(LETTERS, (letter) => `  ['${letter}', '${outlineOf(letter)}'],`);
const file = path.join(root, 'packages/design-format/src/collage/letter-frames.table.ts');
fs.writeFileSync(
  file,
  `// Written by tools/letter-frames.ts.
/** Letters and digits with their outlines in a box of 100 × 100. */
export const LETTER_FRAMES: readonly (readonly [letter: string, path: string])[] = [
${rows.join('\n')}
];
`,
);
