import {
  BufferTarget,
  Mp4OutputFormat,
  Output,
  VideoSample,
  VideoSampleSource,
  type OutputFormat,
} from 'mediabunny';

const SIZE = { width: 64, height: 32 };

/** A clip of grey pictures, each lighter than the one before it, that begin at these seconds. Its left half is black. */
export async function greyClip(
  times: readonly number[],
  { rotation = 0, format = new Mp4OutputFormat() }: { rotation?: 0 | 90; format?: OutputFormat } = {},
): Promise<string> {
  const target = new BufferTarget();
  const output = new Output({ format, target });
  const source = new VideoSampleSource({
    codec: format.getSupportedVideoCodecs()[0]!,
    bitrate: 1e6,
    keyFrameInterval: 0.5,
  });
  output.addVideoTrack(source, { rotation });
  await output.start();
  for (const [index, timestamp] of times.entries()) {
    const g = new OffscreenCanvas(SIZE.width, SIZE.height).getContext('2d')!;
    g.fillStyle = `rgb(${Array(3).fill(index * 10)})`;
    g.fillRect(32, 0, 32, 32);
    const sample = new VideoSample(g.canvas, {
      timestamp,
      duration: (times[index + 1] ?? timestamp + 0.1) - timestamp,
    });
    await source.add(sample);
    sample.close();
  }
  await output.finalize();
  return URL.createObjectURL(new Blob([target.buffer!], { type: 'video/mp4' }));
}
