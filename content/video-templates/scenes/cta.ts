import { after, comeIn, type Build, type Shares, type Span } from '../build.ts';
import { readableOn } from '../colours.ts';
import { ARRANGEMENTS } from '../layouts.table.ts';
import type { Scene, SceneMaker } from './scene.ts';

/** An address that nobody can own; people put theirs in its place. */
const ADDRESS = 'www.example.com';

interface Paint {
  words: string;
  button: string;
  address: string;
}

/** Every second template ends on its accent, the others on what moves behind them. */
const isOnAccent = ({ look }: Build): boolean => look.seed % 2 === 0;

function paintOf(build: Build): Paint {
  const { palette } = build.look;
  const { onAccent } = build;
  if (!isOnAccent(build)) return { words: palette.ink, button: palette.accent, address: onAccent };
  const address = readableOn([onAccent], palette.accent, palette.ink, palette.bg);
  return { words: onAccent, button: onAccent, address };
}

function fillWithAccent(build: Build, scene: Span, part: Shares = [0, 0, 1, 1]): void {
  const rise = comeIn({ preset: 'slide', direction: 'up', easing: 'easeOut', seconds: 0.5 });
  build.shape('rect', scene, build.part(part), { in: rise });
}

/** What a photo that runs along an edge of the frame leaves of it. */
function besides([x, y, width, height]: Shares): Shares {
  return width < 1 ? [x ? 0 : width, 0, 1 - width, 1] : [0, y ? 0 : height, 1, 1 - height];
}

/** A last picture with the call beside it, and what belongs to it. The words stand where the opening ones didn't. */
function drawEnd(build: Build, scene: Scene, end: string): void {
  const { motion, body, layout } = build.look;
  const { words, photo } =
    ARRANGEMENTS[layout === 'upper' ? 'lower' : 'upper'][build.isWide ? 'wide' : 'tall'];
  const { x, y, width, height } = build.part(words);
  const { words: color } = paintOf(build);
  const align = 'center';
  const call = { max: 170, lineHeight: 1.06, color, align } as const;
  const note = { font: body, max: 76, lineHeight: 1.2, color, align } as const;
  const room = build.hug(scene.cta, { x, y, width, height: 0.62 * height }, call, 1);
  const below = { x, width, y: room.y + room.height + build.share(0.04), height: 0.3 * height };
  build.slot('Closing photo or clip', scene, build.part(photo), {
    in: comeIn({ preset: 'fade', easing: 'easeOut', seconds: 0.4 }),
  });
  if (isOnAccent(build)) fillWithAccent(build, scene, besides(photo));
  build.text(scene.cta, after(scene, 24), room, { ...call, in: comeIn(motion.title, 0.8) });
  build.text(end, after(scene, 72), build.hug(end, below, note, 0), { ...note, in: comeIn(motion.body) });
}

/** What to do now, and where. */
export const cta: SceneMaker = {
  seconds: 4.5,
  lines: 0,
  draw(build, scene) {
    if (scene.end) return drawEnd(build, scene, scene.end);
    const { width, height, motion, body } = build.look;
    const style = { max: 190, lineHeight: 1.08, align: 'center' } as const;
    const words = build.hug(scene.cta, build.part([0.09, 0.18, 0.82, 0.35]), style, 1);
    const wide = build.share(0.72);
    const high = build.share(0.13);
    const button = { x: (width - wide) / 2, y: 0.61 * height, width: wide, height: high };
    const pop = comeIn({ preset: 'pop', easing: 'back', seconds: 0.4 });
    const colours = paintOf(build);
    build.shape('rect', after(scene, 72), button, { fill: colours.button, radius: high / 2, in: pop });
    // What is added first lies in front.
    if (isOnAccent(build)) fillWithAccent(build, scene);
    build.text(scene.cta, after(scene, 24), words, {
      ...style,
      color: colours.words,
      in: comeIn(motion.title, 0.8),
    });
    const inside = { ...button, x: button.x + high / 2, width: wide - high };
    const small = { font: body, max: 60, color: colours.address, align: 'center' } as const;
    build.text(ADDRESS, after(scene, 96), inside, small);
  },
};
