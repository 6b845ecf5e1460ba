import { openFile } from './open-file.ts';
import { readableParts } from './sound-file.ts';

/** Milliseconds of work after which the window gets its turn. */
const TURN = 10;
/** Seconds of a long sound that are told first, and then twice as many each time: an hour takes a while. */
const FIRST = 30;

/**
 * The loudest sample of any channel in each step of a sound, with so many steps in a second, for so many seconds at most: as
 * far as it has been read, and at last all of it. Fails for a file that can't be heard.
 */
export async function* loudnessOf(url: string, steps: number, seconds: number): AsyncGenerator<Float32Array> {
  const { audio, close } = await openFile(url);
  try {
    if (!audio) throw new Error('The sound can’t be read.');
    const peaks = new Float32Array(seconds * steps);
    let [length, heard, due, rested] = [0, 0, FIRST, performance.now()];
    for await (const { buffer, timestamp } of readableParts(audio, 0, seconds)) {
      const [first, each] = [timestamp * steps, steps / buffer.sampleRate];
      for (let channel = 0; channel < buffer.numberOfChannels; channel++) {
        const samples = buffer.getChannelData(channel);
        for (let at = 0; at < samples.length; at++) {
          const [step, height] = [Math.floor(first + at * each), Math.abs(samples[at]!)];
          if (height > peaks[step]!) peaks[step] = height;
        }
      }
      length = Math.max(length, Math.floor(first + (buffer.length - 1) * each) + 1);
      // Whatever times its packets tell.
      if ((heard += buffer.duration) >= seconds) break;
      if (heard >= due) {
        due *= 2;
        yield peaks.slice(0, length);
      }
      if (performance.now() - rested < TURN) continue;
      await new Promise((resolve) => setTimeout(resolve));
      rested = performance.now();
    }
    yield peaks.slice(0, length);
  } finally {
    close();
  }
}
