import { describe, expect, test } from 'vitest';
import { smoothData } from '../ink/path-text.ts';
import { checkProject } from './check-project.ts';
import type { DrawingStroke, ShapeClip } from './clip-types.ts';
import type { ClipEmphasis } from './motion-types.ts';
import { newDrawing } from './drawing/drawings.ts';
import { emptyProject, readProject } from './project.ts';
import { scaleText } from './scale-text.ts';
import type { VideoProject } from './types.ts';
import { picture, shape, sound, text, track, video } from './video.fixture.ts';

const stroke = (pen: DrawingStroke['pen'], opacity: number): DrawingStroke => ({
  pen,
  opacity,
  d: 'M0 0L9 9',
  color: '#000000',
  width: 4,
  size: 4,
});
const drawing = (opacity: number, ...strokes: DrawingStroke[]): ShapeClip =>
  shape('drawn', [0, 60], { shape: 'drawing', opacity, strokes, view: { x: 0, y: 0, width: 9, height: 9 } });

const problems = (project: VideoProject): string[] =>
  checkProject(project).map(({ where, problem }) => `${where}: ${problem}`);

test('a new video can be exported', () => {
  expect(problems(emptyProject({ id: 'd', name: 'Bakery' }))).toEqual([]);
  expect(emptyProject({ id: 'd', name: '', fps: 60 }).exportSettings).toEqual({ height: 1080, fps: 60 });
});

describe('reading', () => {
  test('a sound project is the stored record itself, and its text reads as the same', () => {
    const stored = video([track('video', [picture('a', [0, 600])])]);
    expect(readProject(stored)).toBe(stored);
    expect(readProject(JSON.stringify(stored))).toEqual(stored);
  });

  test('anything else is refused', () => {
    for (const other of ['null', '[]', {}]) expect(() => readProject(other)).toThrow('not a video project');
    const newer = { ...video([]), schema: 'vantelle.video.v9' };
    expect(() => readProject(newer)).toThrow('this video was saved by a newer version (vantelle.video.v9)');
  });

  test('an opacity that all strokes of a drawing share becomes the clip’s', () => {
    const read = (clip: ShapeClip) => readProject(video([track('graphic', [clip])])).tracks[0]!.clips[0]!;
    const folded = read(drawing(0.7, stroke('pen', 0.3), stroke('marker', 0.3)));
    expect(folded).toMatchObject({ opacity: 0.21, strokes: [{ opacity: 1 }, { opacity: 1 }] });
    const kept = [
      drawing(1, stroke('pen', 0.5), stroke('pen', 0.6)),
      drawing(1, stroke('highlighter', 0.75)),
    ];
    for (const clip of kept) expect(read(clip)).toBe(clip);
  });

  test('a stranger’s numbers can’t keep the window busy, and missing lists are empty', () => {
    const star = { ...shape('s', [0, 60]), points: 1e9, width: 1e12 };
    const beat = { ...sound('b', [0, 60]), speed: '1000000' };
    const recipe = { type: 'dots', gap: 0.0001, count: 1e9 };
    const hostile = {
      ...video([]),
      scenes: undefined,
      duration: 1e12,
      tracks: [{ id: 't', clips: [star, null, beat] }, { id: 'u' }],
      media: [{ id: 'g', recipe, duration: null }],
    };
    const { duration, scenes, tracks, media } = readProject(hostile);
    expect({ duration, scenes }).toEqual({ duration: 24 * 60 * 60 * 120, scenes: [] });
    expect(tracks.map(({ clips }) => clips.length)).toEqual([2, 0]);
    expect(tracks[0]!.clips).toMatchObject([{ points: 1000, width: 20_000 }, { speed: 1 }]);
    expect(media[0]!.recipe).toMatchObject({ gap: 4, count: 1000 });
  });
});

test('a stranger’s outlines and texts are as long as can be drawn, and a text without words has none', () => {
  const long = 'L9 9'.repeat(1e6);
  const { text: _none, ...wordless } = text('t', [0, 60]);
  const clips = [
    shape('s', [0, 60], { path: long, faces: [long] }),
    drawing(1, { ...stroke('pen', 1), d: long }),
    wordless as typeof wordless & { text: string },
  ];
  const read = readProject(video([track('graphic', clips)])).tracks[0]!.clips;
  expect(JSON.stringify(read).length).toBeLessThan(300_000);
  expect(read[2]).toMatchObject({ text: '' });
});

