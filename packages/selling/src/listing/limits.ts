// What Etsy accepts of a listing, and what Vantelle sends of it: every check reads its limit here.

/** Tests one character. */
type CharacterRule = (character: string) => boolean;
/** Tests a whole text. */
type TextRule = (text: string) => boolean;

const holds =
  (form: RegExp): TextRule =>
  (text) =>
    form.test(text);

export const TITLE = {
  maxLength: 140,
  forbidden: holds(/[^\p{L}\p{Nd}\p{P}\p{Sm}\p{Zs}™©®]/u) as CharacterRule,
  /** A title may hold each of these once. */
  onceEach: ['%', ':', '&', '+'],
} as const;

export const TAGS = {
  maxCount: 13,
  maxLength: 20,
  forbidden: holds(/[^\p{L}\p{Nd}\p{Zs}\-'™©®]/u) as CharacterRule,
  badStart: holds(/^['-]/),
} as const;

export const MATERIALS = { forbidden: holds(/[^\p{L}\p{Nd}\p{Zs}]/u) } as const;

/** So many years make a thing vintage. */
const VINTAGE = 20;
const OLDER = '1990s 1980s 1970s 1960s 1950s 1940s 1930s 1920s 1910s 1900s 1800s 1700s before_1700'.split(
  ' ',
);

/** What Etsy takes in a year as the time when something was made: each January the newest range and the vintage ones move. */
export function whenMadeIn(year: number): string[] {
  const firstNew = year - VINTAGE + 1;
  const [fresh, vintage]: [string[], string[]] = [[], []];
  for (let decade = Math.floor(year / 10) * 10; decade >= 2000; decade -= 10) {
    const last = Math.min(decade + 9, year);
    if (last >= firstNew) fresh.push(`${Math.max(decade, firstNew)}_${last}`);
    if (decade < firstNew) vintage.push(`${decade}_${Math.min(last, firstNew - 1)}`);
  }
  return ['made_to_order', ...fresh, `before_${firstNew}`, ...vintage, ...OLDER];
}

export const LISTING = {
  whoMade: ['i_did', 'someone_else', 'collective'],
  /** Ranges of years come newest first. */
  whenMade: whenMadeIn(new Date().getFullYear()),
  /** Etsy refuses a new draft that lacks one of these. */
  required: ['quantity', 'title', 'description', 'price', 'who_made', 'when_made', 'taxonomy_id'],
} as const;

export const IMAGES = {
  maxImages: 20,
  maxAltText: 500,
  maxVideos: 2,
  maxBytes: 20_000_000,
  types: ['jpg', 'jpeg', 'png', 'gif'],
} as const;

export const VIDEO = { extensions: ['mp4', 'mov'], maxBytes: 30_000_000 } as const;

export const ITEM = {
  weightUnits: ['oz', 'lb', 'g', 'kg'],
  sizeUnits: ['in', 'ft', 'mm', 'cm', 'm'],
} as const;

/** What buyers download. */
export const DIGITAL_FILES = {
  maxFiles: 5,
  maxBytes: 20_000_000,
  extensions: [
    ...['pdf', 'png', 'zip', 'jpg', 'jpeg', 'gif', 'bmp', 'psp', 'doc', 'rtf', 'txt', 'stl'],
    ...['epub', 'mobi', 'ibook', 'mp3', 'mpeg', 'mov'],
  ],
} as const;

export const FILENAME = {
  maxLength: 70,
  /** True for a name that Etsy takes. */
  pattern: holds(/^[A-Za-z0-9_-][A-Za-z0-9_.-]*\.[A-Za-z0-9]+$/),
} as const;

export const OPTIONS = {
  maxOptions: 2,
  maxValues: 70,
  /** Vantelle sends no more. */
  maxCombinations: 400,
  maxLength: 20,
  forbidden: holds(/[()]/),
  /** True for a SKU that Etsy takes. */
  sku: holds(/^[A-Za-z0-9 ._-]{1,32}$/),
  minPrice: 0.2,
  maxPrice: 50_000,
  maxQuantity: 999,
} as const;

/** The form for a new shipping profile, return policy or processing time. */
export const SHOP_SETUP = {
  maxTitle: 100,
  /** True for a postal code of any country. */
  postalCode: holds(/^[\p{L}\d][\p{L}\d -]{1,11}$/u),
  maxDeliveryDays: 45,
  returnDeadlines: [7, 14, 21, 30, 45, 60, 90],
  readiness: ['made_to_order', 'ready_to_ship'],
  processingUnits: ['days', 'weeks'],
  maxProcessing: 90,
} as const;

/** The questions that a buyer answers. */
export const PERSONALIZATION = {
  maxQuestions: 5,
  questionText: { max: 45 },
  mustStartWith: holds(/^[\p{L}\p{Nd}]/u),
  instructions: { max: 120 },
  maxAllowedCharacters: { min: 1, max: 1024 },
  dropdown: { minOptions: 1, maxOptions: 30, optionMax: 20 },
  /** Older fields of a listing, which Etsy refuses beside questions. */
  legacyFieldsRejected: [
    'personalization_is_required',
    'personalization_char_count_max',
    'personalization_instructions',
  ],
} as const;
