import type { ListingDraft, ListingQuestion } from './draft.ts';
import { whenLabel, whoLabel } from './made-words.ts';
import type { OptionRow } from './options.ts';
import { inOrder } from './photo-order.ts';
import { priceEntry, writtenPrice } from './prices.ts';
import { normaliseTag, validateTags } from './words-checks.ts';

const TYPES = {
  instant_download: 'Digital, instant download',
  made_to_order: 'Digital, made to order',
  physical: 'Physical item',
} as const;

const tagLines = (tags: readonly string[]): string[] =>
  validateTags(tags).tags.map(({ tag, problems: [problem] }) =>
    problem ? `  ${tag}   <- not accepted by Etsy: ${problem.message}` : `  ${tag}`,
  );

const questionLines =
  (currency: string) =>
  (question: ListingQuestion): string[] => {
    const { question_text, question_type, required, instructions, options } = question;
    const most = question.max_allowed_characters;
    const type = question_type.replace('_', ' ') + (required ? ', required' : '');
    return [
      `  ${question_text}  (${type})`,
      ...(instructions ? [`    instructions: ${instructions}`] : []),
      ...(options?.length ? [`    options: ${options.join(', ')}`] : []),
      ...(most ? [`    up to ${most} characters`] : []),
      ...(question.add_on_price
        ? [`    add-on price: ${writtenPrice({ price: question.add_on_price }, currency)}`]
        : []),
    ];
  };

const rowLine =
  (currency: string) =>
  (row: OptionRow): string[] => {
    const { values, quantity, sku, enabled } = row;
    const price = writtenPrice(row, currency);
    const said = [
      !enabled && 'not on sale',
      price && `price ${price}`,
      quantity !== null && `quantity ${quantity}`,
      sku && `SKU ${sku}`,
    ].filter(Boolean);
    return said.length ? [`    ${values.join(' / ')}: ${said.join(' ')}`] : [];
  };

const nameLine = ({ name }: { name: string }): string => `  ${name}`;
const valuesLine = ({ name, values }: { name: string; values: readonly string[] }): string =>
  `  ${name}: ${values.join(', ')}`;

function optionLines({ options, optionRows, currency }: ListingDraft): string[] {
  const offered = options.filter(({ name, values }) => name && values.length);
  if (!offered.length) return [];
  return ['ITEM OPTIONS', ...offered.map(valuesLine), ...optionRows.flatMap(rowLine(currency)), ''];
}

function physicalLines(draft: ListingDraft): string[] {
  const { materials, itemWeight, itemWeightUnit, itemDimensionsUnit: unit } = draft;
  const sizes = [draft.itemLength, draft.itemWidth, draft.itemHeight];
  const isSized = sizes.some((size) => size !== null);
  return [
    ...(materials.length ? [`MATERIALS  ${materials.join(', ')}`, ''] : []),
    ...(itemWeight === null ? [] : [`WEIGHT  ${itemWeight} ${itemWeightUnit}`, '']),
    ...(isSized ? [`SIZE  ${sizes.map((size) => size ?? '?').join(' x ')} ${unit}`, ''] : []),
    'SHIPPING  Choose the shipping, return policy and processing time on etsy.com.',
  ];
}

/** What buyers get of a listing that is made to order shows their words, so there is nothing to upload before they order. */
const MADE_AFTER_ORDER = [
  'FILES FOR BUYERS  Upload none now. After each order, put the buyer’s words',
  'into the design, and send the finished files with the order on etsy.com.',
];

function fileLines({ productType }: ListingDraft, files: readonly { name: string }[]): string[] {
  if (productType === 'made_to_order') return MADE_AFTER_ORDER;
  return ['FILES FOR BUYERS  (upload these under Digital files)', ...files.map(nameLine)];
}

const section = (title: string, lines: readonly string[]): string[] =>
  lines.length ? [title, ...lines, ''] : [];

