import { createHash } from 'node:crypto';
import fs from 'node:fs/promises';
import type { InstallProgress } from '@vantelle/host-bridge';

/** A file as its makers publish it, with what people call it. */
export interface Published {
  name: string;
  bytes: number;
  /** `sha512-` and the checksum in base64. */
  integrity: string;
}

/** A download that has brought nothing for so long brings nothing any more. */
const SILENCE_MS = 60_000;
const BETWEEN_REPORTS_MS = 250;

/** Ends a download that falls silent. */
function watchman(milliseconds: number): { signal: AbortSignal; heard(): void; end(): void } {
  const control = new AbortController();
  const silence = new Error('The download stopped coming. Check the connection and try again.');
  const timer = setTimeout(() => control.abort(silence), milliseconds);
  return { signal: control.signal, heard: () => void timer.refresh(), end: () => clearTimeout(timer) };
}

/** Downloads what was published into a file, which is the published one when this succeeds. It is never held in memory. */
export async function fetchChecked(
  address: string,
  file: string,
  { name, bytes, integrity }: Published,
  report: (progress: InstallProgress) => void,
  silenceMs = SILENCE_MS,
): Promise<void> {
  const watch = watchman(silenceMs);
  try {
    const answer = await fetch(address, { signal: watch.signal });
    if (!answer.ok || !answer.body) throw new Error(`The download did not start (HTTP ${answer.status}).`);
    const total = Number(answer.headers.get('content-length')) || bytes;
    const digest = createHash('sha512');
    let received = 0;
    let reported = -Infinity;
    await using target = await fs.open(file, 'w', 0o600);
    for await (const chunk of answer.body) {
      watch.heard();
      received += chunk.length;
      if (received > bytes * 1.5) throw new Error(`The download is bigger than ${name} should be.`);
      digest.update(chunk);
      await target.writeFile(chunk);
      if (performance.now() - reported < BETWEEN_REPORTS_MS) continue;
      reported = performance.now();
      report({ received, total, phase: 'download' });
    }
    if (`sha512-${digest.digest('base64')}` !== integrity)
      throw new Error(
        `The download is not the ${name} it should be (its checksum does not match), so it was not used.`,
      );
    report({ received, total, phase: 'unpack' });
  } finally {
    watch.end();
  }
}
