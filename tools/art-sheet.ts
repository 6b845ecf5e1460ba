// npx node tools/art-sheet.ts [group or theme ...] [--out=folder]: a picture of each art group on white and on dark, and what is wrong with its drawings.
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import {
  ALL_SHAPES,
  STICKER_GROUPS,
  THEMES,
  type ArtEntry,
  type ArtGroup,
} from '../apps/editor-ui/src/app/editor/sidebar/art/index.ts';
import { artProblems } from './art-checks.ts';

const { values, positionals: wanted } = parseArgs({
  allowPositionals: true,
  options: { out: { type: 'string', default: 'art-sheets' } },
});

const builtIn: ArtGroup = {
  id: 'built-in-shapes',
  name: 'Built-in shapes',
  tags: '',
  art: ALL_SHAPES.map(({ id, name, d, evenOdd, faces = [] }) => {
    const rule = evenOdd ? ' fill-rule="evenodd"' : '';
    const shade = faces.map((face) => `<path d="${face}" fill="#2f6fb5"/>`);
    return { id, name, tags: '', body: `<path d="${d}" fill="#4895ef"${rule}/>${shade.join('')}` };
  }),
};
const themes: Record<string, readonly ArtGroup[]> = {
  shapes: [builtIn],
  stickers: STICKER_GROUPS,
  ...THEMES,
};

const [CELL, ROOM, COLUMNS] = [132, 20, 6];

/** A drawing in its cell, fitted as the panel's tiles fit it. */
function cell({ id, body, box = [100, 100] }: ArtEntry, index: number, ink: string): string {
  const [x, y] = [(index % COLUMNS) * (CELL + ROOM), Math.floor(index / COLUMNS) * (CELL + ROOM)];
  const place = `x="${x + ROOM / 2}" y="${y + ROOM / 2}" width="${CELL}" height="${CELL}"`;
  const label = `<text x="${x + ROOM / 2}" y="${y + CELL + ROOM - 1}" font-family="sans-serif" font-size="10" fill="${ink}">${id}</text>`;
  return `<svg ${place} viewBox="0 0 ${box[0]} ${box[1]}">${body}</svg>${label}`;
}

async function writeSheet(file: string, { art }: ArtGroup): Promise<void> {
  const [width, height] = [COLUMNS * (CELL + ROOM), Math.ceil(art.length / COLUMNS) * (CELL + ROOM) + 4];
  const half = (ground: string, ink: string, x: number): string =>
    `<g transform="translate(${x} 0)"><rect width="${width}" height="${height}" fill="${ground}"/>${art.map((entry, index) => cell(entry, index, ink)).join('')}</g>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * width}" height="${height}">${half('#ffffff', '#666666', 0)}${half('#23252b', '#aaaaaa', width)}</svg>`;
  await sharp(Buffer.from(svg), { unlimited: true }).png().toFile(file);
}

fs.mkdirSync(values.out, { recursive: true });
const groups = Object.entries(themes).flatMap(([theme, all]) => all.map((group) => ({ theme, group })));
const chosen = groups.filter(
  ({ theme, group }) =>
    group.art.length > 0 && (wanted.length === 0 || wanted.includes(theme) || wanted.includes(group.id)),
);
for (const { theme, group } of chosen)
  await writeSheet(path.join(values.out, `${theme}-${group.id}.png`), group);
/** Some built-in shapes are alike on purpose. */
const problems = await artProblems(
  chosen.filter(({ group }) => group !== builtIn).flatMap(({ group }) => group.art),
);
for (const problem of problems) console.error(problem);
console.log(
  `${chosen.flatMap(({ group }) => group.art).length} drawings on ${chosen.length} sheets in ${values.out}, ${problems.length} problems`,
);
process.exitCode = problems.length === 0 ? 0 : 1;
