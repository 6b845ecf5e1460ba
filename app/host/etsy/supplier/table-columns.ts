import { EtsyError } from '../errors.ts';
import { priceOf } from './amounts.ts';

export type Role = 'option' | 'price' | 'sku' | 'quantity' | 'unused';

export interface Column {
  name: string;
  role: Role;
  place: number;
}

export interface Columns {
  columns: Column[];
  rows: string[][];
  /** Options that were named from their values. */
  guessed: string[];
}

/** What a heading stands for, the first that fits. The seller's own costs are never read. */
const ROLES: readonly [Role, RegExp][] = [
  ['price', /^(?:retail ?|sell ?|selling ?)?price/i],
  ['sku', /^sku|variant ?sku/i],
  ['quantity', /^(?:qty|quantity|stock|inventory)$/i],
  ['unused', /cost|profit|weight|image|url|product ?(?:name|title)|^(?:id|title|name|status)$/i],
];
const roleOf = (heading: string): Role => ROLES.find(([, form]) => form.test(heading))?.[0] ?? 'option';

const SIZE =
  /^(?:\d+(?:\.\d+)?\s*(?:in|inch|inches|"|”|″|cm|mm|ft|oz|ml|l|pcs|pack)?|\d+(?:\.\d+)?\s*[x×].*|x{0,3}s|m|x{0,4}l|[2-6]xl|one size|small|medium|large)$/i;
const COLOUR =
  /^(?:(?:light|dark|heather|rose) )?(?:red|blue|green|black|white|gr[ea]y|pink|purple|yellow|orange|brown|navy|gold|silver|clear|beige|ivory|cream|sand|natural|maroon|teal|mint|lavender|rose|charcoal|olive|burgundy|transparent|mirror (?:gold|silver))$/i;

/** The names that values speak for. */
const KINDS: readonly [string, RegExp][] = [
  ['Size', SIZE],
  ['Color', COLOUR],
];

function isHeader(row: readonly string[]): boolean {
  const filled = row.filter(Boolean);
  if (filled.some((cell) => roleOf(cell) !== 'option')) return true;
  return filled.length > 0 && !filled.some((cell) => /\d/.test(cell) || SIZE.test(cell) || COLOUR.test(cell));
}

const refuse = (says: string): never => {
  throw new EtsyError('INVALID_LISTING', { says });
};

/** A row with more cells than headings would give its values to the wrong columns, such as half a price. */
function headed([headings = [], ...rows]: string[][]): Columns {
  if (!rows.length) refuse('Under the header row, add one row per variant, such as "White, S, 21.99".');
  const broad = rows.find((row) => row.slice(headings.length).some(Boolean));
  if (broad)
    refuse(
      `"${broad.join(', ').slice(0, 80)}" has more values than the first row has columns. Put what holds a comma between double quotes, such as "1,299".`,
    );
  const columns = headings.map((name, place) => ({ name, role: roleOf(name), place }));
  return { columns, rows, guessed: [] };
}

const isPrice = (cell: string): boolean => {
  const found = priceOf(cell, '');
  return found !== null && (found.price ?? 0) < 1_000_000;
};

function nameFor(values: readonly string[], place: number): string {
  const found = KINDS.find(
    ([, form]) => values.filter((value) => form.test(value)).length > values.length / 2,
  );
  return found?.[0] ?? (place ? `Option ${place + 1}` : 'Option');
}

/** Columns known by their values. One row alone is the values of one option. */
function unheaded(table: string[][]): Columns {
  const rows = table.length > 1 ? table : table[0]!.filter(Boolean).map((cell) => [cell]);
  const width = rows.reduce((most, row) => Math.max(most, row.length), 0);
  const columns: Column[] = [];
  for (let place = 0; place < width; place++) {
    const cells = rows.map((row) => row[place] ?? '').filter(Boolean);
    if (!cells.length) continue;
    const options = columns.filter(({ role }) => role === 'option').length;
    if (place > 0 && cells.every(isPrice)) columns.push({ name: 'Price', role: 'price', place });
    else columns.push({ name: nameFor(cells, options), role: 'option', place });
  }
  // Two columns of amounts may be a price and a cost, or one price that a comma has parted.
  if (columns.filter(({ role }) => role === 'price').length > 1) refuse(NAME_THEM);
  return { columns, rows, guessed: columns.filter(({ role }) => role === 'option').map(({ name }) => name) };
}

const NAME_THEM = 'The first row should name the columns, such as "Color, Size, Price, SKU".';

/** What each column of a table holds; refuses a table that says nothing of variants. */
export function columnsOf(table: string[][]): Columns {
  if (!table.length)
    refuse('Paste the variants: a header row, such as "Color, Size, Price, SKU", then one row per variant.');
  const found = isHeader(table[0]!) ? headed(table) : unheaded(table);
  const counts = found.columns.some(({ name, role }) => role === 'price' || (role === 'option' && name));
  return counts ? found : refuse(NAME_THEM);
}
