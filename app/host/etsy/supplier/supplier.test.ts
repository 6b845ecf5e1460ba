/*
 * Tests the supplier import at two levels. The first tests call fromTable, fromPrintifyProduct and
 * normaliseSupplier directly; the later ones go through the etsy:supplier handlers with a mock
 * provider and a test host. Both are made anew before each test, so a test may replace a
 * provider's method without touching the next one. Expected rows are written as one line each,
 * with the values first and then price, quantity and SKU.
 */
import { normaliseSupplier } from '@vantelle/selling/listing/supplier-record';
import { refused, type CatalogueFill, type SupplierOptions } from '@vantelle/host-bridge';
import { beforeEach, expect, test } from 'vitest';
import { createMockProvider, type MockProvider } from '../../products/mock-provider.ts';
import type { ShopProductSummary } from '../../products/provider.ts';
import { testHost, type TestHost } from '../../test-host.ts';
import { etsyServices } from '../etsy-services.ts';
import { etsyHandlers } from '../etsy.ts';
import { fromPrintifyProduct } from './from-printify.ts';
import { fromTable } from './from-table.ts';

/**
 * Option names to their values, so that a test can compare them at once and leave the other fields
 * aside.
 */
const named = ({ options }: SupplierOptions) =>
  Object.fromEntries(options.map(({ name, values }) => [name, values]));
/** What is on sale, a line each. */
const onSale = ({ optionRows }: SupplierOptions) =>
  optionRows
    .filter(({ enabled }) => enabled)
    .map(({ values, price, unread, quantity, sku }) => [...values, unread ?? price, quantity, sku].join('|'));

test('A spreadsheet’s rows become options, and what nobody makes is off sale', () => {
  // The tabs make this a spreadsheet copy, so commas within a cell part nothing. "$1,299.00" is
  // certain, while the bare "1,299" could be read in two ways.
  const table = [
    'Colour\tSize\tBase cost\tPrice\tSKU',
    'White\tS\t9\t$21.99\tW/S',
    'White\tM\t9\t$1,299.00\tW-M',
    'Navy\tS\t9\t1,299\tN-S',
  ].join('\n');
  const read = fromTable(table, { description: '<p>Cotton &amp; linen</p>' });
  expect(named(read)).toEqual({ Color: ['White', 'Navy'], Size: ['S', 'M'] });
  // join writes null as nothing, hence the empty place for the quantity. Navy's uncertain price
  // stays as it was typed.
  expect(onSale(read)).toEqual(['White|S|21.99||W-S', 'White|M|1299||W-M', 'Navy|S|1,299||N-S']);
  // Two colours by two sizes make four rows from three variants; the last is the one that nobody
  // makes.
  expect(read.optionRows[3]).toEqual({
    values: ['Navy', 'M'],
    price: null,
    quantity: null,
    sku: '',
    enabled: false,
  });
  // Cut to two because the note on prices follows them.
  expect(read.notes.slice(0, 2)).toEqual([
    'Not used: Base cost.',
    '1 combination is not made by the print partner: it is left off sale.',
  ]);
  // The least certain price, of 21.99 and 1299; the uncertain "1,299" has no part in it.
  expect(read).toMatchObject({
    price: 21.99,
    supplier: { source: 'other', partner: '', description: 'Cotton & linen', variantCount: 3 },
  });
});

// Covers quoted commas, decimal commas, semicolons, inch marks, cells of several lines and tables
// without a header. In "A4, 24,50" the first comma has a blank after it, so the one between digits
// belongs to the number. In the first case "soon" is no amount, so the quantity stays empty.
test.each([
  [
    'Size, "Style (fit)", Price, Stock\n"8x10, framed", Classic, "24,50", 5\nA4, Classic, 19, soon',
    '8x10, framed|24.5|5|',
    'A4|19||',
  ],
  ['Size, Price\nA4, 24,50\nA5, 1,299', 'A4|24.5||', 'A5|1,299||'],
  ['Size;Price\nA4;24,50\nA5;1.299,00', 'A4|24.5||', 'A5|1299||'],
  ['6", 12.50\n8", $15', '6"|12.5||', '8"|15||'],
  ['S\nM', 'S|||', 'M|||'],
  ['Size\tPrice\n"12"" round"\t5\n"A4,\nframed"\t7', '12" round|5||', 'A4, framed|7||'],
  ['6 inch, 8 inch', '6 inch|||', '8 inch|||'],
])('The table %j offers two sizes', (table, ...rows) => {
  const read = fromTable(table, {});
  // Cases without a header row must come out as Size too, guessed from the values.
  expect(Object.keys(named(read))).toEqual(['Size']);
  expect(onSale(read)).toEqual(rows);
});

