/** Blanks and apostrophes stand only between thousands. */
const GAPS = /(?<=\d)[\s'’](?=\d{3}(?!\d))/g;

/** More digits than this are no amount that anybody asks. */
const MOST_DIGITS = 10;

/** Whether signs part a number into groups of three, or of two before the last as in India. */
function isGrouped([first = '', ...groups]: readonly string[]): boolean {
  if (!groups.length) return /^\d*$/.test(first);
  return (
    /^[1-9]\d{0,2}$/.test(first) &&
    groups.at(-1)!.length === 3 &&
    groups.slice(0, -1).every(({ length }) => length === 3 || length === 2)
  );
}

/** The digits of a number without a fraction, whichever one sign parts its thousands; null when it is none. */
function wholeOf(written: string, fractionSign = ''): string | null {
  const signs = new Set(written.match(/[.,]/g));
  const isPlain = signs.size <= 1 && !signs.has(fractionSign) && isGrouped(written.split(/[.,]/));
  return isPlain ? written.replace(/[.,]/g, '') : null;
}

/** A number's digits before and behind what parts them. */
type Digits = readonly [whole: string, fraction: string];

/** All ways to read a written number: "1.250" is 1250 and 1.25, "1.250,00" is 1250 only. */
export function digitsIn(written: string): Digits[] {
  const number = written.replace(GAPS, '');
  const [, before, sign, fraction] = /^(.*)([.,])(\d*)$/.exec(number) ?? [];
  const readings: Digits[] = [];
  const whole = sign ? wholeOf(before!, sign) : null;
  if (whole !== null && (whole || fraction)) readings.push([whole, fraction!]);
  const all = wholeOf(number);
  if (all) readings.push([all, '']);
  return readings.filter(([digits]) => digits.length <= MOST_DIGITS);
}

interface Amount {
  minor: number;
  /** Nothing was rounded. */
  isWhole: boolean;
}

/** The amounts that a written number may be, in units of so many decimals. Money without decimals is never rounded. */
export function amountsIn(written: string, decimals: number): Amount[] {
  const readings = digitsIn(written);
  // Where amounts have three decimals, a point before three digits parts them.
  const fitting = decimals === 3 && /^\d+\.\d{3}$/.test(written) ? readings.slice(0, 1) : readings;
  return fitting.flatMap(([whole, fraction]): Amount[] => {
    const isWhole = /^0*$/.test(fraction.slice(decimals));
    if (decimals === 0 && (!isWhole || fraction.length > 2)) return [];
    const minor = Math.round(Number(`${whole || '0'}.${fraction || '0'}`) * 10 ** decimals);
    return [{ minor, isWhole }];
  });
}
