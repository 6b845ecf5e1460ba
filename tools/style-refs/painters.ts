/*
 * Paints five reference pictures from nothing but numbers, each by a function that `PAINTERS`
 * offers under its style's name. A painter makes its own `Pic` and its own generator with a fixed
 * seed, then lays marks over one another, so a picture comes out the same each time. Every call of
 * `r` moves that generator on: one call more, less or in another place changes all that is painted
 * after it. Grain and flow come from `fbm` instead, which depends on the place and a seed alone.
 */
import { fbm, rng } from './chance.ts';
import { hex, Pic, S, type Colour, type Point } from './pic.ts';

const INK = hex('#1d1d1f');

const colours = (text: string): readonly Colour[] => text.split(' ').map((colour) => hex(`#${colour}`));
const oneOf = <T>(list: readonly T[], index: number): T => list[index % list.length]!;

const moved = ([x, y]: Point, angle: number, by: number): Point => [
  x + Math.cos(angle) * by,
  y + Math.sin(angle) * by,
];
/** To the side of a direction. */
const beside = (angle: number): number => angle + 1.57;

/** A line as a hand draws it, with a bend and a little unrest. */
function curve(
  r: () => number,
  start: Point,
  angle: number,
  length: number,
  bend: number,
  steps = 24,
): Point[] {
  // The answer holds one point more than there are steps, as the start is among them. `bend` is
  // the turn over the whole line in radians; the unrest adds up to 0.04 either way at each step
  // and accumulates.
  const points = [start];
  let [at, heading] = [start, angle];
  for (let i = 0; i < steps; i++) {
    at = moved(at, heading, length / steps);
    heading += bend / steps + (r() - 0.5) * 0.08;
    points.push(at);
  }
  return points;
}

/** Calls with every pixel of the square around a point that lies in the picture. */
function around([centreX, centreY]: Point, reach: number, visit: (x: number, y: number) => void): void {
  // The square is cut off at the picture's borders: a centre at 10 with a reach of 25 starts at 0,
  // not at -15. Its corners are visited too, so callers test the shape themselves.
  const first = (centre: number): number => Math.max(0, Math.trunc(centre - reach));
  for (let y = first(centreY); y < Math.min(S, centreY + reach); y++)
    for (let x = first(centreX); x < Math.min(S, centreX + reach); x++) visit(x, y);
}

/** Washes whose pigment gathers where they dry, at their edges. */
function watercolour(): Pic {
  const r = rng(11);
  const pic = new Pic([246, 242, 232]);
  pic.paper([246, 242, 232], 14);
  const palette = colours('3d7cc9 e0607e f2b84b 5aa36b 8a5cc2 2fa7b5 e8894a');
  for (let k = 0; k < 26; k++) {
    const centre: Point = [r() * S, r() * S];
    const radius = 40 + r() * 110;
    // The noise below can take up to 0.45 off the distance, so a wash may spill over its radius
    // and the square has to be wider than that.
    around(centre, 1.4 * radius, (x, y) => {
      const distance = Math.hypot(x - centre[0], y - centre[1]) / radius;
      const edge = distance + (fbm(x / 40, y / 40, 7 * k) - 0.5) * 0.9;
      if (edge > 1) return;
      const grain = (fbm(x / 2.2, y / 2.2, 7 * k + 3, 2) - 0.5) * 0.25;
      // The sixth power leaves the middle even and darkens only the rim: before the grain, an edge
      // of 0.5 gives about 0.29 and an edge of 1 gives 0.83. Being even, it also copes with an
      // edge below zero.
      pic.dab(x, y, oneOf(palette, k), Math.max(0, 0.28 + 0.55 * edge ** 6 + grain), true);
    });
  }
  return pic;
}

