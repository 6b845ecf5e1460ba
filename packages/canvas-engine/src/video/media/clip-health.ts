import type { InputTrack } from 'mediabunny';
import { EncodedPacketSink, inputOf } from './open-file.ts';

/** What people should know of a clip before they use it. */
export interface ClipHealth {
  /** How its pictures are stored, as "hevc"; null without any. */
  format: string | null;
  /** It has a sound that can't be read. */
  isMute: boolean;
  /** Its end is missing. */
  isCutOff: boolean;
}

/** How something is stored, by the name that programs or at least its own file have for that. */
async function formatOf(track: InputTrack): Promise<string> {
  return (await track.getCodec()) ?? String(await track.getInternalCodecId());
}

/** Why a sound would be silent here: how it is stored, or null for a file without any. Nothing for one that is heard. */
export async function unheardFormat(url: string): Promise<string | null | undefined> {
  const input = inputOf(url);
  try {
    const audio = await input.getPrimaryAudioTrack();
    if (!audio) return null;
    return (await audio.canDecode()) ? undefined : await formatOf(audio);
  } finally {
    input.dispose();
  }
}

export async function clipHealth(url: string): Promise<ClipHealth> {
  const input = inputOf(url);
  try {
    const [video, audio] = await Promise.all([input.getPrimaryVideoTrack(), input.getPrimaryAudioTrack()]);
    const last = video && (await new EncodedPacketSink(video).getPacket(Infinity, { metadataOnly: true }));
    const isMute = (await audio?.canDecode()) === false;
    return { format: video && (await formatOf(video)), isMute, isCutOff: video !== null && last === null };
  } finally {
    input.dispose();
  }
}
