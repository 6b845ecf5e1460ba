import { AudioBufferSource, BufferTarget, Output, WavOutputFormat } from 'mediabunny';

/** The address of a sound file with the value of each moment, in its last channel. */
export async function soundFile(
  seconds: number,
  sampleRate: number,
  valueAt: (time: number) => number,
  numberOfChannels = 1,
): Promise<string> {
  const buffer = new AudioBuffer({ length: seconds * sampleRate, sampleRate, numberOfChannels });
  buffer.copyToChannel(
    Float32Array.from({ length: buffer.length }, (_, at) => valueAt(at / sampleRate)),
    numberOfChannels - 1,
  );
  const target = new BufferTarget();
  const output = new Output({ format: new WavOutputFormat(), target });
  const source = new AudioBufferSource({ codec: 'pcm-f32' });
  output.addAudioTrack(source);
  await output.start();
  await source.add(buffer);
  await output.finalize();
  return URL.createObjectURL(new Blob([target.buffer!]));
}
