import { Point, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import { closed, ENDLESS, type Line, pageCorners, type Part, type Place, RIM, shareOf } from './word-room.ts';

/** Words on a circle. They go as far to one side of their middle as to the other; turns are in radians. */
export interface PlacedArc {
  /** Leads from the middle of the circle, with the middle of the words straight above it, to the page. */
  toPage: TMat2D;
  /** Of the line through the middle of the letters. */
  radius: number;
  /** How far capitals reach to both sides of that line. */
  reach: number;
  /** Of the letters. */
  size: number;
  turn: number;
  /** How far the words that a person has written since would go with letters as large. */
  wanted: number;
}

/** Others see the words as so many pieces. */
const PIECES = 16;
/** An outline is looked at in steps of this share of the letters. */
const STEP = 0.5;

const placeAt = (radius: number, turn: number): Point =>
  new Point(radius * Math.sin(turn), -radius * Math.cos(turn));

function piecesOf({ toPage, radius, reach, turn, wanted }: PlacedArc): Part[] {
  const corners = (piece: number, whole: number): Point[] => {
    const [from, to] = [piece, piece + 1].map((at) => ((2 * at) / PIECES - 1) * whole) as [number, number];
    const [inner, outer] = [radius - reach, radius + reach];
    const places = [placeAt(outer, from), placeAt(outer, to), placeAt(inner, to), placeAt(inner, from)];
    return places.map((place) => place.transform(toPage));
  };
  return Array.from({ length: PIECES }, (_, piece) => ({
    corners: corners(piece, turn),
    wanted: corners(piece, wanted),
  }));
}

/** How far from the middle of the words an outline meets the ring that they stand in: every place, to either side. */
function turnsOf(outline: readonly Line[], { toPage, radius, reach }: PlacedArc): number[] {
  const toArc = util.invertTransform(toPage);
  return outline.flatMap((line) => {
    const [from, to] = line.map((end) => end.transform(toArc)) as [Point, Point];
    const steps = Math.ceil(from.distanceFrom(to) / (STEP * reach)) + 1;
    const places = Array.from({ length: steps }, (_, at) => from.lerp(to, at / steps));
    return places
      .filter(({ x, y }) => Math.abs(Math.hypot(x, y) - radius) < reach)
      .map(({ x, y }) => Math.abs(Math.atan2(x, -y)));
  });
}

/**
 * How far the words may go before a part. One that runs through them takes none of their room, and other words that are in their way
 * only because they are longer now stay there.
 */
function turnBefore({ corners, outline, wanted = [], standing = [] }: Part, arc: PlacedArc): number {
  const met = turnsOf(outline?.() ?? closed(corners), arc);
  if (met.some((turn) => turn < arc.turn)) return Math.PI;
  const nearest = Math.min(Math.PI, ...(met.length ? met : turnsOf(closed(standing), arc)));
  const free = nearest - arc.turn - (RIM * arc.size) / arc.radius;
  const theirs = met.length ? nearest - Math.min(nearest, ...turnsOf(closed(wanted), arc)) : 0;
  return arc.turn + shareOf(Math.max(0, free), arc.wanted - arc.turn, theirs);
}

export const placeOnArc = (arc: PlacedArc): Place => ({
  parts: piecesOf(arc),
  // Others can come in their way from anywhere.
  isBeside: () => true,
  roomAmong(parts, page) {
    // Its last letter doesn't meet the first one either.
    const whole = Math.PI - (RIM * arc.size) / arc.radius;
    const turns = [{ corners: pageCorners(page) }, ...parts].map((part) => turnBefore(part, arc));
    const most = arc.radius * Math.max(arc.turn, Math.min(whole, ...turns));
    return { left: -most, right: most, top: 0, foot: ENDLESS };
  },
});
