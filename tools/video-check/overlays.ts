/*
 * Each set of overlays is tested in two ways. First its overlays follow one another in a single
 * video over the stripes, and the file is compared with the stage. Then each is drawn alone on a
 * plain ground, beside the same project drawn again, the bare ground, and the overlay with a
 * normal blend; comparing these four tells whether it shows, repeats, loops and mixes.
 * `overlayProject` builds the videos for both.
 */
import {
  ASPECT_RATIOS,
  OVERLAYS,
  seconds,
  type AspectRatio,
  type OverlayClip,
  type OverlayKind,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { likeness } from '../../app/bench/likeness.ts';
import type { CheckRun } from './check-run.ts';
import { checkedProject, track } from './projects.ts';

/**
 * A row without `blend` is taken as `normal`. It has to name the blend that `OVERLAYS` lists for
 * its kind, or its check fails.
 */
type OverlayRow = readonly [overlay: OverlayKind, settings?: Partial<OverlayClip>];

export interface OverlaySet {
  name: string;
  aspectRatio: AspectRatio;
  /** Of the first; the others count on. */
  seed: number;
  rows: readonly OverlayRow[];
}

/**
 * `as const` keeps the type at the word itself; as a mere string it would not fit where a blend is
 * wanted.
 */
const SCREEN = { blend: 'screen' } as const;

export const OVERLAYS_ONE: OverlaySet = {
  name: 'Overlays',
  aspectRatio: '16:9',
  seed: 1000,
  rows: [
    ['sparkles', SCREEN],
    ['bokeh', SCREEN],
    ['dust', SCREEN],
    ['snow'],
    ['rain'],
    ['confetti'],
    ['hearts', { shape: 'hearts' }],
    ['hearts', { shape: 'bubbles' }],
    ['film', { blend: 'overlay' }],
  ],
};

export const OVERLAYS_TWO: OverlaySet = {
  name: 'Further overlays',
  aspectRatio: '9:16',
  seed: 2100,
  rows: [
    ['fireflies', SCREEN],
    ['petals', { shape: 'cherry' }],
    ['petals', { shape: 'autumn' }],
    ['petals', { shape: 'rose' }],
    ['shooting', { ...SCREEN, frequency: 1 }],
    ['embers', SCREEN],
    ['rays', SCREEN],
    ['letterbox'],
  ],
};

interface OverlayOptions {
  only?: readonly number[];
  /** Ticks that each lasts. */
  duration: number;
  /** Lets each begin when the one before ends. */
  inTurn?: boolean;
  /** Wins over all that the rows say. */
  over?: Partial<OverlayClip>;
}

function overlayProject(set: OverlaySet, options: OverlayOptions): VideoProject {
  const { only, duration, inTurn = false, over } = options;
  // These are places in `rows`, not in the result, so an overlay drawn alone keeps the id and seed
  // that it has among the others.
  const chosen = only ?? [...set.rows.keys()];
  const whole = { x: 0, y: 0, ...ASPECT_RATIOS[set.aspectRatio], rotation: 0, opacity: 1 };
  const tracks = chosen.map((row, at) => {
    const [overlay, settings] = set.rows[row]!;
    // In turn with 48 ticks each, the third starts at 96 and ends at 144, where the fourth begins.
    const times = { start: inTurn ? at * duration : 0, duration };
    // The order decides: settings of the row replace the common look, and `over` replaces both.
    const look = { ...whole, overlay, seed: set.seed + row, ...settings, ...over };
    return track(`o${row}`, 'overlay', [{ kind: 'overlay', id: `ov${row}`, ...times, ...look }]);
  });
  const length = inTurn ? chosen.length * duration : duration;
  return checkedProject({ id: set.name, aspectRatio: set.aspectRatio, tracks, duration: length });
}

/**
 * Frames that each overlay gets in the common video. A frame is four ticks, hence `4 * TURN`
 * below.
 */
const TURN = 12;

/** Each overlay is there from its first frame on, mixes as it should and begins again after its loop; files show the same. */
export async function checkOverlays(run: CheckRun, set: OverlaySet): Promise<void> {
  // The first and last frame of each turn: 0 and 11, 12 and 23, and so on. An overlay that starts
  // late or stays too long shows up at these borders.
  const turns = set.rows.flatMap((_, at) => [TURN * at, TURN * at + TURN - 1]);
  await run.compare(set.name, overlayProject(set, { duration: 4 * TURN, inTurn: true }), turns);
  for (const [row, [overlay, settings]] of set.rows.entries()) {
    const { loop, blend } = OVERLAYS[overlay];
    // The last moment is 1.3 seconds after one loop, so the overlay must outlast its loop by more
    // than that.
    const only = { only: [row], duration: seconds(loop + 3) };
    const moments = [0, 1.3, 1.3 + loop];
    // The stripes behind it move, and would not be where they were.
    const alone = (over?: Partial<OverlayClip>) => {
      const project = overlayProject(set, { ...only, over });
      // The overlay's track is the first and the stripes come after it, so the slice keeps the
      // overlay alone.
      return { ...project, tracks: project.tracks.slice(0, 1), background: '#5b6f86' };
    };
    // The names follow the order of the list: twice the same project, then the ground without
    // tracks, then the normal blend.
    const [shown, again, bare, mixed] = await Promise.all(
      [alone(), alone(), { ...alone(), tracks: [] }, alone({ blend: 'normal' })].map((project) =>
        run.shown(project, moments),
      ),
    );
    const own = settings?.blend ?? 'normal';
    // More decibels mean more alike: over 60 against the bare ground means that nothing is seen,
    // under 50 across a loop that it does not close. Drawing again must give the very same bytes.
    // With its own blend `normal`, the last project equals the first, so the pictures must be
    // equal; with another blend they must differ.
    const wrong = [
      likeness(shown![0]!, bare![0]!) > 60 && 'nothing in the first frame',
      likeness(shown![1]!, shown![2]!) < 50 && 'another picture after its loop',
      !shown!.every((picture, at) => picture.equals(again![at]!)) && 'another picture the second time',
      own !== blend && 'not the blend that it is put in with',
      shown![1]!.equals(mixed![1]!) !== (own === 'normal') && 'it does not mix as it should',
    ].filter((problem) => problem !== false);
    // The shape in the name tells apart rows of one kind, such as the three with `petals`.
    run.check(
      `${OVERLAYS[overlay].name}${settings?.shape ? `, ${settings.shape}` : ''}`,
      !wrong.length,
      wrong.join(', '),
    );
  }
}
