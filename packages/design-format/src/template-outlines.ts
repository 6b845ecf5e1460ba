/** A path as the scene library takes it: each command with its numbers. */
export type PathCommand = [command: string, ...numbers: number[]];

/** A closed star that fills its box, its first point at the top. `inner` is the depth of its corners, 0 to 1. */
export function star(width: number, height: number, points = 5, inner = 0.4): PathCommand[] {
  const corners = Array.from({ length: 2 * points }, (_, index): PathCommand => {
    const angle = (index / points - 0.5) * Math.PI;
    const reach = index % 2 ? inner : 1;
    const [x, y] = [1 + reach * Math.cos(angle), 1 + reach * Math.sin(angle)];
    return [index ? 'L' : 'M', (x * width) / 2, (y * height) / 2];
  });
  return [...corners, ['z']];
}

/** A closed shield that fills its box: straight at the top, pointed at the bottom. */
export function shield(width: number, height: number): PathCommand[] {
  const curve = (...shares: number[]): PathCommand => [
    'C',
    ...shares.map((share, index) => share * (index % 2 ? height : width)),
  ];
  return [
    ['M', 0, 0],
    ['L', width, 0],
    ['L', width, height * 0.5],
    curve(1, 0.78, 0.72, 0.92, 0.5, 1),
    curve(0.28, 0.92, 0, 0.78, 0, 0.5),
    ['z'],
  ];
}
