// npx node tools/icons.ts: writes the line icons that the editor offers out of @tabler/icons, with their licence.
import fs from 'node:fs';
import path from 'node:path';

interface Listed {
  name: string;
  category: string;
  tags: (string | number)[];
}

const root = path.resolve(import.meta.dirname, '..');
const source = path.join(root, 'node_modules/@tabler/icons');
const read = (file: string): string => fs.readFileSync(path.join(source, file), 'utf8');

/** What the editor calls a topic, and the categories of the set that make it. */
const TOPICS: Readonly<Record<string, readonly string[]>> = {
  Arrows: ['Arrows'],
  'Shapes & symbols': ['Shapes', 'Symbols', 'Badges', 'Zodiac'],
  'Faces & hands': ['Mood', 'Gestures', 'Gender'],
  'Food & drinks': ['Food'],
  'Nature & animals': ['Nature', 'Animals'],
  Weather: ['Weather'],
  'Travel & places': ['Vehicles', 'Map'],
  'Home & buildings': ['Buildings', 'Laundry'],
  'Sport & games': ['Sport', 'Games'],
  Health: ['Health'],
  'Shopping & money': ['E-commerce', 'Currencies'],
  'Mail & talk': ['Communication'],
  'Music & photos': ['Media', 'Photography'],
  'Paper & tools': ['Document', 'Design'],
  'Everyday signs': ['System'],
  'Devices & science': ['Devices', 'Electrical', 'Charts', 'Math'],
};

/** An icon with one of these endings only repeats another with a small mark beside it. */
const MARKS =
  'off plus minus cancel check code cog dollar down exclamation pause pin question search share star up x heart bolt ai spark filled edit left right key flame discount copy shield user lock dashed back';
const MARKED = new RegExp(`-(${MARKS.replaceAll(' ', '|')}|\\d+)$`);

/** Names that begin so only make sense inside programs, or differ from their neighbours by a hair. */
const FOR_PROGRAMS = new RegExp(
  `^(${`
  arrow-(autofit|guide|merge|ramp|bear|roundabout|elbow|iteration|badge|rotary|sharp|capsule|zig) arrows-
  api border- browser circle-(arrow|chevron|caret|dashed|dotted|open) code color- column copyleft creative-
  database device devices distribute ease align filter flip http input join- layers layout library- manual
  progress resize select server skew sort spacing square-(arrow|chevron|rounded|dashed|toggle|f\\d|corner)
  status template text- transform transition vector versions viewport view- script stack- freeze keyframe
  rewind exposure crop- radius- gizmo time-duration cell-signal antenna-bars signal- circuit- transaction
  file- folder- user- shield- calendar- clock- zoom photo- cloud- message- mail- home- map- location-
  camera- eye- lock- flag- world- building-burj box-(align|margin|padding|model) math- wash gender-.*gender
  multiplier wiper scan- cap- stroke- inner- tab screen toggle-
  mood-(off|plus|minus|check|cog|dollar|edit|pin|search|share|spark|up|x)$ badge-\\d?[a-z]+$`
    .trim()
    .replaceAll(/\s+/g, '|')})`,
);
/** Marks of companies, and what nobody wants on a card. */
const UNWANTED =
  /playstation|xbox|ipad|imac|airpods|olympic|michelin|pokeball|lego|mickey|pacman|bluetooth|shareplay|live-photo|dogecoin|litecoin|ethereum|solana|monero|zcash|husd|middle-finger|bong|xxx|^ad-|coin-taka/;

const listed = Object.values(JSON.parse(read('icons.json')) as Record<string, Listed>);
const outlines = JSON.parse(read('tabler-nodes-outline.json')) as Record<
  string,
  [string, Record<string, string>][]
>;
const makers = new Set(
  listed.flatMap(({ name }) => (name.startsWith('brand-') ? [name.split('-')[1]!] : [])),
);

const isDrawnInLines = (name: string): boolean =>
  outlines[name]?.every(([kind, { fill, stroke }]) => kind === 'path' && !fill && !stroke) ?? false;

const repeatsAnother = (name: string): boolean =>
  !name.startsWith('arrow') && MARKED.test(name) && name.replace(MARKED, '') in outlines;

const offered = ({ name }: Listed): boolean =>
  isDrawnInLines(name) && !repeatsAnother(name) && !FOR_PROGRAMS.test(name) && !UNWANTED.test(name);

/** Names that belong to a maker. */
const CALLED: Readonly<Record<string, string>> = { polaroid: 'instant photo' };

function row({ name, tags }: Listed): string {
  const words = CALLED[name] ?? name.replaceAll('-', ' ');
  const more = tags
    .map((tag) => String(tag).toLowerCase().replaceAll('-', ' '))
    .filter((tag) => /^[a-z0-9 ]{2,}$/.test(tag) && !makers.has(tag) && !words.includes(tag));
  const d = outlines[name]!.map(([, path]) => path.d).join('');
  return [name, words[0]!.toUpperCase() + words.slice(1), [...new Set(more)].slice(0, 8).join(' '), d].join(
    '|',
  );
}

const rows = Object.entries(TOPICS).flatMap(([topic, categories]) => [
  `# ${topic}`,
  ...listed.filter((icon) => categories.includes(icon.category) && offered(icon)).map(row),
]);
const target = path.join(root, 'packages/artwork/src/icons/icon-rows.ts');
const heading = `// Written by tools/icons.ts from @tabler/icons, whose licence is content/assets/licences/tabler-icons.txt.
/** A topic after "#"; then its icons: id, name, tags and path. */
export const ICON_ROWS = `;
fs.writeFileSync(target, `${heading}\`${rows.join('\n')}\`;\n`);
fs.mkdirSync(path.join(root, 'content/assets/licences'), { recursive: true });
fs.copyFileSync(path.join(source, 'LICENSE'), path.join(root, 'content/assets/licences/tabler-icons.txt'));
console.log(`${rows.length - Object.keys(TOPICS).length} icons in ${Object.keys(TOPICS).length} topics`);
