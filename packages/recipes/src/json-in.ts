/** What a text holds: values of JSON, or why the first that begins there can't be read. Neither where nothing looks like one. */
export interface FoundJson {
  values: unknown[];
  trouble?: string;
}

/** An object begins with a name or a comment: words like {{name}} don't. */
const BEGINS = /\{(?=[\s\u200b-\u200d\u2060]*(?:["“”„']|\/\/))/g;

/**
 * What JSON is made of, and what assistants and word processors make of it: comments, commas before a bracket, and curly
 * quotes or single ones, and blanks that JSON doesn't know. A text between such quotes ends where JSON can go on; one without
 * an end takes all that follows, so that nothing is looked through again and again.
 */
const PIECES =
  /"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.|'(?!\s*[,:}\]]))*'|[“”„](?:[^”“"\\]|\\.|[”“"](?!\s*[,:}\]]))*[”“"]|\/\/[^\n]*|,(?=\s*[}\]])|[{}]|[\u00a0\u2000-\u200d\u202f\u2060\u3000\ufeff]|["“”„'].*/gs;

/** Nobody writes longer ones by hand, and looking through them takes its time. */
const MOST_MENDED = 1_000_000;
/** So many beginnings of something else stand before no recipe. */
const MOST_BEGINNINGS = 20;

/** Line breaks and the like stand in texts by their signs only. */
const escaped = (words: string): string =>
  words.replace(/[\u0000-\u001f]/g, (sign) => JSON.stringify(sign).slice(1, -1)); // oxlint-disable-line no-control-regex

function mended(piece: string): string {
  if (piece[0] === '"') return escaped(piece);
  if (!"“”„'".includes(piece[0]!)) return '';
  return `"${escaped(piece.slice(1, -1)).replace(/\\.|"/gs, (found) => INSIDE[found] ?? found)}"`;
}

/** Signs that mean something else between double quotes. */
const INSIDE: Readonly<Record<string, string>> = { '"': '\\"', "\\'": "'" };

/** The signs that web pages write in their own way. */
const WEB_SIGNS: Readonly<Record<string, string>> = {
  quot: '"',
  apos: "'",
  '#39': "'",
  '#34': '"',
  lt: '<',
  gt: '>',
  nbsp: ' ',
  amp: '&',
};

/** A text that was copied from the source of a web page, as the page shows it; any other stays as it is. */
const asShown = (text: string): string =>
  /\{\s*&(?:quot|#34);/.test(text)
    ? text.replace(/&(quot|apos|#39|#34|lt|gt|nbsp|amp);/g, (_, sign) => WEB_SIGNS[sign]!)
    : text;

/** The object that begins at a place as proper JSON, and where it ends; null when it never does. */
function objectAt(text: string, from: number): { json: string; end: number } | null {
  const parts: string[] = [];
  let [depth, done] = [0, from];
  PIECES.lastIndex = from;
  for (let found = PIECES.exec(text); found; found = PIECES.exec(text)) {
    const [piece] = found;
    const isBrace = piece === '{' || piece === '}';
    parts.push(text.slice(done, found.index), isBrace ? piece : mended(piece));
    done = PIECES.lastIndex;
    if (isBrace) depth += piece === '{' ? 1 : -1;
    if (depth === 0) return { json: parts.join(''), end: done };
  }
  return null;
}

/** Letters round the place that can't be read. */
const AROUND = 30;

function placeOf(json: string, failure: unknown): string {
  const at = Number(/position (\d+)/.exec(String(failure))?.[1] ?? Number.NaN);
  if (Number.isNaN(at)) return '';
  const near = json.slice(Math.max(0, at - AROUND), at + AROUND).replace(/\s+/g, ' ');
  return ` near: ${near.trim()}`;
}

/** Reads the objects of a text one after the other, up to the first that holds what `isWanted` knows and can't be read. */
function objectsIn(text: string, isWanted: (part: string) => boolean): FoundJson {
  const values: unknown[] = [];
  BEGINS.lastIndex = 0;
  for (let tries = 0; tries < MOST_BEGINNINGS; tries++) {
    const begin = BEGINS.exec(text);
    if (!begin) break;
    const object = objectAt(text, begin.index);
    if (!object && isWanted(text.slice(begin.index)))
      return {
        values,
        trouble:
          'The recipe stops before its last }. Either the AI stopped there, or not all of it was copied.',
      };
    if (!object) continue;
    try {
      values.push(JSON.parse(object.json));
      BEGINS.lastIndex = object.end;
    } catch (failure) {
      if (!isWanted(object.json)) continue;
      return { values, trouble: `A quote, comma or bracket is wrong${placeOf(object.json, failure)}` };
    }
  }
  return { values };
}

const read = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

/** The JSON in a text; assistants like to put words or a frame round it. */
export function jsonIn(given: string, isWanted: (part: string) => boolean): FoundJson {
  const text = asShown(given);
  const inner = text.slice(text.indexOf('{'), text.lastIndexOf('}') + 1);
  const whole = read(text) ?? read(inner);
  if (whole !== undefined) return { values: [whole] };
  return text.length > MOST_MENDED ? { values: [] } : objectsIn(text, isWanted);
}
