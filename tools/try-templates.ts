// npx node tools/try-templates.ts [group or template …]
// Gives the texts of templates words that are 1.4 times as long, says what breaks, and puts that on a sheet, the worst first.
import path from 'node:path';
import { GROUPS } from '../content/text-templates/groups/index.ts';
import { layOutGroup } from '../content/text-templates/lay-out.ts';
import { type Problem, PROBLEMS } from './try-templates/problems.table.ts';
import { writeSheet } from './try-templates/sheet.ts';
import { type Tried, tryAll } from './try-templates/try-all.ts';

const SHEET = path.join(import.meta.dirname, '../.cache/text-templates/longer-words.png');
/** More templates than these make a sheet that nobody looks through. */
const MOST = 60;

const KINDS = Object.keys(PROBLEMS);

/** Other kinds of problems weigh more than any of the next kind. */
const weightOf = ({ problems }: Tried): number =>
  Math.max(...problems.map(({ what, much }) => KINDS.length - KINDS.indexOf(what) + Math.min(0.99, much)));

const sentenceOf = ({ what, much, who }: Problem): string =>
  `${Math.round(100 * much)} % ${PROBLEMS[what].words}${who && `: ${who}`}`;

const asked = process.argv.slice(2);
const groups = await Promise.all(GROUPS.map(layOutGroup));
const templates = groups
  .flatMap((each) => each.templates)
  .filter(({ id, group }) => asked.length === 0 || asked.includes(id) || asked.includes(group));
const layered = new Set(groups.flatMap((each) => [...each.layered]));
const tried = await tryAll(templates, layered);
const broken = tried
  .filter(({ problems }) => problems.length > 0)
  .toSorted((one, other) => weightOf(other) - weightOf(one));
for (const { template, problems } of broken)
  console.error(`FAIL ${template.id}: ${[...new Set(problems.map(sentenceOf))].join('; ')}`);
if (broken.length) {
  await writeSheet(SHEET, broken.slice(0, MOST));
  console.log(path.relative('', SHEET));
}
console.log(`${broken.length} of ${templates.length} templates break`);
process.exit(broken.length ? 1 : 0); // a browser that has ended keeps the process for a while
