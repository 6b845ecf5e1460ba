import { rounded, type PathCommand } from '@vantelle/design-format/ink/path-text';
import type { Matrix } from './symmetry.ts';

/** A path once for each way in which a copy lies. */
export const mirroredPath = (path: PathCommand[], copies: readonly Matrix[]): PathCommand[] =>
  copies.length > 1
    ? copies.flatMap((copy) =>
        (isMirrored(copy) ? backwards(path) : path).map((command) => moved(command, copy)),
      )
    : path;

const isMirrored = ([a, b, c, d]: Matrix): boolean => a * d - b * c < 0;

/** Filled outlines that run against each other would leave a hole where they overlap. */
function backwards(path: PathCommand[]): PathCommand[] {
  if (path.at(-1)?.[0] !== 'Z' || path.some(([name]) => name === 'C' || name === 'Q')) return path;
  const corners = path.slice(0, -1).toReversed();
  return [
    ...corners.map(([, x, y], index): PathCommand => [index ? 'L' : 'M', x as number, y as number]),
    ['Z'],
  ];
}

function moved(command: PathCommand, [a, b, c, d, e, f]: Matrix): PathCommand {
  const [name, ...numbers] = command;
  const places = numbers.map((_, index) => {
    const [x, y] = [numbers[index - (index % 2)]!, numbers[index - (index % 2) + 1]!];
    return rounded(index % 2 ? b * x + d * y + f : a * x + c * y + e);
  });
  return [name, ...places] as PathCommand;
}
