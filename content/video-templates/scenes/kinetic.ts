import { after, comeIn, type Span } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** Beats are whole tenths of a second. */
const BEAT = 12;
/** The words have this share of the scene; then all of them stand together. */
const SINGLY = 0.55;

/** The times of so many words, one after the other. */
function beats({ start, duration }: Span, count: number): Span[] {
  const long = Math.floor((SINGLY * duration) / count / BEAT) * BEAT;
  return Array.from({ length: count }, (_, nth) => ({ start: start + long * nth, duration: long }));
}

/** One huge word after the other, then all of them. */
export const kinetic: SceneMaker = {
  seconds: 4,
  lines: 1,
  draw(build, scene) {
    const { palette, motion } = build.look;
    const [words] = scene.says as [string];
    const each = words.split(/\s+/);
    const spans = beats(scene, each.length);
    for (const [nth, span] of spans.entries())
      build.text(each[nth]!, span, build.part([0.06, 0.3, 0.88, 0.4]), {
        max: 340,
        align: 'center',
        color: nth % 2 ? build.strong : palette.ink,
        in: { preset: 'kinetic', easing: 'easeOut', duration: Math.min(36, span.duration), delay: 0 },
      });
    const rest = after(scene, spans.length * spans[0]!.duration);
    build.text(words, rest, build.part([0.08, 0.2, 0.84, 0.6]), {
      max: 240,
      lineHeight: 1.06,
      align: 'center',
      in: comeIn(motion.title, 0.6),
    });
  },
};
