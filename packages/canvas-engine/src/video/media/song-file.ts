import type { HostSound } from '../host.ts';
import { MIX_RATE } from '../sound.ts';
import { cut, soundOf } from './sound-file.ts';

/** What only the browser reads is decoded as a whole; it ends at the first damaged packet. */
async function readWhole(url: string): Promise<HostSound> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error('The file of the music is gone.');
  const whole = await new OfflineAudioContext(2, 1, MIX_RATE).decodeAudioData(await answer.arrayBuffer());
  return { seconds: whole.duration, part: async (from, seconds) => cut(whole, from, seconds) };
}

/** The sound of a file that is there to be heard: it may be of any kind that this browser knows. */
export async function songOf(url: string): Promise<HostSound> {
  const { openFile } = await import('./open-file.ts');
  const file = await openFile(url).catch(() => null);
  return file?.audio ? soundOf(url, file.audio) : readWhole(url);
}
