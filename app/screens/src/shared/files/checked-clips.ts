import { unreadableFile } from '@vantelle/design-format/unreadable-file';
import type { PlatformBridge, StoredFile, StoredFiles } from '@vantelle/host-bridge';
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

/**
 * The host can't tell whether this computer's browser plays a clip. One that it doesn't is refused with the way out, and
 * doesn't stay in the library. `tell` hears what there is to know of the others.
 */
export function withCheckedClips(bridge: PlatformBridge, tell: (words: string) => void): PlatformBridge {
  const { addVideo, addVideos, addClips, addClipFiles, removePicture } = bridge;

  /** Why a clip can't be used; null for a good one, of which there may be something to know. */
  async function troubleWith(clip: StoredFile, remarks: string[]): Promise<string | null> {
    if (!clip.mime.startsWith('video/')) return null;
    const facts = await mediaFacts('video', clip.url).catch(() => null);
    if (facts?.width) {
      const remark = await remarkOn(clip);
      if (remark) remarks.push(remark);
      return null;
    }
    const format = (await healthOf(clip.url))?.format ?? undefined;
    const [hash] = hashesIn([clip.url]);
    if (hash && clip.shared === false) await removePicture?.(hash, { force: true }).catch(() => {});
    return unreadableFile(clip.name, 'clip', format);
  }

  async function several(answer: StoredFiles<StoredFile> | null): Promise<StoredFiles<StoredFile> | null> {
    if (!answer) return null;
    const remarks: string[] = [];
    const checked: StoredFiles<StoredFile> = { ...answer, files: [], refused: [...answer.refused] };
    for (const clip of answer.files) {
      const why = await troubleWith(clip, remarks);
      if (why) checked.refused.push({ name: clip.name, why });
      else checked.files.push(clip);
    }
    if (remarks.length) tell(remarks.join(' '));
    return checked;
  }

  async function one(clip: StoredFile | null): Promise<StoredFile | null> {
    const answer = await several(clip && { files: [clip], refused: [] });
    const [refused] = answer?.refused ?? [];
    if (refused) throw new Error(refused.why);
    return clip;
  }

  return {
    ...bridge,
    ...(addVideo && { addVideo: async (id) => one(await addVideo(id)) }),
    ...(addVideos && { addVideos: async (...asked) => several(await addVideos(...asked)) }),
    ...(addClips && { addClips: async (...asked) => several(await addClips(...asked)) }),
    ...(addClipFiles && { addClipFiles: async (...asked) => several(await addClipFiles(...asked)) }),
  };
}
