/*
 * Draws three photo places that pop in one after the other, with one line of text below. `cells`
 * works out the boxes for wide or tall videos and ends them above 0.76 of the height, where the
 * text begins.
 */
import type { Box } from '@vantelle/design-format/video/index';
import { after, comeIn, type Build } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** Three places: side by side in a wide video, else a large one over two small ones. */
function cells({ look, isWide }: Build, gap: number): Box[] {
  const { width, height } = look;
  const inner = width - 2 * gap;
  if (isWide) {
    // Two gaps lie between three cells. A width of 1000 with a gap of 40 leaves 920, so each cell
    // is 280 wide and they start at 40, 360 and 680.
    const cell = (inner - 2 * gap) / 3;
    const lefts = [0, 1, 2].map((nth) => gap + (cell + gap) * nth);
    return lefts.map((x) => ({ x, y: gap, width: cell, height: 0.66 * height }));
  }
  const half = (inner - gap) / 2;
  // One gap below the large photo, which itself starts one gap down; the small ones end at 0.73 of
  // the height.
  const low = 0.42 * height + 2 * gap;
  const small = { y: low, width: half, height: 0.73 * height - low };
  return [
    { x: gap, y: gap, width: inner, height: 0.42 * height },
    { x: gap, ...small },
    { x: 2 * gap + half, ...small },
  ];
}

/** Three photos that pop up, and a line under them. */
export const collage: SceneMaker = {
  seconds: 5.5,
  lines: 1,
  draw(build, scene) {
    const { width, height, motion } = build.look;
    const gap = build.share(0.05);
    const pop = comeIn({ preset: 'pop', easing: 'back', seconds: 0.4 });
    for (const [nth, cell] of cells(build, gap).entries())
      build.slot(`Collage photo ${nth + 1}`, after(scene, 48 * nth), cell, { in: pop });
    const below = { x: 2 * gap, y: 0.76 * height, width: width - 4 * gap, height: 0.18 * height };
    const style = { max: 100, align: 'center', in: comeIn(motion.body) } as const;
    build.text(scene.says[0]!, after(scene, 120), below, style);
  },
};
