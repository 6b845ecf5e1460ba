/**
 * Whether a JSON text has more of these signs than so many. Each list, record and value takes memory and time that its two or
 * three letters don't tell: a stranger's text is counted before it is read. Signs in words count, too.
 */
export function hasMoreSigns(json: Uint8Array, signs: string, most: number): boolean {
  const counts = new Uint8Array(256);
  for (const sign of signs) counts[sign.charCodeAt(0)] = 1;
  let count = 0;
  for (let at = 0; at < json.length; at++) count += counts[json[at]!]!;
  return count > most;
}
