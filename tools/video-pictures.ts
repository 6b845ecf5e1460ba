// npx node tools/video-pictures.ts [category …]
// Draws the cards of the video templates that are new or have changed, and puts every scene of a category on a contact sheet.
import fs from 'node:fs';
import path from 'node:path';
import { sceneMoments } from '@vantelle/design-format/video/index';
import { findTwins } from '../content/text-templates/pictures/group-checks.ts';
import { lookOf, PICTURES, readCards, writeCards, type Cards } from '../content/video-templates/cards.ts';
import { CATEGORIES } from '../content/video-templates/content/index.ts';
import { composeAll, type Composed } from '../content/video-templates/library.ts';
import { drawStills, type Still } from './video-pictures/draw.ts';
import { writeSheet } from './video-pictures/sheet.ts';

const SHEETS = path.join(import.meta.dirname, '../.cache/video-templates');
const CARD = 480;
/**
 * Equals the height of a picture on the sheet, so an upright scene with this longer side needs no
 * enlarging there.
 */
const SMALL = 302;
/**
 * The Swedish locale writes dates as year-month-day, here in local time.
 */
const TODAY = new Date().toLocaleDateString('sv');

const asked = process.argv.slice(2);
const groups = CATEGORIES.filter(({ id }) => asked.length === 0 || asked.includes(id));
const all = composeAll();
const templates = all.filter(({ group }) => groups.some(({ id }) => id === group));
const before = readCards();

const cardOf = (template: Composed): Still => ({
  template,
  ticks: sceneMoments(template.project)[0]!,
  side: CARD,
  file: path.join(PICTURES, template.thumbnail),
});

/**
 * The look is part of the file name, so a changed project asks for a new file and checking that it
 * exists is enough. Cards keep one name, which is why isOld also compares the recorded look.
 */
const scenesOf = (template: Composed): Still[] =>
  sceneMoments(template.project).map((ticks, scene) => ({
    template,
    ticks,
    side: SMALL,
    file: path.join(SHEETS, `${template.id}-${lookOf(template.project)}-${scene}.webp`),
  }));

const isMissing = ({ file }: Still): boolean => !fs.existsSync(file);
const isOld = (card: Still): boolean =>
  isMissing(card) || before[card.template.id]?.drawn !== lookOf(card.template.project);

/** The cards of all templates that have a picture as they are now; pictures of templates that are gone go, too. */
function keepCards(): void {
  // A new template outside the asked categories has no card drawn yet and stays out of the record
  // until its category is asked for.
  const kept = all.filter((each) => templates.includes(each) || Object.hasOwn(before, each.id));
  // Templates outside this run keep their recorded look, even if the project has changed since.
  // Writing the current look would make isOld take their old card for a fresh one.
  const cards: Cards = Object.fromEntries(
    kept.map(({ id, project }) => [
      id,
      {
        added: before[id]?.added ?? TODAY,
        drawn: templates.some((each) => each.id === id) ? lookOf(project) : before[id]!.drawn,
      },
    ]),
  );
  writeCards(cards);
  for (const file of fs.globSync(path.join(PICTURES, 'thumbs/*.webp')))
    if (!Object.hasOwn(cards, path.basename(file, '.webp'))) fs.rmSync(file);
}

for (const folder of [SHEETS, path.join(PICTURES, 'thumbs')]) fs.mkdirSync(folder, { recursive: true });
const waiting = [...templates.map(cardOf).filter(isOld), ...templates.flatMap(scenesOf).filter(isMissing)];
// The record is written after drawing. If drawing fails, the run ends here with the old looks
// still recorded, and changed cards count as old next time.
if (waiting.length > 0) await drawStills(waiting, ({ file }, picture) => fs.writeFileSync(file, picture));
keepCards();

const problems: string[] = [];
for (const { id } of groups) {
  const own = templates.filter(({ group }) => group === id);
  // Twins are sought within one category at a time, among all its cards and not just those drawn
  // now.
  problems.push(...(await findTwins(own.map((each) => ({ id: each.id, file: cardOf(each).file })))));
  const sheet = path.join(SHEETS, `${id}.png`);
  await writeSheet(
    sheet,
    own.map((each) => ({ name: each.name, files: scenesOf(each).map(({ file }) => file) })),
  );
  console.log(`${id}: ${own.length} templates, ${path.relative('', sheet)}`);
}
for (const problem of problems) console.error(`FAIL ${problem}`);
console.log(`${waiting.length} pictures drawn, ${problems.length} problems`);
process.exit(problems.length ? 1 : 0); // a browser that has ended keeps the process for a while
