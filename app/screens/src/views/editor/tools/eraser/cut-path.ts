import type { TSimplePathData } from '@vantelle/canvas-engine/scene';
import { between, dist, lengthOf, type Place } from '@vantelle/design-format/ink/points';

/** A straight or bent piece of a path by its points: both ends, and the handles between them. */
type Piece = readonly Place[];

/** One unbroken line of a path. */
export interface Line {
  pieces: readonly Piece[];
  isClosed: boolean;
}

/** Whether what is drawn at a place of the path is rubbed out; `ahead` lies a little farther along it. */
export type Rubbed = (place: Place, ahead: Place) => boolean;

/** How close together a piece is looked at, in page pixels, and how exactly its cuts are found, as a share of it. */
const STEP = 2;
const MOST_STEPS = 400;
const HALVINGS = 12;

/** The places that a command names. */
function placesOf(command: readonly (string | number)[]): Place[] {
  const places: Place[] = [];
  for (let index = 1; index < command.length; index += 2)
    places.push({ x: command[index] as number, y: command[index + 1] as number });
  return places;
}

/** The lines of path data as the scene keeps it: M, L, C, Q and Z, all measured from the page's corner. */
export function linesOf(path: TSimplePathData): Line[] {
  const lines: { pieces: Piece[]; isClosed: boolean; start: Place }[] = [];
  let at: Place = { x: 0, y: 0 };
  for (const command of path) {
    const line = lines.at(-1);
    const [name] = command;
    if (name === 'M') {
      at = placesOf(command)[0]!;
      lines.push({ pieces: [], isClosed: false, start: at });
    } else if (name === 'Z') {
      if (line && dist(at, line.start) > 0) line.pieces.push([at, line.start]);
      if (line) line.isClosed = true;
      at = line?.start ?? at;
    } else {
      const places = placesOf(command);
      line?.pieces.push([at, ...places]);
      at = places.at(-1)!;
    }
  }
  return lines.filter(({ pieces }) => pieces.length);
}

export function pathOf(lines: readonly Line[]): TSimplePathData {
  const path: (string | number)[][] = [];
  for (const { pieces, isClosed } of lines) {
    const { x: startX, y: startY } = pieces[0]![0]!;
    path.push(['M', startX, startY]);
    for (const piece of pieces) {
      const command: (string | number)[] = [['L', 'Q', 'C'][piece.length - 2]!];
      for (let index = 1; index < piece.length; index++) command.push(piece[index]!.x, piece[index]!.y);
      path.push(command);
    }
    if (isClosed) path.push(['Z']);
  }
  return path as TSimplePathData;
}

/** The two parts of a piece at a share of it, each as exact as the piece was. */
function split(piece: Piece, share: number): [Piece, Piece] {
  const [before, after]: [Place[], Place[]] = [[], []];
  for (
    let points = [...piece];
    points.length;
    points = points.slice(1).map((to, index) => between(points[index]!, to, share))
  ) {
    before.push(points[0]!);
    after.unshift(points.at(-1)!);
  }
  return [before, after];
}

function part(piece: Piece, from: number, to: number): Piece {
  const [start] = to < 1 ? split(piece, to) : [piece];
  return from > 0 ? split(start, from / to)[1] : start;
}

const placeAt = (piece: Piece, share: number): Place => split(piece, share)[0].at(-1)!;

/** The shares of a piece, from and to, that are left. */
function leftOf(piece: Piece, rubbed: Rubbed): [number, number][] {
  const isGone = (share: number): boolean => {
    // At its end, a piece looks the way it came.
    const from = Math.min(share, 0.999);
    const place = placeAt(piece, from);
    const ahead = placeAt(piece, from + 0.001);
    return rubbed(share === from ? place : placeAt(piece, share), {
      x: ahead.x - place.x,
      y: ahead.y - place.y,
    });
  };
  const steps = Math.min(MOST_STEPS, Math.max(2, Math.ceil(lengthOf(piece) / STEP)));
  const left: [number, number][] = [];
  let [wasGone, start] = [isGone(0), 0];
  for (let step = 1; step <= steps; step++) {
    const gone = isGone(step / steps);
    if (gone !== wasGone) {
      const cut = edge(isGone, (step - 1) / steps, step / steps, wasGone);
      if (gone) left.push([start, cut]);
      start = cut;
    }
    wasGone = gone;
  }
  if (!wasGone) left.push([start, 1]);
  return left;
}

/** Where between two shares the rubber begins or ends. */
function edge(isGone: (share: number) => boolean, from: number, to: number, before: boolean): number {
  let [low, high] = [from, to];
  for (let halving = 0; halving < HALVINGS; halving++) {
    const middle = (low + high) / 2;
    if (isGone(middle) === before) low = middle;
    else high = middle;
  }
  return (low + high) / 2;
}

/**
 * What is left of a line; null when the rubber missed it. Pieces that it missed stay exactly as they are. `reached` says
 * quickly which pieces it can have touched at all.
 */
export function cutLine(
  { pieces, isClosed }: Line,
  rubbed: Rubbed,
  reached: (piece: Piece) => boolean,
): Line[] | null {
  const lines: Piece[][] = [[]];
  let isCut = false;
  for (const piece of pieces) {
    if (!reached(piece)) {
      lines.at(-1)!.push(piece);
      continue;
    }
    const left = leftOf(piece, rubbed);
    if (!left.length) lines.push([]);
    for (const [from, to] of left) {
      if (from > 0) lines.push([]);
      lines.at(-1)!.push(from > 0 || to < 1 ? part(piece, from, to) : piece);
      if (to < 1) lines.push([]);
    }
    isCut ||= left.length !== 1 || left[0]![0] > 0 || left[0]![1] < 1;
  }
  if (!isCut) return null;
  // A closed line goes on where it began.
  if (isClosed && lines.length > 1) lines[0] = [...lines.pop()!, ...lines[0]!];
  return lines.filter((line) => line.length).map((line) => ({ pieces: line, isClosed: false }));
}

export const lineLength = ({ pieces }: Line): number =>
  pieces.reduce((sum, piece) => sum + lengthOf(piece), 0);
