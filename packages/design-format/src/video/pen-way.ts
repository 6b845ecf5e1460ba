/** A command of path data, or one of its numbers. */
const TOKEN = /[a-z]|[-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/gi;

/** Of the seven numbers of an arc, its radii and its end are lengths. */
const ARC = ['radius', 'radius', '', '', '', 'x', 'y'] as const;
/** An arc is no longer than so many times its radii together. */
const ROUND = 3.2;

/**
 * How far a pen goes along path data, and where in the data it has gone `most`. Curves count by their handles, so the way is
 * never shorter than this says.
 */
function follow(data: string, most = Infinity): { way: number; end: number } {
  const last = { x: 0, y: 0 };
  let [way, command, index] = [0, 'M', 0];
  TOKEN.lastIndex = 0;
  for (let token = TOKEN.exec(data); token; token = TOKEN.exec(data)) {
    const value = Number(token[0]);
    if (Number.isNaN(value)) {
      [command, index] = [token[0], 0];
      continue;
    }
    const kind = command.toUpperCase();
    const part =
      kind === 'A' ? ARC[index % 7]! : kind === 'H' || (kind !== 'V' && index % 2 === 0) ? 'x' : 'y';
    index++;
    if (part === 'radius') way += ROUND * Math.abs(value);
    else if (part) {
      const isRelative = command !== kind;
      way += Math.abs(isRelative ? value : value - last[part]);
      last[part] = isRelative ? last[part] + value : value;
    }
    if (way > most) return { way: most, end: token.index };
  }
  return { way, end: data.length };
}

/** The ways of what is drawn again with every frame. */
const known = new Map<string, number>();
const MOST_KNOWN = 2000;

function wayOf(data: string): number {
  const way = known.get(data) ?? follow(data).way;
  if (known.size >= MOST_KNOWN) known.clear();
  known.set(data, way);
  return way;
}

/**
 * Path data as far as a pen may go: nobody draws further, and a browser that follows a line without end across a page
 * answers nobody for minutes.
 */
export function withinReach(data: string, most: number): { data: string; way: number } {
  const way = wayOf(data);
  return way <= most ? { data, way } : { data: data.slice(0, follow(data, most).end), way: most };
}
