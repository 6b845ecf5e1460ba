// npx node tools/art-sheet.ts [group or theme ...] [--out=folder]: a picture of each art group on white and on dark, and what is wrong with its drawings.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { ALL_SHAPES, STICKER_GROUPS, THEMES, type ArtEntry, type ArtGroup } from '@vantelle/artwork';
import { artProblems } from './art-checks.ts';

const { values, positionals: wanted } = parseArgs({
  allowPositionals: true,
  options: { out: { type: 'string', default: path.join(os.tmpdir(), 'art-sheets') } },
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

const CELL = 132;
const ROOM = 20;
const COLUMNS = 6;

/** A drawing in its cell, fitted as the panel's tiles fit it. */
function cell({ id, body, box = [100, 100] }: ArtEntry, index: number, ink: string): string {
  const x = (index % COLUMNS) * (CELL + ROOM);
  const y = Math.floor(index / COLUMNS) * (CELL + ROOM);
  const drawing = `<svg x="${x + ROOM / 2}" y="${y + ROOM / 2}" width="${CELL}" height="${CELL}" viewBox="0 0 ${box.join(' ')}">${body}</svg>`;
  const label = `<text x="${x + ROOM / 2}" y="${y + CELL + ROOM - 1}" font-family="sans-serif" font-size="10" fill="${ink}">${id}</text>`;
  return drawing + label;
}

async function writeSheet(file: string, { art }: ArtGroup): Promise<void> {
  const width = COLUMNS * (CELL + ROOM);
  const height = Math.ceil(art.length / COLUMNS) * (CELL + ROOM) + 4;
  const half = (x: number, ground: string, ink: string): string => {
    const cells = art.map((entry, index) => cell(entry, index, ink)).join('');
    return `<g transform="translate(${x} 0)"><rect width="${width}" height="${height}" fill="${ground}"/>${cells}</g>`;
  };
  const both = half(0, '#ffffff', '#666666') + half(width, '#23252b', '#aaaaaa');
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * width}" height="${height}">${both}</svg>`;
  await sharp(Buffer.from(svg), { unlimited: true }).png().toFile(file);
}

const groups = Object.entries(themes).flatMap(([theme, all]) => all.map((group) => ({ theme, group })));
const unknown = wanted.filter((name) => !groups.some(({ theme, group }) => [theme, group.id].includes(name)));
if (unknown.length > 0) {
  console.error(
    `There is no group or theme ${unknown.join(', ')}. These are: ${Object.keys(themes).join(', ')}.`,
  );
  process.exit(1);
}
const chosen = groups.filter(
  ({ theme, group }) => wanted.length === 0 || wanted.includes(theme) || wanted.includes(group.id),
);
fs.mkdirSync(values.out, { recursive: true });
for (const { theme, group } of chosen)
  await writeSheet(path.join(values.out, `${theme}-${group.id}.png`), group);

const drawings = chosen.flatMap(({ group }) => group.art);
/** Some built-in shapes are alike on purpose. */
const problems = await artProblems(drawings.filter((entry) => !builtIn.art.includes(entry)));
for (const problem of problems) console.error(problem);
console.log(
  `${drawings.length} drawings on ${chosen.length} sheets in ${values.out}, ${problems.length} problems`,
);
process.exitCode = problems.length === 0 ? 0 : 1;
