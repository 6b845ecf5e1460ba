/** One video with a clip of each kind. */
import type { DrawingStroke } from '@vantelle/design-format/video/clip-types';
import {
  seconds,
  type MediaEntry,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { picture, shape, sound, text } from '@vantelle/design-format/video/video.fixture';
import { checkedProject, LENGTH, PULSE, track } from './projects.ts';

/**
 * Start and duration in ticks, not start and end: "more words" below has one second and two, and
 * so ends with the video at three.
 */
const WHOLE = [0, LENGTH] as const;
const MUSIC: MediaEntry = {
  id: 'music',
  kind: 'audio',
  source: 'generated',
  duration: seconds(20),
  recipe: { type: 'pads', bpm: 90 },
};
/**
 * Cells are 260 by 300 and boxes 220 by 240, which leaves gaps of 40 and 60. Column 5 in row 1
 * starts at 1360, 360 and ends at 1580, 600, above the texts, which begin at 660.
 */
const place = (column: number, row: number) => ({
  x: 60 + 260 * column,
  y: 60 + 300 * row,
  width: 220,
  height: 240,
});
const INK = { color: '#101014', width: 8 };
/**
 * The points of `d` are in the units of the drawing's `view`, 100 by 100, not in pixels of the
 * video.
 */
const STROKE: DrawingStroke = {
  pen: 'pen',
  d: 'M 5 5 L 60 80 L 95 10',
  color: '#ffffff',
  width: 8,
  opacity: 1,
  size: 8,
};

/**
 * Each entry of `media` becomes a clip in the upper row, with the entry's id as its own. Those at
 * odd places are also fitted, turned and given effects; at even places `at % 2` is 0, and
 * spreading 0 adds nothing. The song is what gives the file the sound track that the caller
 * expects as `, aac`.
 */
export function allKinds(media: readonly MediaEntry[]): VideoProject {
  const files = media.map(({ id, kind }, at) =>
    picture(id, WHOLE, {
      kind: kind as 'video',
      media: id,
      ...place(at, 0),
      ...(at % 2 && { fit: 'contain', rotation: 8, effects: { brightness: 1.2, saturation: 0.6 } }),
    }),
  );
  const shapes = (['rect', 'ellipse', 'star', 'line', 'path'] as const).map((kind, at) =>
    shape(kind, WHOLE, {
      shape: kind,
      ...place(at, 1),
      fill: '#ffd166',
      fill2: '#ef476f',
      angle: 30,
      stroke: INK,
      ...(kind === 'path' && { path: 'M 50 0 L 100 100 L 0 100 Z' }),
    }),
  );
  const clips: VideoClip[] = [
    ...[...files, ...shapes],
    shape('drawing', WHOLE, {
      shape: 'drawing',
      ...place(5, 1),
      fill: null,
      view: { x: 0, y: 0, width: 100, height: 100 },
      strokes: [STROKE],
    }),
    text('words', WHOLE, {
      x: 60,
      y: 660,
      width: 900,
      height: 120,
      font: 'lobster',
      stroke: INK,
      emphasis: PULSE,
      gradient: { color: '#ffd166', angle: 0 },
      shadow: { color: '#000000', blur: 12, x: 4, y: 4 },
      in: { preset: 'letter', duration: 60, delay: 0, easing: 'easeOut' },
    }),
    text('more words', [seconds(1), seconds(2)], {
      x: 960,
      y: 660,
      width: 900,
      height: 120,
      text: 'مرحبا بكم',
      background: { color: '#118ab2', padding: 20, radius: 16 },
      transition: { kind: 'slide', duration: 60, direction: 'left' },
    }),
    {
      kind: 'overlay',
      id: 'snow',
      overlay: 'snow',
      start: 0,
      duration: LENGTH,
      x: 0,
      y: 0,
      width: 1920,
      height: 1080,
      rotation: 0,
      opacity: 1,
    },
    sound('song', WHOLE, { media: 'music' }),
  ];
  // The clips overlap in time, so each gets a track to itself. Shapes go on a `graphic` track; for
  // the other kinds the track has the same name as the clip.
  const tracks = clips.map((clip) => {
    const kind = clip.kind === 'shape' ? 'graphic' : clip.kind;
    return track(`track ${clip.id}`, kind, [clip]);
  });
  return checkedProject({ id: 'All kinds', aspectRatio: '16:9', tracks, media: [...media, MUSIC] });
}
