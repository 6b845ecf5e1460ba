import { execFile } from 'node:child_process';
import { fileURLToPath } from 'node:url';

/** The program that copied something hands it over itself, and may hang. */
const PATIENCE = 2000;
const MOST_BYTES = 128 * 1024 * 1024;

const FILES = 'text/uri-list';
/** Pictures that the browser leaves out, since it reads no other than PNG. */
const PICTURES = ['image/jpeg', 'image/webp', 'image/gif'];

/** What one of the programs prints: the kinds that are on the clipboard, or the data of one kind. */
interface Reader {
  program: string;
  kinds: string[];
  data(kind: string): string[];
}

const READERS: Readonly<Record<'wayland' | 'x11', Reader>> = {
  wayland: {
    program: 'wl-paste',
    kinds: ['--list-types'],
    data: (kind) => ['--no-newline', '--type', kind],
  },
  x11: {
    program: 'xclip',
    kinds: ['-selection', 'clipboard', '-out', '-target', 'TARGETS'],
    data: (kind) => ['-selection', 'clipboard', '-out', '-target', kind],
  },
};

/** Nothing where the program is missing or finds nothing. */
const print = (program: string, args: string[]): Promise<Buffer> =>
  new Promise((resolve) => {
    const options = { encoding: 'buffer', timeout: PATIENCE, maxBuffer: MOST_BYTES } as const;
    execFile(program, args, options, (failure, output) => resolve(failure ? Buffer.alloc(0) : output));
  });

/** The data of the first of these kinds that is on the clipboard. */
async function read(wanted: readonly string[]): Promise<Buffer | null> {
  const { program, kinds, data } = READERS[process.env.WAYLAND_DISPLAY ? 'wayland' : 'x11'];
  const there = (await print(program, kinds)).toString().split('\n');
  const kind = wanted.find((one) => there.includes(one));
  const found = kind ? await print(program, data(kind)) : null;
  return found?.length ? found : null;
}

export const copiedPictureOnLinux = (): Promise<Buffer | null> => read(PICTURES);

/** The first file that a file manager copied. */
export async function copiedFileOnLinux(): Promise<string | null> {
  const lines = (await read([FILES]))?.toString().split(/\r?\n/) ?? [];
  const address = URL.parse(lines.find((line) => line && !line.startsWith('#')) ?? '');
  return address?.protocol === 'file:' && !address.host ? fileURLToPath(address) : null;
}
