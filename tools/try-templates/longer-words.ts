/** How much longer the words are that people may type than those of a template. */
const LONGER = 1.4;

const list = (words: string): string[] => words.split(/\s+/);

const NAMES =
  list(`Al Bo Ida Eva Tom Ben Mia Noah Emma Lena Jonas Clara Oscar Sophie Martin Olivia Johanna Matthew
  Theodora Benjamin Katharina Sebastian Alexandra Bernadette Christopher Maximiliane Wilhelmina Konstantina Bartholomew
  Anna_Katharina Marie_Christine Johann_Sebastian Alexandra_Victoria Maximilian_Alexander`);
const WORDS =
  list(`a of so we our all new one tea good home love cake later night house music garden summer flower candles
  evening kitchen sunshine birthday together wonderful everybody neighbours strawberry celebration grandmother housewarming
  neighbourhood relationship announcement understanding congratulation grandparents_to_be congratulations_to_all`);
const MONTHS = list('May June July March April August January October February November December September');
const DAYS = list('Friday Sunday Monday Tuesday Thursday Saturday Wednesday');
/** Nobody writes these at greater length. */
const KEPT = new Set(
  list('a an and at by for from in is it of on or the to with we i o’clock am pm ml kg g st th nd rd no'),
);

/** What takes the place of numbers, by what they look like. */
const NUMBERS: readonly [RegExp, (sample: string) => string][] = [
  [/^[−–-]?\d+\s?%$/, (sample) => sample.replace(/\d+/, (digits) => (digits.length < 2 ? '25' : '80'))],
  [/^\d\.\d\d$/, () => '12.50'],
  [/^\d{3} \d{4}$/, () => '0555 01 19 22'],
  [/^\d{3}$/, (sample) => `${sample}0`],
];

const PRICE = /[$€£]\s?\d+([.,]\d+)?/g;

function listFor(word: string, isName: boolean): readonly string[] {
  const title = word[0]!.toUpperCase() + word.slice(1).toLowerCase();
  if (MONTHS.includes(title)) return MONTHS;
  if (DAYS.includes(title)) return DAYS;
  return isName ? NAMES : WORDS;
}

/** Another word of the same kind and in the same case that is as much longer as one can be found. */
function longerWord(word: string, isName: boolean, widthOf: (word: string) => number): string {
  if (word.length < 2 || KEPT.has(word.toLowerCase())) return word;
  const isLoud = word === word.toUpperCase();
  const isTitle = word[0] !== word[0]!.toLowerCase();
  const written = (other: string): string => {
    const plain = other.replaceAll('_', ' ');
    if (isLoud) return plain.toUpperCase();
    return isTitle ? plain[0]!.toUpperCase() + plain.slice(1) : plain.toLowerCase();
  };
  const wanted = LONGER * widthOf(word);
  const off = (other: string): number => Math.abs(widthOf(other) - wanted);
  return listFor(word, isName)
    .map(written)
    .reduce((best, other) => (off(other) < off(best) ? other : best));
}

/** Words such as people may write in the place of a template's own. */
export function longerWords(sample: string, widthOf: (word: string) => number): string {
  const number = NUMBERS.find(([form]) => form.test(sample));
  if (number) return number[1](sample);
  const isName = /^\p{Lu}\p{Ll}+( (& |and )?\p{Lu}\p{Ll}+)*$/u.test(sample.replaceAll('\n', ' '));
  return sample
    .replace(/\p{L}[\p{L}’']*/gu, (word) => longerWord(word, isName, widthOf))
    .replace(PRICE, '12,50 €');
}
