import { pt, radians, times, type Point } from '@vantelle/design-format/shapes/numbers';

type Test = (x: number, y: number) => boolean;

/** What a line leaves free at the outline, and the shortest line that is drawn. */
const MARGIN = 0.6;
const SHORTEST = 0.8;

/** Parallel lines inside a polygon, drawn only where `keep` wants them. */
export function hatch(
  points: readonly Point[],
  degrees: number,
  gap: number,
  keep: Test = () => true,
): string {
  const angle = radians(degrees);
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  /** The polygon seen from the lines: how far along a line, and how far across all lines. */
  const seen = points.map(([x, y]): Point => [x * cos + y * sin, -x * sin + y * cos]);
  const back = (along: number, across: number): Point => [
    along * cos - across * sin,
    along * sin + across * cos,
  ];
  const depths = seen.map(([, across]) => across);
  const end = Math.max(...depths);
  let lines = '';
  for (let across = Math.min(...depths) + gap / 2; across < end; across += gap)
    for (const [from, to] of spans(seen, across))
      lines += runs(from + MARGIN, to - MARGIN, (along) => keep(...back(along, across)))
        .map(([start, stop]) => `M${pt(back(start, across))} L${pt(back(stop, across))}`)
        .join('');
  return lines;
}

/** Where a line at that depth runs inside the polygon. */
function spans(seen: readonly Point[], depth: number): Point[] {
  const crossings = seen.flatMap(([a, from], i) => {
    const [b, to] = seen[(i + 1) % seen.length]!;
    const before = from - depth;
    const after = to - depth;
    return before < 0 === after < 0 ? [] : [a + (b - a) * (before / (before - after))];
  });
  crossings.sort((a, b) => a - b);
  return times(Math.floor(crossings.length / 2), (i) => [crossings[2 * i]!, crossings[2 * i + 1]!]);
}

/** The stretches of a line that are kept, tried at about every unit. */
function runs(from: number, to: number, keep: (along: number) => boolean): Point[] {
  if (to - from < SHORTEST) return [];
  const steps = Math.max(1, Math.ceil(to - from));
  const found: [number, number][] = [];
  let open = false;
  for (const along of times(steps + 1, (i) => from + ((to - from) * i) / steps)) {
    const kept = keep(along);
    if (kept && open) found.at(-1)![1] = along;
    else if (kept) found.push([along, along]);
    open = kept;
  }
  return found.filter(([start, stop]) => stop - start > SHORTEST);
}
