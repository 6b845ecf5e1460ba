import type { HostSound } from '../host.ts';
import { sizeOfFile } from './file-bytes.ts';
import { soundOf } from './sound-file.ts';

/** The sound of a file that is there to be heard. Rejects for one that can't be read piece by piece. */
export async function songOf(url: string): Promise<HostSound> {
  const { openFile } = await import('./open-file.ts');
  const file = await openFile(url).catch(() => null);
  if (file?.audio) return soundOf(url, file.audio);
  file?.close();
  const isThere = await sizeOfFile(url).then(Boolean, () => false);
  throw new Error(isThere ? 'The file of the music can’t be read.' : 'The file of the music is gone.');
}
