import {
  clipEnd,
  type TrackKind,
  type VideoClip,
  type VideoTrack,
} from '@vantelle/design-format/video/index';

/** The tracks of a template from front to back, by kind, with their names. */
const NAMES = {
  text: 'Text',
  overlay: 'Overlay',
  graphic: 'Graphics',
  image: 'Photos',
  video: 'Footage',
  audio: 'Music',
  sfx: 'Sound effects',
} as const satisfies Partial<Record<TrackKind, string>>;

export type Lane = keyof typeof NAMES;

const hasRoom = ({ clips }: VideoTrack, clip: VideoClip): boolean =>
  clips.every((other) => clipEnd(other) <= clip.start || other.start >= clipEnd(clip));

/** Puts clips on the first track of their kind that has room for them. */
export class Tracks {
  readonly #made: VideoTrack[] = [];

  add(kind: Lane, clip: VideoClip): void {
    const tracks = this.#of(kind);
    const track = tracks.find((each) => hasRoom(each, clip)) ?? this.#make(kind, tracks.length + 1);
    track.clips.push(clip);
  }

  /** All tracks, the front one first, with their clips by start. */
  all(): VideoTrack[] {
    const ordered = (Object.keys(NAMES) as Lane[]).flatMap((kind) => this.#of(kind));
    return ordered.map((track) => ({
      ...track,
      clips: track.clips.toSorted((one, other) => one.start - other.start),
    }));
  }

  #of(kind: Lane): VideoTrack[] {
    return this.#made.filter((track) => track.kind === kind);
  }

  #make(kind: Lane, number: number): VideoTrack {
    const name = number > 1 ? `${NAMES[kind]} ${number}` : NAMES[kind];
    const track: VideoTrack = {
      id: `${kind}${number}`,
      kind,
      name,
      locked: false,
      hidden: false,
      muted: false,
      volume: 1,
      clips: [],
    };
    this.#made.push(track);
    return track;
  }
}
