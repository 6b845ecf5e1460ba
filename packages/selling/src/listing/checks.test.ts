import { expect, test } from 'vitest';
import { buyerFileName, validatePackage } from './buyer-files.ts';
import { validateDraft } from './checks.ts';
import { cleanDraft, createDraft, type ListingDraft } from './draft.ts';
import { suggestTags, suggestTitles } from './ideas.ts';
import { listingText } from './listing-text.ts';
import { validateTags, validateTitle } from './words-checks.ts';

const card: ListingDraft = {
  ...createDraft({ designId: 'card' }),
  title: 'Ladybug Birthday Invitation, Printable 5x7',
  description: 'A card.',
  price: 6.5,
  taxonomyId: 111,
  tags: ['ladybug'],
};
const photo = { kind: 'main', name: 'Design.jpg', include: true, rank: 1, altText: '' };
const file = { kind: 'homePdf', name: 'Card.pdf', include: true, bytes: 1_000_000 };
const shop = { shippingProfileId: 1, returnPolicyId: 2, readinessStateId: 3 };
const shirt: ListingDraft = { ...card, productType: 'physical', whenMade: 'made_to_order', ...shop };

const blocking = (draft: ListingDraft): string[] =>
  validateDraft(draft)
    .issues.filter(({ blocks }) => blocks)
    .map(({ code }) => code);

test('A draft needs its texts, and a listing its photo and file', () => {
  expect(validateDraft(createDraft()).canCreateDraft).toBe(false);
  expect(validateDraft(card)).toMatchObject({ canCreateDraft: true, canPublish: false });
  expect(blocking(card)).toEqual(['NO_IMAGES', 'NO_FILES']);
  expect(validateDraft({ ...card, images: [photo], files: [file] }).canPublish).toBe(true);
  const leftover = { ...file, bytes: 90_000_000 };
  expect(validateDraft({ ...shirt, images: [photo], files: [leftover] }).canPublish).toBe(true);
});

test('Words that were written for another kind of listing are pointed out, and block nothing', () => {
  const description = 'An instant digital download. Nothing is posted.';
  const doubts = (productType: ListingDraft['productType']): string[] =>
    validateDraft({ ...card, productType, title: 'Card, Instant Download', description })
      .issues.filter(({ code, blocks }) => code === 'KIND_MISMATCH' && blocks === null)
      .map(({ field }) => field);
  expect(doubts('instant_download')).toEqual([]);
  expect(doubts('made_to_order')).toEqual(['title', 'description']);
  expect(doubts('physical')).toEqual(['title', 'description']);
});

test('A download that asks is told that its files hold no answers, and goes its way', () => {
  const told = (draft: Partial<ListingDraft>) =>
    validateDraft({ ...card, ...draft }, undefined, ['Name']).issues.filter(
      ({ code }) => code === 'ASKED_TOO_LATE',
    );
  expect(told({})).toMatchObject([{ blocks: null }]);
  expect([told({ unasked: ['Name'] }), told({ productType: 'made_to_order' })]).toEqual([[], []]);
});

const sized = (values: string[], row: object = {}, name = 'Size'): Partial<ListingDraft> => ({
  images: [photo],
  files: [file],
  options: [{ name, values }],
  optionRows: [{ values: [values[0]!], price: null, quantity: null, sku: '', enabled: true, ...row }],
});
const many = (most: number): string[] => Array.from({ length: most }, (_, index) => `v${index}`);

test.each<[Partial<ListingDraft>, string[]]>([
  [{ ...sized(['S']) }, []],
  [sized(['S'], {}, ''), ['OPTION_NAME_MISSING']],
  [sized(['S'], {}, 'Size (US)'), ['OPTION_NAME_INVALID']],
  [sized(['S (small)']), ['OPTION_VALUE_INVALID']],
  [sized(['S'], { price: 0.1 }), ['OPTION_PRICE_INVALID']],
  [sized(['S'], { quantity: 1000 }), ['OPTION_QUANTITY_INVALID']],
  [sized(['S'], { sku: 'a/b' }), ['OPTION_SKU_INVALID']],
  [sized(['S'], { enabled: false }), ['OPTION_NONE_ON_SALE']],
  [{ ...sized([]), optionRows: [] }, ['OPTION_NO_VALUES']],
  [
    {
      ...sized([]),
      options: [
        { name: 'A', values: many(21) },
        { name: 'B', values: many(20) },
      ],
    },
    ['OPTION_TOO_MANY_COMBINATIONS'],
  ],
  [{ ...sized(['S']), quantity: 0 }, ['QUANTITY_INVALID', 'OPTION_NONE_ON_SALE']],
  [{ ...sized(['S']), price: 1.005 }, ['PRICE_PRECISION']],
  [{ ...sized(['S']), shippingProfileId: null }, ['SHIPPING_MISSING']],
  [{ ...sized(['S']), itemWeight: 0 }, ['WEIGHT_INVALID']],
  [{ ...sized(['S']), itemLength: 4 }, []],
  [{ ...sized(['S']), materials: ['ink & paper'] }, ['MATERIAL_BAD_CHARACTERS']],
])('Of an item with %j Etsy would refuse %j', (changes, codes) => {
  expect(blocking({ ...shirt, ...changes })).toEqual(codes);
});

