import type { AnimationKind, Pivot, Pose, Rest } from '../records.ts';

/** An entrance that runs from one pose to the object at rest. */
const entrance = (
  id: string,
  name: string,
  from: (rest: Rest) => Partial<Pose>,
  { ease = 'power1.out', pivot, plays }: { ease?: string; pivot?: Pivot; plays?: number } = {},
): AnimationKind => ({
  id,
  name,
  family: 'entrance',
  ease,
  pivot,
  tweens: (rest, span, chosen) => [{ from: from(rest), to: {}, duration: span, ease: chosen, plays }],
});

const half = (): Partial<Pose> => ({ scaleX: 0.5, scaleY: 0.5 });

/** The scale at which the object covers the whole page; one without a size has none, and gets twenty times its own. */
function covering({ page, width, height, scaleX, scaleY }: Rest): Partial<Pose> {
  const ownWidth = width / scaleX;
  const ownHeight = height / scaleY;
  const scale = Math.max(page.width / ownWidth, page.height / ownHeight);
  return Number.isFinite(scale)
    ? { scaleX: scale / scaleX, scaleY: scale / scaleY }
    : { scaleX: 20, scaleY: 20 };
}

/** Moves in three hard steps, like paper cut-outs before a camera. */
const scrapbook: AnimationKind = {
  id: 'scrapbook',
  name: 'Scrapbook',
  family: 'entrance',
  ease: 'steps',
  tweens({ box, page }, span, ease) {
    const right = box.left + (box.width - page.width) / 2;
    const down = box.top + (box.height - page.height) / 2;
    const duration = span / 3;
    if (Math.max(Math.abs(right), Math.abs(down)) > 5) {
      // From beyond the corner that is nearest.
      const x = right <= 0 ? -box.width - box.left : page.width - box.left;
      const y = down <= 0 ? -box.height - box.top : page.height - box.top;
      return [{ from: { x, y, angle: 30 }, to: {}, duration, ease }];
    }
    const askew = { x: 0.1 * box.width, y: 0.1 * box.height, angle: -10 };
    const before = { x: -askew.x, y: -askew.y, angle: 10 };
    const hard = ease.includes('steps') ? 'steps(1)' : ease;
    return [
      { from: before, to: askew, duration, ease: hard },
      { from: askew, to: {}, start: span / 2, duration: span / 2, ease: hard },
    ];
  },
};

/** A line draws itself from its start to its end; what has no line that could do so fades in. */
const drawOn: AnimationKind = {
  id: 'draw-on',
  name: 'Draw on',
  family: 'entrance',
  ease: 'none',
  tweens: ({ canDraw }, span, ease) => [
    { from: canDraw ? { drawn: 0 } : { opacity: 0 }, to: {}, duration: Math.max(0.1, span), ease },
  ],
};

/** How elements come onto their page, as wholes. */
export const ENTRANCES: readonly AnimationKind[] = [
  entrance('rise', 'Rise', ({ height, opacity }) => ({
    y: height,
    opacity: Math.max(0, 1 - 0.5 / (opacity || 1)),
  })),
  entrance('fade', 'Fade', () => ({ opacity: 0 })),
  entrance('pan', 'Pan', ({ box }) => ({ x: -0.3 * box.width })),
  entrance('tumble', 'Tumble', ({ box }) => ({ x: -1.5 * box.width - box.left, angle: -360 }), {
    pivot: 'centre',
  }),
  entrance('breathe', 'Breathe', half, { pivot: 'centre' }),
  entrance('drift', 'Drift', ({ box }) => ({ x: -box.width / 2 }), { ease: 'back.out' }),
  entrance('stomp', 'Stomp', covering, { pivot: 'centre' }),
  entrance('baseline', 'Baseline', () => ({ scaleY: 0 }), { pivot: 'foot' }),
  entrance('pop', 'Pop', half, { pivot: 'centre', ease: 'bounce.out' }),
  entrance('neon', 'Neon', () => ({ opacity: 0 }), { plays: 6 }),
  entrance('tectonic', 'Tectonic', ({ box }) => ({ x: box.width / 2 }), { ease: 'back.out' }),
  scrapbook,
  drawOn,
];
