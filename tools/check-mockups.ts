// Part of npm run check: the mockup library agrees with the files that ship with it.
import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { CATALOGUE_KINDS, MOCKUP_CATALOGUE } from '@vantelle/design-format/mockup/index';
import { checkMockup } from '@vantelle/design-format/mockup/check-mockup';
import { surfaceAspect } from '@vantelle/design-format/mockup/surface';
import type { LibraryMockup } from '@vantelle/design-format/mockup/types';

/** The mark of photos that were made with AI, which shops ask for. */
const MADE_WITH_AI = 'trainedAlgorithmicMedia';
/** How far the print area's shape may be off its corners. */
const TOLERANCE = 0.03;

/**
 * A kind that the catalogue lacks adds no styles, and a record without kinds gets an empty set, so
 * every style it names is then reported.
 */
const stylesOf = ({ kinds }: LibraryMockup): Set<string | undefined> =>
  new Set(
    MOCKUP_CATALOGUE.flatMap((group) => group.kinds)
      .filter(({ kind }) => kinds?.includes(kind))
      .flatMap(({ styles = [] }) => styles.map(({ style }) => style)),
  );

/** What a record says that can't be right, whatever its files are. */
function recordProblems(mockup: LibraryMockup): string[] {
  const styles = stylesOf(mockup);
  return [
    ...checkMockup(mockup),
    ...(mockup.kinds ?? [])
      .filter((kind) => !CATALOGUE_KINDS.has(kind))
      .map((kind) => `kind ${kind} is in no row of the catalogue`),
    ...(mockup.styles ?? [])
      .filter((style) => !styles.has(style))
      .map((style) => `style ${style} is not a style of its kinds`),
  ];
}

/** What its files say against a record. Of one without a photo nothing else is asked. */
async function fileProblems(folder: string, mockup: LibraryMockup, sources: string): Promise<string[]> {
  // Rejects when the file is missing or can't be read as an image; both callers turn that into
  // null.
  const sizeOf = async (name: string) => {
    const { width, height } = await sharp(path.join(folder, mockup.id, name)).metadata();
    return `${width}×${height}`;
  };
  const { id, photo, recolor, ai, aspect } = mockup;
  const wanted = `${mockup.width}×${mockup.height}`;
  const found = await sizeOf(photo).catch(() => null);
  if (found === null) return [`no photo ${photo}`];
  // Three outcomes: undefined when the record has no recolor, null when its mask can't be read,
  // otherwise the mask's size. The two mask rows below rely on the difference, so a mockup without
  // recolor passes both.
  const mask = recolor && (await sizeOf(recolor.mask).catch(() => null));
  // Searches the raw bytes of the photo for the mark; no metadata is parsed. It must come after
  // the return above, because reading a missing photo would throw.
  const isMarked = fs.readFileSync(path.join(folder, mockup.id, photo)).includes(MADE_WITH_AI);
  // Corners are measured only when the record passes checkMockup. Otherwise the aspect is compared
  // with itself, which adds no second complaint to those that recordProblems already gives.
  const shape = checkMockup(mockup).length ? aspect : surfaceAspect(mockup.surface);
  // Every sentence is built, even where its condition is false, so each must cope with absent
  // values, as `recolor?.mask` does. The order of the rows is the order of the report.
  const problems: [unknown, string][] = [
    [found !== wanted, `the photo is ${found}, not ${wanted}`],
    [ai && !isMarked, 'made with AI, but the photo does not say so (IPTC DigitalSourceType)'],
    [
      Math.abs(shape / aspect - 1) > TOLERANCE,
      `aspect ${aspect}, but the surface's corners make ${shape.toFixed(4)}`,
    ],
    [mask === null, `no colour mask ${recolor?.mask}`],
    [mask && mask !== wanted, `the mask is ${mask}, not the photo's size`],
    [!sources.includes(`\`${id}\``), 'SOURCE.md does not say where its photo came from'],
  ];
  return problems.filter(([wrong]) => wrong).map(([, sentence]) => sentence);
}

/** What is wrong with the library of a folder, a line each. */
export async function mockupProblems(folder: string): Promise<string[]> {
  // A missing or malformed library.json makes the whole check reject, whereas a missing SOURCE.md
  // counts as empty text, so that each mockup with a readable photo is reported as lacking a
  // source.
  const library = fs.readFileSync(path.join(folder, 'library.json'), 'utf8');
  const { mockups } = JSON.parse(library) as { mockups: LibraryMockup[] };
  const notes = path.join(folder, 'SOURCE.md');
  const sources = fs.existsSync(notes) ? fs.readFileSync(notes, 'utf8') : '';
  const known = new Set(['library.json', 'SOURCE.md']);
  const problems = mockups.length ? [] : ['no mockups'];
  const ids = new Set<string>();
  for (const mockup of mockups) {
    const { id, photo, recolor } = mockup;
    const found = [...recordProblems(mockup), ...(await fileProblems(folder, mockup, sources))];
    // Only the second and later records with an id are told of it, ahead of their other problems.
    if (ids.has(id)) found.unshift('the id is used twice');
    problems.push(...found.map((problem) => `${id}: ${problem}`));
    ids.add(id);
    // Files count as known even if they are missing or faulty. Without a mask the path is just the
    // mockup's folder, which matches no stray because only files are compared below.
    for (const file of [photo, recolor?.mask]) known.add(path.join(id, file ?? ''));
  }
  // The listing goes into subfolders, so paths are made relative to the library again, in the same
  // form that path.join gave the known ones.
  const files = fs.readdirSync(folder, { recursive: true, withFileTypes: true });
  const strays = files
    .filter((file) => file.isFile())
    .map((file) => path.relative(folder, path.join(file.parentPath, file.name)))
    .filter((file) => !known.has(file));
  return [...problems, ...strays.map((file) => `${file} is not in library.json`)];
}

export async function mockupsAreSound(): Promise<boolean> {
  const problems = await mockupProblems(path.resolve(import.meta.dirname, '../content/assets/mockups'));
  for (const problem of problems) console.error(`mockups: ${problem}`);
  return problems.length === 0;
}