test('Where a shirt costs hundreds of thousands, the price is Etsy’s business', () => {
  const draft = { ...shirt, price: 150_000, ...sized(['S'], { price: 250_000 }) };
  expect(validateDraft(draft).canCreateDraft).toBe(false);
  expect(validateDraft(draft, 'VND').canCreateDraft).toBe(true);
});

test.each([
  ['', ['TITLE_EMPTY']],
  ['a'.repeat(141), ['TITLE_TOO_LONG']],
  ['Cute ♥ invite', ['TITLE_BAD_CHARACTERS']],
  ['Tea & cake & more', ['TITLE_REPEATED_SYMBOL']],
  ['Invite invite invite party', ['TITLE_REPETITIVE']],
  ['a'.repeat(140), []],
])('The title “%s” has %j', (title, codes) => {
  expect(validateTitle(title).map(({ code }) => code)).toEqual(codes);
});

test('Tags are compared as Etsy reads them', () => {
  const given = ['ladybug birthday', 'Ladybug  Birthday', 'a'.repeat(21), 'party!', '-dash', "mom's"];
  expect(validateTags(given).tags.map(({ problems }) => problems.map(({ code }) => code).join())).toEqual([
    '',
    'TAG_DUPLICATE',
    'TAG_TOO_LONG',
    'TAG_BAD_CHARACTERS',
    'TAG_BAD_START',
    '',
  ]);
  expect(validateTags(Array(14).fill('x')).problems).toHaveLength(1);
});

const ladybug = {
  product: 'Birthday Invitation',
  theme: 'Ladybug',
  occasion: 'Birthday',
  recipient: 'Girl',
  size: '5 x 7',
  format: 'Printable',
  keywords: ['garden party', 'this keyword is too long for a tag'],
};

test('Ideas say each word once, and promise no download that buyers don’t get, or not at once', () => {
  expect(suggestTitles({ ...ladybug, keywords: 'garden' }, 'instant_download')).toEqual([
    'Ladybug Birthday Invitation 5x7, Printable Instant Download',
    'Ladybug Birthday Invitation, Garden, 5x7, Printable Digital File',
    'Ladybug Birthday Invitation for Girl, 5x7 Printable, Digital Download',
  ]);
  const posted = [...suggestTitles(ladybug, 'physical'), ...suggestTags(ladybug, [], 'physical')];
  expect(posted.join()).not.toMatch(/download|printable|digital/i);
  const bare = { product: 'Sign', format: 'Printable' };
  const ordered = [...suggestTitles(bare, 'made_to_order'), ...suggestTags(bare, [], 'made_to_order')];
  expect(ordered).toContain('digital download');
  expect(ordered.join()).not.toMatch(/instant/i);
  expect(suggestTitles({}, 'physical')).toEqual([]);
  const turkish = { theme: 'ışık', product: 'içecek kartı' };
  expect(suggestTitles(turkish, 'physical')).toEqual(['Işık İçecek Kartı']);
  const others = { theme: 'Noël', occasion: 'father’s day', product: 'cards, set of 3' };
  expect(suggestTitles(others, 'physical')[0]).toBe('Noël Father’s Day Cards, Set Of 3');
  expect(suggestTags(others, [], 'instant_download').join()).not.toMatch(/(printable|noël) 3/);
  const tags = suggestTags(ladybug, ['Garden Party', ...many(9)], 'instant_download');
  expect(tags).toEqual(['birthday invitation', 'birthday invite', 'girl birthday']);
});

