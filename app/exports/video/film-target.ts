import type { FileHandle } from 'node:fs/promises';
import { StreamTarget, type StreamTargetChunk } from 'mediabunny';

/** Writes a film into an open file. A disk that is nearly full takes less than it is given: then the rest fails by itself. */
export function filmTarget(file: FileHandle): StreamTarget {
  const writable = new WritableStream<StreamTargetChunk>({
    async write({ data, position }) {
      let at = 0;
      while (at < data.length)
        at += (await file.write(data, at, data.length - at, position + at)).bytesWritten;
    },
  });
  return new StreamTarget(writable, { chunked: true });
}
