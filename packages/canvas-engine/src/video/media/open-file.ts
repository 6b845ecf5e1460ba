// Loaded when the first clip or sound is read: the formats are large.
import {
  ADTS,
  CustomSource,
  EncodedPacketSink,
  FLAC,
  Input,
  MATROSKA,
  MP3,
  MP4,
  OGG,
  QTFF,
  WAVE,
  WEBM,
  type InputAudioTrack,
  type InputVideoTrack,
} from 'mediabunny';
import { isHuge } from '../../player/huge-clip.ts';
import { readFile, sizeOfFile } from './file-bytes.ts';
import type { Turn } from './upright.ts';

export { AudioBufferSink, EncodedPacketSink } from 'mediabunny';

const FORMATS = [MP4, QTFF, WEBM, MATROSKA, MP3, WAVE, OGG, FLAC, ADTS];

const sourceOf = (url: string): CustomSource =>
  new CustomSource({
    getSize: () => sizeOfFile(url),
    read: (start, end) => readFile(url, start, end),
    prefetchProfile: 'fileSystem',
  });

/** The pictures of a clip as its file keeps them. */
export interface Footage {
  config: VideoDecoderConfig;
  packets: EncodedPacketSink;
  turn: Turn;
}

/** Pixels of a frame up to which one core decodes in time. Larger ones need several, which take longer to begin. */
const EASY = 1920 * 1088;

const isEasy = ({ codedWidth = 0, codedHeight = 0 }: VideoDecoderConfig): boolean =>
  codedWidth * codedHeight <= EASY;

/** Lines from which on clips have the colours of HD where their file doesn't say which. */
const HD = 720;

/** As the browser's own player sees clips of cameras; a decoder by itself takes all of them for SD. */
function withColours(config: VideoDecoderConfig): VideoDecoderConfig {
  const { codec, codedHeight = 0, colorSpace } = config;
  const isHd = codedHeight >= HD && /^(?:avc|hev|hvc)/.test(codec);
  if (colorSpace?.matrix || !isHd) return config;
  const hd = { primaries: 'bt709', transfer: 'bt709', matrix: 'bt709' } as const;
  return { ...config, colorSpace: { ...hd, fullRange: colorSpace?.fullRange ?? false } };
}

async function footageOf(track: InputVideoTrack | null): Promise<Footage | null> {
  if (!track || !(await track.canDecode()) || (await track.canBeTransparent())) return null;
  const config = await track.getDecoderConfig();
  if (isHuge(config?.codedWidth, config?.codedHeight)) return null;
  const turn = { rotation: await track.getRotation(), flip: await track.getFlip() };
  const packets = new EncodedPacketSink(track);
  return config && { config: { ...withColours(config), optimizeForLatency: isEasy(config) }, packets, turn };
}

/** A clip or sound whose frames and samples can be read. */
export interface MediaFile {
  /** Null without pictures, and where only the browser's own player can show them. */
  footage: Footage | null;
  audio: InputAudioTrack | null;
  close(): void;
}

export const inputOf = (url: string): Input => new Input({ source: sourceOf(url), formats: FORMATS });

/** Opens a file. What it has neither pictures nor sound in is refused. */
export async function openFile(url: string): Promise<MediaFile> {
  const input = inputOf(url);
  const close = (): void => input.dispose();
  try {
    const [video, audio] = await Promise.all([input.getPrimaryVideoTrack(), input.getPrimaryAudioTrack()]);
    const isHeard = (await audio?.canDecode()) === true;
    return { footage: await footageOf(video), audio: isHeard ? audio : null, close };
  } catch (failure) {
    close();
    throw failure;
  }
}
