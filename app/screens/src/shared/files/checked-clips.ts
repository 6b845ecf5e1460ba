import { strangeFormat, unplayableClip, unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import type { PlatformBridge, RefusedFile, StoredFile, StoredFiles } from '@vantelle/host-bridge';
import { mediaFacts } from '../../services/media/media-facts.ts';
import { hashesIn } from './asset-actions/asset-words.ts';

const healthOf = (url: string) =>
  import('@vantelle/canvas-engine/video/media/clip-health')
    .then(({ clipHealth }) => clipHealth(url))
    .catch(() => null);

/** What people should know of a clip that can be used; empty for most. */
async function remarkOn({ url, name }: StoredFile): Promise<string> {
  const health = await healthOf(url);
  if (health?.isCutOff)
    return `The end of ${name} is missing, so its last picture stands still. Copy or download it once more.`;
  if (!health?.isMute) return '';
  return `${name} plays without its sound, which can’t be read. Save the clip with AAC sound and add that.`;
}

/** Why a clip doesn't play here; null for a good one, of which there may be something to know. */
async function troubleWithClip(clip: StoredFile, remarks: string[]): Promise<string | null> {
  if (!clip.mime.startsWith('video/')) return null;
  const facts = await mediaFacts('video', clip.url).catch(() => null);
  if (facts?.width) {
    const remark = await remarkOn(clip);
    if (remark) remarks.push(remark);
    return null;
  }
  const format = (await healthOf(clip.url))?.format;
  return format && !strangeFormat(format)
    ? unplayableClip(clip.name)
    : unreadableFile(clip.name, 'clip', format ?? undefined);
}

/** Why a sound would be silent; null for a good one. */
async function troubleWithSound({ url, name }: StoredFile): Promise<string | null> {
  const { unheardFormat } = await import('@vantelle/canvas-engine/video/media/clip-health');
  const format = await unheardFormat(url).catch(() => null);
  return format === undefined ? null : unreadableFile(name, 'sound', format ?? undefined);
}

type Trouble = (file: StoredFile, remarks: string[]) => Promise<string | null>;

/**
 * The host can't tell whether this computer's browser plays a clip or a sound. One that it doesn't is refused with the way
 * out, and doesn't stay in the library. `tell` hears what there is to know of the others.
 */
export function withCheckedClips(host: PlatformBridge, tell: (words: string) => void): PlatformBridge {
  const { addVideo, addVideos, addClips, addClipFiles, addAudio, addTracks, removePicture } = host;

  async function several<File extends StoredFile>(
    answer: StoredFiles<File> | null,
    troubleWith: Trouble = troubleWithClip,
  ): Promise<StoredFiles<File> | null> {
    if (!answer) return null;
    const remarks: string[] = [];
    const files: File[] = [];
    const refused: RefusedFile[] = [...answer.refused];
    for (const file of answer.files) {
      const why = await troubleWith(file, remarks);
      if (why) refused.push({ name: file.name, why });
      else files.push(file);
      const [hash] = why && file.shared === false ? hashesIn([file.url]) : [];
      if (hash) await removePicture?.(hash, { force: true }).catch(() => {});
    }
    if (remarks.length) tell(remarks.join(' '));
    return { ...answer, files, refused };
  }

  async function one<File extends StoredFile>(
    file: File | null,
    troubleWith?: Trouble,
  ): Promise<File | null> {
    const answer = await several(file && { files: [file], refused: [] }, troubleWith);
    const [refused] = answer?.refused ?? [];
    if (refused) throw new Error(refused.why);
    return file;
  }

  return {
    ...host,
    ...(addVideo && { addVideo: async (id) => one(await addVideo(id)) }),
    ...(addVideos && { addVideos: async (...asked) => several(await addVideos(...asked)) }),
    ...(addClips && { addClips: async (...asked) => several(await addClips(...asked)) }),
    ...(addClipFiles && { addClipFiles: async (...asked) => several(await addClipFiles(...asked)) }),
    ...(addAudio && { addAudio: async (id) => one(await addAudio(id), troubleWithSound) }),
    ...(addTracks && { addTracks: async (...asked) => several(await addTracks(...asked), troubleWithSound) }),
  };
}