/** Scribbles of wax that skip the tooth of the paper. */
function crayon(): Pic {
  const r = rng(23);
  const pic = new Pic([250, 248, 240]);
  pic.paper([250, 248, 240], 10);
  const palette = colours('e23b2e f5a623 f7d51d 3fae49 1f7ae0 7b3fbf ee5fa7 7a4a2b');
  for (let k = 0; k < 70; k++) {
    const start: Point = [r() * S, r() * S];
    const angle = r() * 2 * Math.PI;
    const length = 60 + r() * 180;
    // Seven lines lie side by side, 5 apart, each with its own slight turn and bend.
    for (let j = 0; j < 7; j++) {
      const from = moved(start, beside(angle), 5 * j);
      const line = curve(r, from, angle + (r() - 0.5) * 0.2, length, (r() - 0.5) * 0.8);
      pic.stroke(line, {
        width: 7 + r() * 4,
        colour: () => oneOf(palette, k),
        // The seed is the same for all strokes, so the gaps stay in the same places of the paper
        // however many lines cross them.
        opacity: (x, y) => (fbm(x / 1.6, y / 1.6, 5, 2) > 0.42 ? 0.9 : 0.15),
      });
    }
  }
  return pic;
}

/** Round patches of parallel lines, one over the other. */
function pencil(): Pic {
  const r = rng(37);
  const pic = new Pic([251, 250, 246]);
  pic.paper([251, 250, 246], 6);
  const palette = colours('d9443a f0a03c e6cf3a 4caf50 2f80d1 6a4bc4 d65aa0 3b3b3b');
  for (let k = 0; k < 40; k++) {
    const centre: Point = [r() * S, r() * S];
    const radius = 30 + r() * 90;
    const angle = r() * Math.PI;
    const lines = 18 + Math.floor(radius / 3);
    for (let j = 0; j < lines; j++) {
      // Runs from one side of the patch almost to the other: with a radius of 60 there are 38
      // lines, from -60 to about 56.8.
      const offset = (j / lines - 0.5) * 2 * radius;
      // Half the chord of the circle at this offset: radius 60 and offset 36 give 48. The random
      // share then shortens it to no less than 70 %, which makes the rim ragged.
      const half = Math.sqrt(Math.max(0, radius ** 2 - offset ** 2)) * (0.7 + r() * 0.3);
      const middle = moved(centre, beside(angle), offset);
      pic.stroke([moved(middle, angle, -half), moved(middle, angle, half)], {
        width: 1.6,
        colour: () => oneOf(palette, k),
        opacity: (x, y) => 0.35 + 0.45 * fbm(x / 1.3, y / 1.3, 8, 2),
        isGlaze: true,
      });
    }
  }
  return pic;
}

/** Loaded brush strokes that follow one flow; the bristles leave grooves, and the edge towards the light is brighter. */
function painting(): Pic {
  const r = rng(53);
  const palette = colours('1d3c78 3a78c2 8cc3e6 f3dc7a eb9a3e c9452f 7d2f52 2f6a3a 8fbf55 f6f1e4');
  const field = (x: number, y: number): Colour => {
    const place = fbm(x / 160, y / 160, 2, 3) * 1.3 - 0.1 + (0.35 * y) / S;
    // Stopping at 0.999 keeps the whole part at 8 or less, so a next colour exists. A place of 0.5
    // gives 4.5, halfway between colours 4 and 5.
    const at = Math.min(0.999, Math.max(0, place)) * 9;
    const from = palette[Math.floor(at)]!;
    const to = palette[Math.min(9, Math.floor(at) + 1)]!;
    return from.map((value, i) => value + (to[i]! - value) * (at % 1)) as [number, number, number];
  };
  const pic = new Pic([0, 0, 0]);
  // The ground comes first, so that gaps between the strokes show the field's colours and not
  // black.
  pic.fill(field);
  for (let k = 0; k < 1400; k++) {
    const start: Point = [r() * S, r() * S];
    const [x, y] = start;
    const base = field(x, y).map((value) => value * (0.85 + r() * 0.3) + (r() - 0.5) * 30);
    // The noise changes slowly over the picture, so neighbouring strokes run in similar
    // directions.
    const flow = (fbm(x / 140, y / 140, 4, 3) - 0.5) * 2.4 * Math.PI;
    const length = 26 + r() * 48;
    const width = 9 + r() * 9;
    const phase = r() * 100;
    pic.stroke(curve(r, start, flow, length, (r() - 0.5) * 0.9, 12), {
      width,
      colour: (along, across) => {
        const groove = 0.5 * Math.sin(11 * across + phase + 2 * along) + 0.5;
        // Negative `across` is the side towards the light. At -0.5 on the crest of a groove the
        // factor is 1 + 0.11 + 0.08 = 1.19.
        const light = 1 + 0.22 * Math.max(0, -across) - 0.18 * Math.max(0, across) + 0.16 * (groove - 0.5);
        return base.map((value) => value * light) as [number, number, number];
      },
      // Full strength for the first 85 % of the stroke, then a steady fade to nothing: 0.38 at
      // 0.94.
      opacity: (_x, _y, along) => 0.95 * Math.min(1, (1 - along) / 0.15),
    });
  }
  return pic;
}

