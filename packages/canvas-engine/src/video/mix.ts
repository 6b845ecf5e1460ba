import { toSeconds, type VideoProject } from '@vantelle/design-format/video/index';
import type { AudioHost, HostSound } from './host.ts';
import { MIX_RATE, type SoundPart } from './sound.ts';
import { heardClips, soundOfClip, type HeardClip } from './sound/heard-clips.ts';
import { playClip } from './sound/play-clip.ts';

const wholeOf = ({ duration }: VideoProject): SoundPart => ({ from: 0, until: toSeconds(duration) });

/** Does something with a clip's sound, and answers whether it has one. */
async function withSound(
  project: VideoProject,
  heard: HeardClip,
  host: AudioHost,
  use: (sound: HostSound) => Promise<void> | void,
): Promise<boolean> {
  try {
    const sound = await soundOfClip(project, heard, host);
    if (sound) await use(sound);
    return sound !== null;
  } catch (failure) {
    const media = project.media.find(({ id }) => id === heard.clip.media);
    if (!host.unheard || !media) throw failure;
    host.unheard(media);
    return false;
  }
}

/** Whether any clip of a video can be heard. */
export async function hasSound(project: VideoProject, host: AudioHost): Promise<boolean> {
  for (const heard of heardClips(project, wholeOf(project)))
    if (await withSound(project, heard, host, () => {})) return true;
  return false;
}

/** The sound of a video, or of a part of it; null when nothing sounds. Parts join without a click. */
export async function mixAudio(
  project: VideoProject,
  host: AudioHost,
  part: SoundPart = wholeOf(project),
): Promise<AudioBuffer | null> {
  const length = Math.max(1, Math.round((part.until - part.from) * MIX_RATE));
  const context = new OfflineAudioContext(2, length, MIX_RATE);
  const played = heardClips(project, part).map((heard) =>
    withSound(project, heard, host, (sound) => playClip(context, heard, sound, part)),
  );
  return (await Promise.all(played)).includes(true) ? context.startRendering() : null;
}
