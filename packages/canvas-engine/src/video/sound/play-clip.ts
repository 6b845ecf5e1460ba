import { clipEnd, toSeconds, TICKS_PER_SECOND, volumeAt } from '@vantelle/design-format/video/index';
import type { HostSound } from '../host.ts';
import { STEPS, type SoundPart } from '../sound.ts';
import type { HeardClip } from './heard-clips.ts';

/** A piece of a sound that plays without a break, from a second of the part on and from one of the sound. */
interface Piece {
  at: number;
  from: number;
  seconds: number;
}

/** Seconds. A sound that goes round faster than this is only a tone. */
const SHORTEST_ROUND = 0.01;

/** Seconds. */
const BEYOND = 0.001;

/** What a clip plays within a part of the video. A sound that goes round begins again at its start. */
function piecesIn({ clip }: HeardClip, sound: HostSound, part: SoundPart): Piece[] {
  const { speed } = clip;
  const start = toSeconds(clip.start);
  const until = Math.min(part.until, toSeconds(clipEnd(clip)));
  const round = clip.kind === 'audio' && clip.loop ? sound.seconds / speed : 0;
  const pieces: Piece[] = [];
  for (let at = Math.max(part.from, start); at < until; at += pieces.at(-1)!.seconds) {
    const from = toSeconds(clip.trimIn) + (at - start) * speed;
    if (round < SHORTEST_ROUND) return [{ at: at - part.from, from, seconds: until - at }];
    const left = Math.max(round - ((from / speed) % round), 1e-5);
    pieces.push({ at: at - part.from, from: from % sound.seconds, seconds: Math.min(until - at, left) });
  }
  return pieces;
}

/** A volume that follows a clip's fades, which are straight lines. */
function fader(context: BaseAudioContext, { clip, volume }: HeardClip, part: SoundPart): GainNode {
  const { start, fadeIn = 0, fadeOut = 0 } = clip;
  const end = clipEnd(clip);
  const from = Math.max(start, part.from * TICKS_PER_SECOND);
  const until = Math.min(end, part.until * TICKS_PER_SECOND);
  const corners = [start + fadeIn, end - fadeOut].filter((corner) => corner > from && corner < until);
  const fade = new GainNode(context);
  // A part may begin a hair after the tick that stands for it, and no sound can be told to begin before now.
  const place = (tick: number) =>
    [volumeAt(clip, volume, tick), Math.max(0, toSeconds(tick) - part.from)] as const;
  fade.gain.setValueAtTime(...place(from));
  for (const tick of [...corners, until]) fade.gain.linearRampToValueAtTime(...place(tick));
  fade.connect(context.destination);
  return fade;
}

/** Lets a clip sound in the mix of a part of its video. */
export async function playClip(
  context: BaseAudioContext,
  heard: HeardClip,
  sound: HostSound,
  part: SoundPart,
): Promise<void> {
  const { speed } = heard.clip;
  const fade = fader(context, heard, part);
  const buffers = new Map<string, Promise<AudioBuffer>>();
  for (const { at, from, seconds } of piecesIn(heard, sound, part)) {
    // What lies between two samples needs the one after the end, too.
    const first = Math.floor(from * STEPS) / STEPS;
    const length = from - first + seconds * speed + BEYOND;
    const key = `${first} ${length}`;
    const reading = buffers.get(key) ?? sound.part(first, length);
    buffers.set(key, reading);
    const source = new AudioBufferSourceNode(context, { buffer: await reading, playbackRate: speed });
    source.connect(fade);
    source.start(at, Math.max(0, from - first));
    source.stop(at + seconds);
  }
}
