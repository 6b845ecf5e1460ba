// What stands in a JSON text before it is read. Some things take far more memory and time than their letters tell: a stranger's
// text is counted first.

/** Whether a text has more of these signs than so many. Those in words count, too. */
export function hasMoreSigns(json: Uint8Array, signs: string, most: number): boolean {
  const counts = new Uint8Array(256);
  for (const sign of signs) counts[sign.charCodeAt(0)] = 1;
  let count = 0;
  for (let at = 0; at < json.length; at++) count += counts[json[at]!]!;
  return count > most;
}

const [QUOTE, COLON, BACKSLASH, BLANK] = Array.from('":\\ ', (sign) => sign.charCodeAt(0)) as [
  number,
  number,
  number,
  number,
];
/** Names are told apart by so many bits: a few of them are taken for others. */
const BITS = 22;

/**
 * Whether the records of a text have more different names of fields than so many. The engine remembers the form of every record,
 * and some million forms slow all of its work from then on.
 */
export function hasMoreNames(json: Uint8Array, most: number): boolean {
  const isKnown = new Uint8Array(2 ** BITS);
  let count = 0;
  for (let colon = json.indexOf(COLON); colon > 0; colon = json.indexOf(COLON, colon + 1)) {
    let at = colon - 1;
    while (json[at]! <= BLANK) at--;
    if (json[at] !== QUOTE) continue;
    let mark = 0;
    for (at--; at >= 0 && (json[at] !== QUOTE || json[at - 1] === BACKSLASH); at--)
      mark = Math.imul(mark ^ json[at]!, 0x01000193);
    const place = (Math.imul(mark, 0x9e3779b1) >>> (32 - BITS)) as number;
    count += 1 - isKnown[place]!;
    isKnown[place] = 1;
  }
  return count > most;
}
