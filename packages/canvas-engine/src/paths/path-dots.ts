import { hook, Path } from '../scene.ts';

/** So short a line has round ends, and nothing between them that could be seen. */
const DOT = 0.01;

/** The places where a path only touches the page. */
const dotsOf = (path: Path['path']): [x: number, y: number][] =>
  path.flatMap((command, at) => {
    const before = path[at - 1];
    const after = path[at + 1];
    const isAlone = before?.[0] === 'M' && command[0] === 'L' && (!after || after[0] === 'M');
    return isAlone && before[1] === command[1] && before[2] === command[2] ? [[command[1], command[2]]] : [];
  });

/** Draws lines that lead nowhere as dots, as SVG does: a canvas leaves them out, whatever their ends. */
export function drawDots(): void {
  hook(Path.prototype, '_renderPathCommands', function (this: Path, own, context: CanvasRenderingContext2D) {
    own.call(this, context);
    if (this.strokeLineCap === 'butt') return;
    for (const [x, y] of dotsOf(this.path)) {
      context.moveTo(x - this.pathOffset.x, y - this.pathOffset.y);
      context.lineTo(x - this.pathOffset.x + DOT, y - this.pathOffset.y);
    }
  });
}