test('A table tells what its prices are in, as long as the listing doesn’t know that', () => {
  // One price names no currency and the other is in euros.
  const read = (currency: string) => fromTable('Size, Price\nS, 24.50\nM, 26 €', { currency });
  // With no currency known, the euro sign settles it for both rows.
  expect([read('').currency, onSale(read(''))]).toEqual(['EUR', ['S|24.5||', 'M|26||']]);
  // The listing's own currency wins, so the euro amount is kept as text for its field to ask.
  expect([read('USD').currency, onSale(read('USD'))]).toEqual(['USD', ['S|24.5||', 'M|26 €||']]);
});

test('An amount that can’t be read is left out and told, and long values stay apart', () => {
  const read = fromTable(
    'Frame\tPrice\tStock\nPremium frame made of oak\t5k\t-3\nPremium frame made of ash\t7\t2',
    {},
  );
  // Both frames would be cut to the same 20 characters, so the second ends in a 2 within that
  // length.
  expect(onSale(read)).toEqual(['Premium frame made o|||', 'Premium frame made 2|7|2|']);
  // The quantity comes first because readRows reads it before the price of the same row.
  expect(read.notes[0]).toBe('Not read as an amount: "-3", "5k". Type it under Item options.');
});

// Each case is refused with its own hint; toThrow looks for the text within the message. In
// "A4,1,299" no blank follows a comma, so the line has three cells under a header of two.
test.each([
  ['', 'Paste the variants'],
  ['just one line', 'Under the header row'],
  ['Cost\n1', 'The first row should name the columns'],
  ['Size,Price\nA4,1,299', 'more values than the first row'],
  ['A4,1,299\nA5,1,499', 'The first row should name the columns'],
])('The table %j is refused', (table, sentence) => {
  expect(() => fromTable(table, {})).toThrow(sentence);
});

test('A product without ids of its values is read by its titles, and has two options at most', () => {
  const option = (name: string, ...titles: string[]) => ({
    name,
    values: titles.map((title, id) => ({ id, title })),
  });
  // There is no options field with ids, so valuesOf falls back on the parts of the title.
  const variant = (title: string, price: number, sku = '') => ({ title, price, sku });
  const read = fromPrintifyProduct({
    title: 'Tee',
    options: [option('Colors', 'Red', 'Blue'), option('Sizes', 'S', 'M'), option('Prints', 'Front', 'Back')],
    variants: [
      variant('Red / S / Front', 3000, 'H/R/S'),
      variant('Red / S / Back', 3500),
      variant('Blue / M / Back', 3500),
    ],
  });
  // Once Print is left out, both "Red / S" variants are one combination, and the first one's 3000
  // cents and SKU count.
  expect(onSale(read)).toEqual(['Red|S|30||H-R-S', 'Blue|M|35||']);
  expect(read.notes[0]).toBe(
    "Etsy allows 2 options: Print was left out. Each combination takes the first matching variant's price.",
  );
  // Without arrays of options and variants the product is refused, not read as empty.
  expect(() => fromPrintifyProduct({ title: 'x' })).toThrow('not a product');
});

test('A saved record keeps no more than it may, and stays the same when it is saved again', () => {
  // A mix of what must go and what must stay: a script address, an unknown field and real tags,
  // but also a "<" that begins no tag.
  const sent = {
    source: 'printify',
    partner: 'X',
    url: 'javascript:alert(1)',
    token: 't',
    description: '<b>x</b> y, 5 < 6',
  };
  const kept = normaliseSupplier(sent)!;
  expect(kept).toMatchObject({ partner: '', url: '', description: 'x y, 5 < 6' });
  expect(kept).not.toHaveProperty('token');
  // Normalising a second time must change nothing, or a record would drift with each save.
  expect(normaliseSupplier(kept)).toEqual(kept);
});

let host: TestHost;
let provider: MockProvider;
/**
 * The answer's type is the test's own claim: it is cast, not checked.
 */
let call: <Answer = SupplierOptions>(channel: string, ...args: unknown[]) => Promise<Answer>;
beforeEach(async () => {
  host = await testHost();
  provider = createMockProvider();
  const handlers = etsyHandlers(etsyServices(host), provider) as unknown as Record<
    string,
    (...args: unknown[]) => never
  >;
  // The async wrapper turns a throw within a handler, or an unknown channel, into a rejected
  // promise.
  call = async (channel, ...args) => handlers[`etsy:supplier:${channel}`]!(...args);
});