test('The files of a listing are checked one by one and together', () => {
  const problems = (name: string, bytes = 1_000_000): string[] =>
    validatePackage([{ name, bytes }]).files[0]!.problems.map(({ code }) => code);
  expect(problems('Big.pdf', 20_000_001)).toEqual(['FILE_TOO_LARGE']);
  expect(problems('Edge.pdf', 20_000_000)).toEqual([]);
  expect(problems('Cut_File.svg')).toEqual(['UNSUPPORTED_TYPE']);
  expect(problems('bad name.pdf')).toEqual(['BAD_FILENAME']);
  expect(problems('Empty.pdf', 0)).toEqual(['EMPTY_FILE']);
  expect(validatePackage([]).problems[0]!.code).toBe('NO_FILES');
  const page = (index: number) => ({ name: `Page${index}.png`, bytes: 52_400, group: 'page PNG' });
  const {
    ok,
    problems: all,
    suggestions,
  } = validatePackage([
    ...[1, 2, 3, 4, 5].map(page),
    { name: 'Labels.pdf', bytes: 1 },
    { name: 'labels.PDF', bytes: 1 },
  ]);
  expect([ok, all[0]!.code, suggestions[0]!.message]).toEqual([
    false,
    'TOO_MANY_FILES',
    'Put the 5 page PNG files in one ZIP.',
  ]);
});

const letter = { width: 8.5, height: 11, unit: 'in' } as const;
const invitation = { width: 5, height: 7, unit: 'in' } as const;

test.each([
  [{ base: 'Ladybug Invitation', print: invitation, ext: 'PNG' }, 'Ladybug_Invitation_5x7.png'],
  [
    { base: 'Labels copy copy 2', print: letter, variant: 'print with bleed', page: 2, ext: 'pdf' },
    'Labels_2_8.5x11_Print_With_Bleed_Page2.pdf',
  ],
  [{ base: 'pellu_mg3k2x_ab12c 1759470000000', print: null, ext: '.pdf' }, 'Pellu_Mg3k2x_Ab12c.pdf'],
  [{ base: 'Fête d’été 5x7', print: invitation, ext: 'pdf' }, 'Fete_D_Ete_5x7.pdf'],
  [{ base: '', print: null, ext: 'pdf' }, 'Design.pdf'],
  [
    { base: 'Word '.repeat(40), print: null, variant: 'PNG Pages', ext: 'zip' },
    'Word_Word_Word_Word_Word_Word_Word_Word_Word_Word_Word_PNG_Pages.zip',
  ],
  [
    {
      base: `${'Word '.repeat(12)}5x7`,
      print: invitation,
      variant: 'Print Shop with Bleed',
      page: 12,
      ext: 'pdf',
    },
    'Word_Word_Word_Word_Word_Word_5x7_Print_Shop_With_Bleed_Page12.pdf',
  ],
])('A buyer’s file of %j is called %s', (parts, name) => {
  expect(buyerFileName(parts)).toBe(name);
  expect(validatePackage([{ name, bytes: 1 }]).ok).toBe(true);
});

test('The listing as text has each field of Etsy’s form that says something', () => {
  const sizes = [{ name: 'Size', values: ['S', 'M'] }];
  const rows = [{ values: ['S'], price: 25, quantity: null, sku: 'S-1', enabled: false }];
  const text = listingText(
    { ...shirt, options: sizes, optionRows: rows, itemWeight: 6, materials: ['Cotton'] },
    { photos: [{ name: '01_Own_Shirt.jpg', altText: 'A red shirt' }], videos: [{ name: 'Shirt.mp4' }] },
  );
  expect(text).toContain('\nWHO MADE IT  I did\nWHEN IT WAS MADE  ');
  expect(text).toContain('  01_Own_Shirt.jpg\n    alt text: A red shirt\n\nVIDEOS\n  Shirt.mp4\n');
  expect(text).toContain('TYPE   Physical item\n');
  expect(text).toContain('ITEM OPTIONS\n  Size: S, M\n    S: not on sale price 25.00 SKU S-1\n\n');
  expect(text).toContain('MATERIALS  Cotton\n\nWEIGHT  6 oz\n\nSHIPPING');
  expect(text).not.toContain('FILES FOR BUYERS');
  const asked = { question_text: 'Names', question_type: 'text_input', required: true, instructions: 'Both' };
  const priced = { question_text: 'Motto', question_type: 'text_input', required: false, add_on_price: 2.5 };
  const { personalization } = cleanDraft('card', { personalization: { questions: [asked, priced] } });
  const words = { ...card, price: 6.5, tags: ['party!'], personalization };
  const digital = listingText(words, { files: [file] });
  expect(digital).toContain('PRICE  6.50\nTYPE   Digital, instant download\nQUANTITY  999\n');
  expect(digital).toContain('  Motto  (text input)\n    add-on price: 2.50\n');
  expect(digital).toContain('  Names  (text input, required)\n    instructions: Both\n');
  expect(digital).toContain('  party!   <- not accepted by Etsy: Tags may not contain "!".\n');
  expect(digital.endsWith('\n  Card.pdf\n\n')).toBe(true);
  const ordered = listingText({ ...words, productType: 'made_to_order' }, { files: [file] });
  expect(ordered).toContain('FILES FOR BUYERS  Upload none now.');
  expect(ordered).not.toContain('Card.pdf');
});