/** How far a flower, a star and a blob reach in each direction. */
const SHAPES: readonly ((angle: number, i: number, k: number) => number)[] = [
  (angle) => 0.75 + 0.25 * Math.sin(5 * angle),
  (_angle, i) => (i % 2 ? 0.5 : 1),
  (angle, _i, k) => 0.8 + 0.2 * Math.sin(3 * angle + k),
];

const isInside = (outline: readonly Point[], x: number, y: number): boolean =>
  outline.reduce((inside, [toX, toY], i) => {
    // For the first point this is the last one, which closes the outline.
    const [fromX, fromY] = outline.at(i - 1)!;
    // Counts the edges to the right of the point; an odd number means inside. A level edge fails
    // the first test, so the division never meets a zero.
    const crosses = fromY > y !== toY > y && x < fromX + ((toX - fromX) * (y - fromY)) / (toY - fromY);
    return crosses ? !inside : inside;
  }, false);

/** Marker shapes with a bold outline, and swirls between them. */
function doodle(): Pic {
  const r = rng(71);
  const pic = new Pic([255, 255, 252]);
  const palette = colours('ff5a5f ffb400 00a699 7b61ff 2ec4f1 ff7ac6 8bd450');
  const line = (points: readonly Point[], width: number, colour: Colour): void =>
    pic.stroke(points, { width, colour: () => colour, opacity: () => 1 });

  for (let k = 0; k < 34; k++) {
    const centre: Point = [r() * S, r() * S];
    const radius = 18 + r() * 46;
    // Point 60 lies at the angle of point 0 and closes the line. It has to be even like 0, or the
    // star would end on an inner corner.
    const outline = Array.from({ length: 61 }, (_, i): Point => {
      const angle = (2 * Math.PI * i) / 60;
      return moved(centre, angle, radius * oneOf(SHAPES, k)(angle, i, k));
    });
    // No shape reaches beyond 1 times the radius, so this square holds all of it. The outline is
    // drawn afterwards, over the filling.
    around(centre, radius, (x, y) => {
      if (isInside(outline, x, y))
        pic.dab(x, y, oneOf(palette, k), 0.75 + 0.2 * Math.sin((x + y) / 3.5), true);
    });
    const drawn = outline.map(([x, y]): Point => [x + (r() - 0.5) * 2, y + (r() - 0.5) * 2]);
    line(drawn, 3.2, INK);
  }
  for (let k = 0; k < 16; k++) {
    const points: Point[] = [];
    let at: Point = [r() * S, r() * S];
    let angle = r() * 6.28;
    // Steps of 4 with a turn of about 0.35 each wind the line round a little more than twice.
    for (let i = 0; i < 40; i++) {
      points.push(at);
      at = moved(at, angle, 4);
      angle += 0.35 + 0.1 * Math.sin(i);
    }
    line(points, 3, k % 2 ? INK : oneOf(palette, k));
  }
  return pic;
}

/** The reference pictures by the names of their styles. */
export const PAINTERS: Readonly<Record<string, () => Pic>> = {
  watercolour,
  crayon,
  pencil,
  painting,
  doodle,
};
