import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { DesktopError } from '../desktop-error.ts';
import type { Shell } from '../types.ts';
import { openProgram, runProgram } from './run-program.ts';

/** What a browser or a mail program opens; any other scheme could start whatever is registered for it. */
const OPENABLE = new Set(['https:', 'http:', 'mailto:', 'tel:']);

/** Hands addresses, files and folders to the programs that the person uses for them. */
export const systemShell: Shell = {
  async openAddress(address) {
    const url = URL.parse(address);
    if (!url || !OPENABLE.has(url.protocol))
      throw new DesktopError('cannot-open', `This address can't be opened in the browser: ${address}`);
    // An address to sign in with is a secret: errors end in the log.
    await open(url.href, url.protocol + (url.host && `//${url.host}`));
  },
  openFile: (file) => open(path.resolve(file)),
  async reveal(target) {
    const file = path.resolve(target);
    if (process.platform === 'darwin') await openProgram('open', ['-R', file]);
    else if (process.platform === 'win32') await openProgram('explorer.exe', [`/select,${file}`]);
    else await revealOnLinux(file);
  },
};

/** Opens it with the person's program for it; `shown` names it in messages. */
async function open(target: string, shown = target): Promise<void> {
  const [program, ...args] = {
    darwin: ['open'],
    win32: ['rundll32.exe', 'url.dll,FileProtocolHandler'],
    other: ['xdg-open'],
  }[process.platform === 'darwin' || process.platform === 'win32' ? process.platform : 'other'] as [
    string,
    ...string[],
  ];
  const { code, errors } = await openProgram(program, [...args, target]);
  if (code === 0) return;
  // These are many lines where the system has looked for one program after the other.
  if (errors) console.warn(`${program}:`, errors.trim().replaceAll(target, shown));
  const reason =
    code === undefined ? `The program ${program} is missing.` : 'No program of this computer opens it.';
  throw new DesktopError('cannot-open', `${shown} can't be opened. ${reason}`);
}

/** File managers take the request over the message bus; without one the folder opens, with nothing selected. */
async function revealOnLinux(file: string): Promise<void> {
  const { code } = await runProgram('dbus-send', [
    '--session',
    '--print-reply',
    '--dest=org.freedesktop.FileManager1',
    '/org/freedesktop/FileManager1',
    'org.freedesktop.FileManager1.ShowItems',
    `array:string:${pathToFileURL(file).href.replaceAll(',', '%2C')}`,
    'string:',
  ]);
  if (code !== 0) await open(path.dirname(file));
}