/** Files that are saved beside the text, under the names that they have there. */
interface SavedFiles {
  files?: readonly { name: string }[];
  photos?: readonly { name: string; altText: string }[];
  videos?: readonly { name: string }[];
}

const photoLines = ({ name, altText }: { name: string; altText: string }): string[] => [
  `  ${name}`,
  ...(altText ? [`    alt text: ${altText}`] : []),
];

function fieldLines(draft: ListingDraft, { photos = [], videos = [] }: SavedFiles): string[] {
  const { title, description, currency, quantity, productType, tags, personalization, attributes, sku } =
    draft;
  return [
    ...['TITLE', title, '', 'DESCRIPTION', description, ''],
    ...[
      `PRICE  ${writtenPrice({ price: draft.price, unread: draft.unreadPrice }, currency)}`,
      `TYPE   ${TYPES[productType]}`,
    ],
    ...[`QUANTITY  ${quantity}`, ''],
    ...[`WHO MADE IT  ${whoLabel(draft.whoMade)}`, `WHEN IT WAS MADE  ${whenLabel(draft.whenMade)}`, ''],
    ...(draft.taxonomyPath ? [`CATEGORY  ${draft.taxonomyPath}`, ''] : []),
    ...[`TAGS  (${tags.length} of 13)`, ...tagLines(tags), ''],
    ...section('PERSONALIZATION QUESTIONS', personalization.questions.flatMap(questionLines(currency))),
    ...optionLines(draft),
    ...section('ATTRIBUTES', attributes.map(valuesLine)),
    ...(sku && !draft.options.length ? [`SKU  ${sku}`, ''] : []),
    ...section('PHOTOS  (upload these in this order)', photos.flatMap(photoLines)),
    ...section('VIDEOS', videos.map(nameLine)),
    ...(productType === 'physical' ? physicalLines(draft) : []),
  ];
}

/** The words that a seller copies from Review, each into its field of Etsy's form. */
export function fieldsToCopy(draft: ListingDraft): { name: string; text: string; copied?: string }[] {
  const { title, description, currency, optionRows, tags, materials, productType } = draft;
  const own = { price: draft.price, unread: draft.unreadPrice };
  const ofOptions = optionRows.map((row) => {
    const shown = priceEntry(row, currency) || priceEntry(own, currency);
    return `${row.values.join(' / ')}: ${row.enabled ? shown : 'not on sale'}`;
  });
  return [
    { name: 'Title', text: title },
    { name: 'Description', text: description },
    { name: 'Price', text: priceEntry(own, currency), copied: writtenPrice(own, '') },
    { name: 'Option prices', text: ofOptions.join('\n') },
    { name: 'Tags', text: tags.map(normaliseTag).join(', ') },
    { name: 'Materials', text: productType === 'physical' ? materials.join(', ') : '' },
  ].filter(({ text }) => text.trim());
}

/** A listing as text, field by field, for a seller who fills in Etsy's form by hand. */
export const listingText = (draft: ListingDraft, saved: SavedFiles = {}): string =>
  [
    ...['ETSY LISTING', ''],
    'Everything below is what you entered in Vantelle. Copy each part into',
    'the matching field when you create the listing on etsy.com.',
    '',
    ...fieldLines(draft, saved),
    ...(draft.productType === 'physical' ? [] : fileLines(draft, saved.files ?? [])),
    ...['', ''],
  ].join('\n');

const namedLines = (texts: object): string[] =>
  Object.entries(texts).flatMap(([name, text]) => (String(text) ? `  ${name}: ${String(text).trim()}` : []));

/** What a seller has typed or brought into a listing, to copy from. */
export function typedText(draft: ListingDraft): string {
  const photos = inOrder(draft.images).filter(({ kind, altText }) => kind === 'own' || altText);
  return [
    ...section('ABOUT IT', namedLines(draft.facts)),
    ...section('LINKS TO FILES', namedLines(draft.driveLinks)),
    ...fieldLines(draft, { photos, videos: draft.videos }),
    '',
  ].join('\n');
}
