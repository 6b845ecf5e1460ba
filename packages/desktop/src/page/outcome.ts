// Carries the value of an evaluated expression to the host.
import { encodeMessage } from '../connection/message-codec.ts';
import { place, type Connection } from './connection.ts';

/** Above this the debugging pipe is slow, and one message of 100 MB would break it for good. */
const SMALL = 256 * 1024;

/** Puts the function in place that the host wraps around every expression. */
export function installOutcome(connection?: Connection): void {
  place().outcome = async (run) => {
    try {
      const value = await run();
      const [text, ...bytes] = encodeMessage({ value }) as [string, ...Uint8Array<ArrayBuffer>[]];
      const isSmall = bytes.length === 0 && text.length < SMALL;
      if (connection && !isSmall) return { kept: await connection.call<number>('keep', value) };
      return { frames: [text, ...(await Promise.all(bytes.map(base64)))] };
    } catch (error) {
      const { message, stack } = error instanceof Error ? error : new Error(String(error));
      return { error: message, stack: stack ?? message };
    }
  };
}

const base64 = async (bytes: Uint8Array<ArrayBuffer>): Promise<string> => {
  const reader = new FileReader();
  const read = new Promise((resolve) => reader.addEventListener('load', resolve));
  reader.readAsDataURL(new Blob([bytes]));
  await read;
  return String(reader.result).split(',')[1]!;
};
