/*
 * Measures the ripple reveal itself instead of comparing files. A white square fills a black
 * picture, so each ring shows as a change between black and white on the way from the centre to a
 * corner. `edgeWidths` reads the number and softness of these edges halfway through the motion,
 * and `lightOf` follows the brightness from start to end. Both are done for coming in and for
 * going out.
 */
import type { ClipMotion, VideoProject } from '@vantelle/design-format/video/index';
import { shape } from '@vantelle/design-format/video/video.fixture';
import type { CheckRun } from './check-run.ts';
import { edgeWidths } from './measures.ts';
import { checkedProject, LENGTH, MOTION, track } from './projects.ts';

/**
 * The edges are also drawn at this size, so one pixel of the picture is one unit of the project.
 */
const SIDE = 1080;

/** A white square on black that ripples uncover, or take away. */
function rippleProject(count: number, softness: number, side: 'in' | 'out'): VideoProject {
  const ripple: ClipMotion = {
    preset: 'revealRipple',
    duration: MOTION,
    delay: 0,
    easing: 'linear',
    count,
    softness,
  };
  const whole = { x: 0, y: 0, width: SIDE, height: SIDE, fill: '#ffffff' };
  const clip = shape('rp', [0, LENGTH], { ...whole, [side]: ripple });
  const tracks = [track('g', 'graphic', [clip])];
  const project = checkedProject({ id: 'Ripples', aspectRatio: '1:1', tracks, footage: false });
  // The usual ground, `#101014`, has a channel of 20 and would fail the test for darkness, which
  // wants less than 5.
  return { ...project, background: '#000000' };
}

/**
 * The motions last a second each in a video of three, so they are halfway at 0.5 and 2.5.
 */
const SIDES = { in: { name: 'coming in', middle: 0.5 }, out: { name: 'going out', middle: 2.5 } };

/** The darkest, the brightest and the mean. */
function lightOf(rgb: Buffer): [least: number, most: number, mean: number] {
  // The inner function passes on two values only. `reduce` also hands over the index and the
  // array, with which `Math.min` would give NaN.
  const [least, most] = [Math.min, Math.max].map((better) => rgb.reduce((one, other) => better(one, other)));
  return [least!, most!, rgb.reduce((sum, value) => sum + value, 0) / rgb.length];
}

/** The rings have as many edges as are asked for, as soft as is asked for, and in the end all is there or gone. */
export async function checkRipples(run: CheckRun): Promise<void> {
  for (const [side, { name, middle }] of Object.entries(SIDES) as ['in' | 'out', typeof SIDES.in][]) {
    const edges = async (count: number, softness: number): Promise<number[]> => {
      const [picture] = await run.shown(rippleProject(count, softness, side), [middle], SIDE);
      return edgeWidths(picture!, SIDE);
    };
    for (const count of [2, 4, 8]) {
      const widths = await edges(count, 0);
      // A ring has an inner and an outer edge, so 4 rings give 8, and 7 or 9 still pass, as one
      // may fall at the centre or the border. A width of 1 allows a single grey pixel from
      // smoothing.
      const holds = Math.abs(widths.length - 2 * count) <= 1 && Math.max(...widths) <= 1;
      run.check(`Ripple ${name}: ${count} rings with hard edges`, holds, `widths ${widths.join(' ')}`);
    }
    // The edge nearest the centre is compared. Without one the width is 0, and the check fails at
    // `soft > 10`.
    const [soft, softer] = [await edges(2, 0.3), await edges(2, 0.6)].map((widths) => widths[0] ?? 0);
    // Anything between 1.7 and 2.3 times passes: 20 and 41 pixels give 2.05.
    const isTwice = soft! > 10 && Math.abs(softer! / soft! - 2) < 0.3;
    run.check(`Ripple ${name}: twice as soft is twice as wide`, isTwice, `${soft} and ${softer} pixels`);

    // Going out is read backwards, 0.25 becoming 2.75, so the light has to grow on both sides.
    const moments = [0, 0.25, 0.5, 0.75, 1].map((moment) => (side === 'in' ? moment : 3 - moment));
    const light = (await run.shown(rippleProject(4, 0.1, side), moments, 216)).map(lightOf);
    const means = light.map(([, , mean]) => Math.round(mean));
    // The means are rounded first, so each step must gain at least one whole level.
    const grows = means.every((mean, at) => at === 0 || mean > means[at - 1]!);
    const holds = light[0]![1] < 5 && light.at(-1)![0] > 250 && grows;
    run.check(`Ripple ${name}: from nothing to all of it`, holds, `light ${means.join(' ')}`);
  }
}