test('shading with a crayon keeps its end, however long it takes, and a line that crosses the picture as often doesn’t', () => {
  const shade = (sweeps: number, steps: number) =>
    Array.from({ length: sweeps * steps }, (_, at) => ({
      x: 500 + 400 * Math.cos((at * Math.PI) / steps),
      y: (at * 900) / (sweeps * steps),
    }));
  const settings = { size: 14, color: '#000000', opacity: 1 };
  const own = newDrawing({ pen: 'crayon', settings, pts: shade(60, 40) }, 'own', 0);
  const foreign = { ...own, strokes: [{ ...own.strokes[0]!, d: smoothData(shade(20_000, 1)) }] };
  expect(own.strokes[0]!.d.length).toBeGreaterThan(500_000);
  const [kept, held] = readProject(video([track('graphic', [own, foreign])])).tracks[0]!.clips;
  expect(kept).toBe(own);
  expect(JSON.stringify(held).length).toBeLessThan(250_000);
});

describe('the check before an export', () => {
  const scene = (id: string, start: number, duration: number) => ({ id, name: id, start, duration });
  const spin: ClipEmphasis = { preset: 'spin', intensity: 50, cycle: 60, repeat: 'fill', easing: 'linear' };
  const emphasis = (more: Partial<ClipEmphasis>) => ({ emphasis: { ...spin, ...more } });
  const onTrack = (...clips: VideoProject['tracks'][number]['clips']) => video([track('video', clips)]);
  const lasting = (duration: number): Partial<VideoProject> => ({
    media: [{ id: 'm', kind: 'video', source: 'library', ref: 'r', duration }],
  });

  test.each<[string, VideoProject, ...string[]]>([
    [
      'scenes that leave time over',
      video([], { scenes: [scene('a', 0, 1200), scene('b', 1300, 700)] }),
      'scene b: starts at 1300, the one before ended at 1200',
      'scenes: end at 2000, the project at 2400',
    ],
    [
      'ids that scenes, tracks and clips share',
      video([track('text', [text('a', [0, 60])], { id: 'a' })], { scenes: [scene('a', 0, 2400)] }),
      'track a: id a used twice',
      'clip a: id a used twice',
    ],
    [
      'media that can’t be drawn or used',
      video([], {
        media: [
          { id: 'm', kind: 'audio', source: 'generated' },
          { id: 'm', kind: 'image', source: 'provider', ref: 'r' },
          { id: 's', kind: 'audio', source: 'generated', recipe: { type: 'pads', chords: [[NaN]] } },
        ],
      }),
      'media: two items share an id',
      'media m: nothing to draw it from',
      'media m: from a provider with no licence recorded',
      'media s: its notes are damaged',
    ],
    [
      'a clip on top of another',
      onTrack(shape('a', [0, 300]), shape('b', [100, 100]), shape('c', [250, 30])),
      'clip b: overlaps a',
    ],
    ['times between two ticks', onTrack(shape('a', [0.5, 300])), 'clip a: bad times'],
    ['a clip past the end', onTrack(shape('a', [2300, 101])), 'clip a: runs past the end of the project'],
    ['media one tick short', { ...onTrack(picture('a', [0, 600])), ...lasting(599) }],
    [
      'media two ticks short',
      { ...onTrack(picture('a', [0, 600])), ...lasting(598) },
      'clip a: plays past the end of its media',
    ],
    [
      'what runs longer than its clip',
      onTrack(
        shape('a', [0, 120], {
          fadeIn: 60,
          fadeOut: 61,
          in: { preset: 'pop', duration: 100, delay: 30, easing: 'linear' },
        }),
      ),
      'clip a: fades longer than the clip',
      'clip a: pop runs longer than the clip',
    ],
    [
      'an emphasis with settings of another',
      onTrack(
        shape('a', [0, 60], emphasis({ preset: 'pulse', direction: 'cw' })),
        shape('b', [60, 60], emphasis({ direction: 'ccw' })),
        shape('c', [120, 60], emphasis({ repeat: 'times', times: 0 })),
        shape('d', [180, 60], emphasis({ times: 0 })),
      ),
      'clip a: emphasis pulse is not one the editor can play',
      'clip c: emphasis spin is not one the editor can play',
    ],
    [
      'nothing to see',
      onTrack(text('a', [0, 60], { text: '   ' }), drawing(1), shape('b', [60, 60], { width: 0 })),
      'clip a: empty text',
      'clip drawn: overlaps a',
      'clip drawn: a drawing with no strokes',
      'clip b: no size',
    ],
  ])('tells of %s', (_case, project, ...expected) => {
    expect(problems(project)).toEqual(expected);
  });
});

test('letters scale with all that belongs to them', () => {
  const plate = { color: '#000000', padding: 22, radius: 60 };
  const clip = text('a', [0, 60], { size: 60, stroke: { color: '#fff', width: 6 }, background: plate });
  expect(scaleText(clip, 0.6667)).toEqual({
    size: 40,
    stroke: { color: '#fff', width: 4 },
    background: { ...plate, padding: 14.67, radius: 40 },
  });
});
