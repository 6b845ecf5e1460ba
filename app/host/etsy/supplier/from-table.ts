/*
 * Reads a pasted table into item options and a supplier record. The text is cut into cells,
 * columnsOf gives each column a role, readRows makes a variant of each filled row, and
 * buildOptions does the rest. Cells that can't be read as amounts don't stop the import: they are
 * gathered and told in the notes.
 */
import { normaliseSupplier } from '@vantelle/selling/listing/supplier-record';
import { OPTIONS } from '@vantelle/selling/listing/limits';
import { namedCurrency } from '@vantelle/design-format/money/read-money';
import { timeNow } from '@vantelle/design-format/record-fields';
import type { SupplierOptions } from '@vantelle/host-bridge';
import type { Options } from '../../../base/read-arguments.ts';
import { textOf } from '../../../base/read-arguments.ts';
import { EtsyError } from '../errors.ts';
import { priceOf, quantityOf } from './amounts.ts';
import { buildOptions, type PartnerVariant } from './build-options.ts';
import { checkedLink, partnerFromUrl } from './link.ts';
import { tableCells } from './table-cells.ts';
import { columnsOf, type Columns, type Role } from './table-columns.ts';
import { cleanSku, cleanWord, optionName } from './words.ts';

/**
 * In characters, checked before the text is parsed.
 */
const LONGEST_TABLE = 1_000_000;

interface Read {
  variants: PartnerVariant[];
  /** Amounts that can't be read for certain: they are left out and told. */
  unread: string[];
  /** What the amounts are in. */
  currency: string;
}

/** `known`: the listing's currency; where there is none yet, it is the one that the amounts name. */
function readRows({ columns, rows }: Columns, known: string): Read {
  // A set, so a cell that is repeated in many rows is told once.
  const unread = new Set<string>();
  // A role without a column gives -1; row[-1] is undefined, which amount treats as an empty cell.
  const placeOf = (wanted: Role): number => columns.find(({ role }) => role === wanted)?.place ?? -1;
  const price = placeOf('price');
  // The currency has to be settled before any price is read, as priceOf needs it. With none known,
  // "24.50" and "26 €" are both read as EUR.
  const currency = known || rows.map((row) => namedCurrency(row[price])).find(Boolean) || '';
  const quantity = placeOf('quantity');
  const sku = placeOf('sku');
  // An empty cell is null without a note. A price that can be read in two ways isn't null either:
  // it travels on the variant as unread and isn't listed here.
  const amount = <Found>(cell: string | undefined, read: (cell: string) => Found | null): Found | null => {
    const found = cell ? read(cell) : null;
    if (cell && found === null) unread.add(cell);
    return found;
  };
  const options = columns.filter(({ name, role }) => role === 'option' && name);
  const variants = rows
    .filter((row) => row.some(Boolean))
    .map((row): PartnerVariant => {
      // Read before the price, which sets the order of the cells in the note. Null is tested
      // below, not falsiness, because 0 is a real quantity.
      const pieces = amount(row[quantity], quantityOf);
      return {
        values: options.map(({ place }) => cleanWord(row[place])),
        price: null,
        ...amount(row[price], (cell) => priceOf(cell, currency)),
        quantity: pieces === null ? null : Math.min(pieces, OPTIONS.maxQuantity),
        sku: cleanSku(row[sku]),
      };
    });
  return { variants, unread: [...unread], currency };
}

function* notesOf({ columns, guessed }: Columns, unread: readonly string[]): Generator<string> {
  const many = guessed.length > 1;
  if (guessed.length)
    yield `No header row, so the ${guessed.join(' and ')} ${many ? 'options are' : 'option is'} named from the values: rename ${many ? 'them' : 'it'} in Item options if you like.`;
  const unused = columns.filter(({ name, role }) => role === 'unused' && name).map(({ name }) => name);
  if (unused.length) yield `Not used: ${unused.join(', ')}.`;
  const named = unread.slice(0, 5).map((cell) => `"${cell.slice(0, 40)}"`);
  if (named.length)
    yield `Not read as an amount: ${named.join(', ')}${unread.length > 5 ? ' and others' : ''}. Type it under Item options.`;
}

/** The item options in a table that the seller pastes or types, with what they say of the partner. */
export function fromTable(text: string, details: Options): SupplierOptions {
  // A bad link is refused before the table is looked at.
  const url = checkedLink(textOf(details.url));
  if (text.length > LONGEST_TABLE)
    throw new EtsyError('INVALID_LISTING', { says: 'That table is too long to be one product’s.' });
  const table = columnsOf(tableCells(text));
  const { variants, unread, currency } = readRows(table, textOf(details.currency));
  if (!variants.length) throw new EtsyError('INVALID_LISTING', { says: 'No variant rows under the header.' });
  // This filter must equal the one in readRows: place is the index among the option columns, not
  // in the table. Values repeat for each variant, and buildOptions merges them.
  const options = table.columns
    .filter(({ name, role }) => role === 'option' && name)
    .map(({ name }, place) => ({
      name: optionName(name),
      values: variants.map(({ values }) => values[place]!),
    }));
  const built = buildOptions(options, variants);
  // The typed partner wins over the name in the link.
  const supplier = normaliseSupplier({
    source: details.source === 'merchize' ? 'merchize' : 'other',
    partner: textOf(details.partner).trim() || partnerFromUrl(url),
    url,
    title: details.title,
    description: details.description,
    variantCount: variants.length,
    linkedAt: timeNow(),
  })!;
  // Notes on reading the table come before those on the options.
  return { ...built, currency, notes: [...notesOf(table, unread), ...built.notes], supplier };
}
