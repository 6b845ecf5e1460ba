/*
 * Shows a photo over the whole frame and a caption on a coloured band, which appears just before
 * its words.
 */
import { after, comeIn } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** A photo that fills the frame, with a caption on it. */
export const line: SceneMaker = {
  seconds: 4,
  lines: 1,
  draw(build, scene) {
    const { width, height, palette, motion, body } = build.look;
    const [words] = scene.says as [string];
    const margin = build.share(0.1);
    const pad = build.share(0.045);
    const style = { font: body, max: 84, lineHeight: 1.2 };
    const room = {
      x: margin,
      y: 0.66 * height,
      width: width - 2 * margin,
      height: 0.22 * height,
    };
    const caption = build.hug(words, room, style, 1);
    // The height follows the fitted caption, but the width follows the room, so short captions get
    // an equally wide band. With a width of 1000, a margin of 100 and a pad of 45, it runs from 55
    // to 945.
    const band = {
      x: margin - pad,
      y: caption.y - pad,
      width: room.width + 2 * pad,
      height: caption.height + 2 * pad,
    };
    const appear = comeIn({ preset: 'zoom', easing: 'easeOut', seconds: 0.6 });
    build.scenePhoto(scene, { x: 0, y: 0, width, height }, appear);
    build.shape('rect', scene, band, { fill: palette.bg, radius: 28, in: comeIn(motion.body) });
    build.text(words, after(scene, 24), caption, { ...style, in: comeIn(motion.body) });
  },
};
