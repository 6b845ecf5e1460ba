import { EncodedPacketSink, inputOf } from './open-file.ts';

/** What people should know of a clip before they use it. */
export interface ClipHealth {
  /** How its pictures are stored, as "hevc". */
  format: string | null;
  /** It has a sound that can't be read. */
  isMute: boolean;
  /** Its end is missing. */
  isCutOff: boolean;
}

export async function clipHealth(url: string): Promise<ClipHealth> {
  const input = inputOf(url);
  try {
    const [video, audio] = await Promise.all([input.getPrimaryVideoTrack(), input.getPrimaryAudioTrack()]);
    const last = video && (await new EncodedPacketSink(video).getPacket(Infinity, { metadataOnly: true }));
    const isMute = (await audio?.canDecode()) === false;
    return { format: video?.codec ?? null, isMute, isCutOff: video !== null && last === null };
  } finally {
    input.dispose();
  }
}
