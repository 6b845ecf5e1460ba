/*
 * Puts a photo and a line of text in two parts of the frame, swapping them from one split scene to
 * the next.
 */
import type { Box } from '@vantelle/design-format/video/index';
import { after, comeIn, type Build } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** The places of the photo and of the words: every second scene the other way round. */
function halves({ look, isWide }: Build, margin: number, isFlipped: boolean): [photo: Box, words: Box] {
  const { width, height } = look;
  if (isWide) {
    // With a width of 1000 and a margin of 80, the words run from 580 to 920, or from 80 to 420
    // when flipped.
    const [photo, words] = isFlipped ? [width / 2, margin] : [0, width / 2 + margin];
    return [
      { x: photo, y: 0, width: width / 2, height },
      { x: words, y: 0.2 * height, width: width / 2 - 2 * margin, height: 0.6 * height },
    ];
  }
  // Upright, the photo ends at 0.58 and the words start at 0.63; flipped, the words end at 0.36
  // and the photo starts at 0.42.
  const [photo, words] = isFlipped ? [0.42, 0.06] : [0, 0.63];
  return [
    { x: 0, y: photo * height, width, height: 0.58 * height },
    { x: margin, y: words * height, width: width - 2 * margin, height: 0.3 * height },
  ];
}

/** A photo beside its words. */
export const split: SceneMaker = {
  seconds: 4,
  lines: 1,
  draw(build, scene) {
    const isFlipped = scene.nth % 2 === 1;
    const [photo, words] = halves(build, build.share(0.08), isFlipped);
    const direction = isFlipped ? 'right' : 'left';
    build.scenePhoto(scene, photo, comeIn({ preset: 'slide', direction, easing: 'easeOut', seconds: 0.5 }));
    build.text(scene.says[0]!, after(scene, 36), words, { max: 120, in: comeIn(build.look.motion.body) });
  },
};
