// npx node tools/template-pictures.ts [group …] [--all]
// Draws the cards of the text templates that are new or have changed, checks them, and puts each group on a contact sheet.
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { type Card, lookOf, PICTURES, readCards, writeCards } from '../content/text-templates/cards.ts';
import type { LaidOut } from '../content/text-templates/group.ts';
import { GROUPS } from '../content/text-templates/groups/index.ts';
import { layOutGroup } from '../content/text-templates/lay-out.ts';
import { type Drawing, problemsOf } from '../content/text-templates/pictures/checks.ts';
import { writeSheet } from '../content/text-templates/pictures/contact-sheet.ts';
import { drawCards } from '../content/text-templates/pictures/draw-cards.ts';
import { problemsOfGroup } from '../content/text-templates/pictures/group-checks.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { all: { type: 'boolean', default: false } },
});
const SHEETS = path.join(import.meta.dirname, '../.cache/text-templates');
/**
 * Swedish dates are written year-month-day, as in 2025-03-09, here by the computer's own time
 * zone.
 */
const TODAY = new Date().toLocaleDateString('sv');

const pictureOf = ({ thumbnail }: LaidOut): string => path.join(PICTURES, thumbnail);

/**
 * The look noted on the card must match the present one, and the picture must exist. Deleting a
 * picture is therefore enough to have it drawn again.
 */
const isDrawn = (template: LaidOut, card?: Card): boolean =>
  card?.drawn === lookOf(template) && fs.existsSync(pictureOf(template));

function keepPicture({ template, picture }: Drawing): void {
  // The picture comes as a data URL; only what follows its first comma is base64.
  fs.writeFileSync(pictureOf(template), Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64'));
}

/** Pictures of templates that are gone. */
function removeOthers(group: string, templates: readonly LaidOut[]): void {
  // Both sides are full paths built on `PICTURES`, so they can be compared as strings.
  const known = new Set(templates.map(pictureOf));
  for (const file of fs.globSync(path.join(PICTURES, 'thumbs', `${group}-*.webp`)))
    if (!known.has(file)) fs.rmSync(file);
}

/** Keeps the cards without a fault: only those templates go into the library. */
function keepCards(group: string, templates: readonly LaidOut[], wrong: ReadonlySet<string>): void {
  // Read before writing, since `writeCards` gets the whole new set: a known template keeps the day
  // it was added. One that is left out for a fault loses its card and with it that day, and is
  // drawn again on the next run.
  const before = readCards(group);
  const cards = templates
    .filter(({ id }) => !wrong.has(id))
    .map((each) => [each.id, { added: before[each.id]?.added ?? TODAY, drawn: lookOf(each) }]);
  writeCards(group, Object.fromEntries(cards));
}

const groups = await Promise.all((positionals.length ? positionals : GROUPS).map(layOutGroup));
/**
 * A group without templates is passed over entirely: its cards and pictures stay untouched.
 */
const filled = groups.filter(({ templates }) => templates.length > 0);
const waiting = filled.flatMap(({ group, templates }) => {
  const cards = readCards(group.id);
  return templates.filter((each) => values.all || !isDrawn(each, cards[each.id]));
});
const layered = new Set(filled.flatMap((each) => [...each.layered]));

// Must come before `keepPicture`, as writing a file doesn't create its folder.
fs.mkdirSync(path.join(PICTURES, 'thumbs'), { recursive: true });
const drawings = waiting.length ? await drawCards(waiting, layered) : [];
drawings.forEach(keepPicture);
const problems = drawings.flatMap(problemsOf);
/**
 * A problem has to begin with the template's id and a colon: `garden-1: too dark` marks
 * `garden-1`. The set is complete before the loop, since `keepCards` goes by it.
 */
const wrong = new Set(problems.map((problem) => problem.slice(0, problem.indexOf(':'))));
for (const { group, templates } of filled) {
  removeOthers(group.id, templates);
  keepCards(group.id, templates, wrong);
  // These come after the cards are kept and don't enter `wrong`: they make the run fail but take
  // no template out of the library.
  problems.push(...(await problemsOfGroup(templates)));
  const sheet = path.join(SHEETS, `${group.id}.png`);
  await writeSheet(sheet, templates, wrong);
  console.log(`${group.id}: ${templates.length} templates, ${path.relative('', sheet)}`);
}
for (const problem of problems) console.error(`FAIL ${problem}`);
console.log(`${drawings.length} cards drawn, ${problems.length} problems`);
process.exit(problems.length ? 1 : 0); // a browser that has ended keeps the process for a while
