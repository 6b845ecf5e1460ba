import {
  emptyProject,
  seconds,
  toSeconds,
  type MediaEntry,
  type VideoProject,
  type VideoScene,
  type VideoTrack,
} from '@vantelle/design-format/video/index';
import type { LibraryVideoTemplate } from '@vantelle/host-bridge/video';
import { Build, comeIn, ENDLESS, type Span } from './build.ts';
import type { Category, Row } from './category.ts';
import { chooseLook, type Look } from './look.ts';
import { SCENES, type SceneKind } from './scenes/index.ts';
import type { Scene } from './scenes/scene.ts';
import { MOODS, type MoodName } from './styles.table.ts';

/** Shorter templates leave their scenes more time. */
const SHORTEST = 22;

/** What the library tells of a template's design. */
export type Described = Pick<
  LibraryVideoTemplate,
  | ('aspectRatio' | 'duration' | 'visualStyle' | 'animationStyle' | 'layout' | 'story' | 'backdrop')
  | ('display' | 'body' | 'palette' | 'colours' | 'fonts' | 'mediaTypes')
>;

/** The time of each scene: half seconds are added in turn until the template is long enough. */
export function sceneTimes(story: readonly SceneKind[]): Span[] {
  const lengths = story.map((kind) => SCENES[kind].seconds);
  const sum = (): number => lengths.reduce((total, length) => total + length, 0);
  for (let nth = 0; sum() < SHORTEST; nth++) lengths[nth % lengths.length]! += 0.5;
  let end = 0;
  return lengths.map((length) => {
    const start = end;
    const duration = seconds(length);
    end += duration;
    return { start, duration };
  });
}

/** Gives each scene its lines. A comparison takes the first two, wherever it stands; none is said twice. */
function tell(story: readonly SceneKind[], [, hook, lines, cta, , staging]: Row): Scene[] {
  const rest = [...lines];
  const compared = story.includes('compare') ? rest.splice(0, SCENES.compare.lines) : [];
  const times = sceneTimes(story);
  const scenes = story.map((kind, at): Scene => {
    const isOpening = at === 0 && SCENES[kind].lines === 1;
    const says = isOpening ? [hook] : kind === 'compare' ? compared : rest.splice(0, SCENES[kind].lines);
    if (says.length < SCENES[kind].lines) throw new Error(`It has too few lines for ${story.join(' + ')}.`);
    return {
      ...times[at]!,
      says,
      nth: story.slice(0, at).filter((each) => each === kind).length,
      hook,
      cta,
      end: staging?.end,
    };
  });
  if (rest.length > 0) throw new Error(`Nothing in ${story.join(' + ')} says "${rest[0]}".`);
  return scenes;
}

/** One background runs through the whole video; those of single scenes come in over it, and go again. */
function addBackdrops(build: Build, scenes: readonly Scene[], duration: number): void {
  const [through, ...others] = build.look.footage;
  const { seconds: time, ...how } = build.look.motion.transition;
  const transition = { ...how, duration: seconds(time) };
  const leave = comeIn({ preset: 'fade', easing: 'linear', seconds: 0.4 });
  // What is added first lies in front.
  for (const [at, type] of others.entries())
    if (type !== through) build.backdrop(type, scenes[at + 1]!, { transition, out: leave });
  build.backdrop(through!, { start: 0, duration });
}

/** The sounds of every template, with the music of its mood. */
const soundsOf = (mood: MoodName): MediaEntry[] => {
  const generated = { kind: 'audio', source: 'generated' } as const;
  return [
    {
      id: 'music',
      ...generated,
      name: 'Music',
      duration: ENDLESS,
      recipe: { type: 'pads', ...MOODS[mood].music },
    },
    { id: 'whoosh', ...generated, name: 'Whoosh', recipe: { type: 'whoosh' }, duration: 120 },
    { id: 'pop', ...generated, name: 'Pop', recipe: { type: 'pop' }, duration: 120 },
  ];
};

/** Music for the whole video, a whoosh between the scenes and a pop for the first words. */
function addSounds(build: Build, scenes: readonly Scene[], duration: number): void {
  build.media.push(...soundsOf(build.look.mood));
  build.sound('audio', { start: 0, duration }, { media: 'music', volume: 0.7, fadeIn: 60, fadeOut: 180 });
  for (const { start } of scenes.slice(1))
    build.sound('sfx', { start, duration: 60 }, { media: 'whoosh', volume: 0.5 });
  build.sound('sfx', { start: 12, duration: 48 }, { media: 'pop', volume: 0.6 });
}

const LABELS = { video: 'Video', image: 'Image', gif: 'GIF', text: 'Text', shape: 'Shapes' };

/** What tracks are made of, in the words of the filter that finds templates by it. */
export function mediaTypesOf(tracks: readonly VideoTrack[]): string[] {
  const clips = new Set(tracks.flatMap((track) => track.clips.map(({ kind }) => kind as string)));
  const lanes = new Set(tracks.map(({ kind }) => kind));
  return [
    ...Object.entries(LABELS).flatMap(([kind, label]) => (clips.has(kind) ? [label] : [])),
    ...(lanes.has('audio') ? ['Music'] : []),
    ...(lanes.has('sfx') ? ['Sound effects'] : []),
  ];
}

const fontsOf = (tracks: readonly VideoTrack[]): string[] => [
  ...new Set(tracks.flatMap(({ clips }) => clips.flatMap((clip) => (clip.kind === 'text' ? clip.font : [])))),
];

const describe = (look: Look, { duration, tracks }: VideoProject): Described => {
  const { aspectRatio, mood, motion, layout, story, footage, display, body, palette } = look;
  return {
    aspectRatio,
    duration: toSeconds(duration),
    visualStyle: mood,
    animationStyle: motion.id,
    layout,
    story: story.join('+'),
    backdrop: footage[0]!,
    display,
    body,
    palette: palette.bg + palette.accent,
    colours: palette,
    fonts: fontsOf(tracks),
    mediaTypes: mediaTypesOf(tracks),
  };
};

const titled = (kind: string): string => kind[0]!.toUpperCase() + kind.slice(1);

/** Makes a whole video of what a row says, in the look of its kind and variant. */
export function compose(
  category: Category,
  kind: number,
  row: Row,
  variant: number,
): { project: VideoProject; meta: Described } {
  const [name, , , , keywords, staging] = row;
  const look = chooseLook(category, kind, variant);
  const build = new Build(look, keywords, staging?.pictures);
  const scenes = tell(look.story, row);
  for (const [at, scene] of scenes.entries()) SCENES[look.story[at]!].draw(build, scene);
  const duration = scenes.reduce((total, scene) => total + scene.duration, 0);
  addBackdrops(build, scenes, duration);
  addSounds(build, scenes, duration);
  const project: VideoProject = {
    ...emptyProject({ id: '', name, aspectRatio: look.aspectRatio, background: look.palette.bg, duration }),
    scenes: scenes.map(({ start, duration: long }, at): VideoScene => ({
      id: `scene${at + 1}`,
      name: titled(look.story[at]!),
      start,
      duration: long,
    })),
    tracks: build.tracks.all(),
    media: build.media,
  };
  return { project, meta: describe(look, project) };
}
