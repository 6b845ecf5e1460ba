/*
 * Shows one step: a photo, a disc with the step's number on the photo's edge, and the instruction.
 * `places` computes all three boxes together, because the disc hangs on the photo's edge and the
 * words have to start clear of the disc.
 */
import type { Box } from '@vantelle/design-format/video/index';
import { after, comeIn, type Build } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** The places of the photo and of the words, with room for the number's disc on the photo's edge. */
function places({ look, isWide }: Build, margin: number, disc: number): [photo: Box, disc: Box, words: Box] {
  const { width, height } = look;
  if (isWide) {
    const photo = { x: margin, y: margin, width: 0.46 * width, height: height - 2 * margin };
    const left = photo.x + photo.width;
    // The width is filled in on the next line, as it depends on this x. With a width of 1000, a
    // margin of 80 and a disc of 240, the photo ends at 540, the disc at 660, and the words run
    // from 700 to 920.
    const words = { x: left + disc / 2 + margin / 2, y: 0.2 * height, width: 0, height: 0.6 * height };
    words.width = width - margin - words.x;
    return [photo, { x: left - disc / 2, y: (height - disc) / 2, width: disc, height: disc }, words];
  }
  const photo = { x: margin, y: margin, width: width - 2 * margin, height: 0.52 * height };
  const edge = photo.y + photo.height;
  // Half the disc hangs below the photo, so the words start under that half; they end at 0.94 of
  // the height.
  const top = edge + disc / 2 + 0.02 * height;
  const words = { x: margin, y: top, width: photo.width, height: height - top - 0.06 * height };
  return [photo, { x: 1.6 * margin, y: edge - disc / 2, width: disc, height: disc }, words];
}

/** A step of a recipe or a plan: its photo, its number and what to do. */
export const steps: SceneMaker = {
  seconds: 4.5,
  lines: 1,
  draw(build, scene) {
    const { motion, body } = build.look;
    // `nth` counts the earlier scenes of this kind, so the first step is 1 whatever other scenes
    // come before it.
    const number = scene.nth + 1;
    const [photo, disc, words] = places(build, build.share(0.08), build.share(0.24));
    build.slot(`Step ${number} photo or clip`, scene, photo, {
      in: comeIn({ preset: 'slide', direction: 'right', easing: 'easeOut', seconds: 0.5 }),
    });
    build.shape('ellipse', scene, disc, { in: comeIn({ preset: 'pop', easing: 'back', seconds: 0.4 }) });
    const appear = comeIn({ preset: 'zoom', easing: 'easeOut', seconds: 0.4 });
    build.text(String(number), scene, disc, { max: 150, color: build.onAccent, align: 'center', in: appear });
    const style = { font: body, max: 96, lineHeight: 1.2, align: 'left' } as const;
    build.text(scene.says[0]!, after(scene, 36), words, { ...style, in: comeIn(motion.body) });
  },
};