test('A product of the seller’s Printify shop brings its options', async () => {
  const page = await call<{ shopId: string; products: ShopProductSummary[] }>('printify');
  // The mock shop has a product with 11 variants and one with a single variant.
  expect(page.products.map(({ variants }) => variants)).toEqual([11, 1]);
  const [tee, mug] = await Promise.all(page.products.map(({ id }) => call('printify:use', page.shopId, id)));
  expect(named(tee!)).toEqual({
    Color: ['White', 'Black', 'Heather Sport Grey'],
    Size: ['S', 'M', 'L', '2XL'],
  });
  // Three colours by four sizes are 12 rows, of which 11 are made.
  expect([tee!.optionRows.length, onSale(tee!).length, tee!.price]).toEqual([12, 11, 21.99]);
  // One variant leaves no choice, so there are no options or rows, and the price stands on its
  // own.
  expect(mug).toMatchObject({ options: [], optionRows: [], price: 14.99 });
  expect(mug!.notes[0]).toBe('Size is always 11oz: it is not a choice, so it is not an option.');
  // An unknown product is answered with an error object; the call itself doesn't reject.
  expect(await call('printify:use', page.shopId, 'x')).toMatchObject({
    error: { code: 'PRODUCT_NOT_FOUND' },
  });
});

test('A shop is read whole once, however often somebody searches', async () => {
  const pages: number[] = [];
  // Three pages of 50, 50 and 20 products, with the one special title on the last, so a search
  // that stopped early would miss it.
  provider.listShopProducts = async (_shop, page = 1) => {
    pages.push(page);
    const title = (index: number) => (page === 3 && index === 7 ? 'Acrylic Cake Topper' : 'Plain Tee');
    const products = Array.from({ length: page < 3 ? 50 : 20 }, (_, index) => {
      return { id: `${page}-${index}`, title: title(index), variants: 1, options: [], visible: true };
    });
    return { page, lastPage: 3, total: 120, products };
  };
  const found = await call('printify:search', '', 'cake TOPPER');
  expect(found).toMatchObject({ found: 1, searched: 120, capped: false, products: [{ id: '3-7' }] });
  // The other 119 are all counted, though an answer carries 100 at most.
  expect(await call('printify:search', '', 'tee')).toMatchObject({ found: 119, products: { length: 100 } });
  // Two searches, yet each page was asked for once: the second was served from the kept list.
  expect(pages).toEqual([1, 2, 3]);
});

test('A product of the catalogue fills a table that reads back as the same variants', async () => {
  // The words are matched whatever their case.
  const { blueprints } = await call<{ blueprints: { id: number }[] }>('printify:catalog', 'unisex TEE');
  expect(blueprints).toHaveLength(1);
  // A number finds a product by its id, with or without a "#" or blanks around it.
  expect(await call('printify:catalog', ' #900001')).toMatchObject({
    found: 1,
    blueprints: [{ id: 900_001 }],
  });
  // An empty search finds nothing, rather than listing the whole catalogue.
  expect(await call('printify:catalog', '')).toMatchObject({ found: 0 });
  const fill = await call<Extract<CatalogueFill, { table: string }>>('printify:blueprint', blueprints[0]!.id);
  expect(fill.url).toMatch(/\/app\/products\/900002\/mock\/mock-unisex-tee/);
  expect(fill.description).toContain('Printed by Mock shirt printer (Nowhere).');
  // The filled table goes back through the table channel, so this fails if the writing and reading
  // of cells drift apart.
  const read = await call('table', fill.table, { partner: fill.partner, url: fill.url });
  expect([onSale(read).length, read.supplier.partner]).toEqual([fill.variantCount, 'Printify']);
  // An id that the catalogue doesn't have is refused.
  expect(refused(await call('printify:blueprint', 5))).toBe(true);
});

test('Without an account the seller is told, and nothing is read', async () => {
  // The account is there but not connected, and its reason must reach each answer.
  provider.status = async () => ({ kind: 'mock', available: true, connected: false, reason: 'Expired.' });
  const told = { connected: false, reason: 'Expired.' };
  expect(await call('printify')).toEqual({ ...told, shops: [], products: [] });
  expect(await call('printify:catalog', 'tee')).toEqual({ ...told, blueprints: [] });
  expect(await call('printify:blueprint', 900_002)).toEqual(told);
  // The recorded calls must stay empty: the status is checked before anything is fetched.
  expect(provider.state.calls).toEqual([]);
});

test('Only web addresses are kept and opened', async () => {
  const page = 'https://www.merchize.com/mug';
  expect(await call('open-link', page)).toEqual({ opened: true });
  // An address typed without its scheme is completed to https, and the partner's name is taken
  // from it.
  expect((await call('table', 'S, M', { url: 'www.merchize.com/mug' })).supplier).toMatchObject({
    url: page,
    partner: 'Merchize',
  });
  // A local file, a script, an address with a login in it, one with a blank and a bare word: both
  // channels must refuse each.
  for (const url of [
    'file:///etc/passwd',
    'javascript:alert(1)',
    'https://a:b@shop.com',
    'a b.com',
    'word',
  ]) {
    expect(await call('open-link', url)).toMatchObject({ error: {} });
    const { error } = await call<{ error: { message: string } }>('table', 'S, M', { url });
    expect(error.message).toContain('should be a web address');
  }
  // Just the first address was opened, so none of the refused ones got as far as the desktop.
  expect(host.desktop.opened).toEqual([page]);
});
