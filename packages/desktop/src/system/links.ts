import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { WAYLAND_CLASS } from '../browser/window-class.ts';
import { Listeners } from '../connection/peer.ts';
import type { DesktopOptions } from '../types.ts';
import { runProgram } from './run-program.ts';

/** The link of the application's own scheme among the arguments of a start. */
export const linkAmong = (args: string[], scheme: string): string | undefined =>
  args.find((arg) => arg.toLowerCase().startsWith(`${scheme}:`));

type Application = Pick<DesktopOptions, 'name' | 'linkScheme' | 'icon'>;

/**
 * Tells the system to start this program for links of its scheme. On macOS only an installed application can say so,
 * in its own description.
 */
export async function registerLinks(application: Application): Promise<void> {
  const command = [process.execPath, process.argv[1]!];
  if (process.platform === 'linux') await registerOnLinux(application, command);
  else if (process.platform === 'win32') await registerOnWindows(application, command);
}

/** A word of a desktop entry's command, in its quotes. */
const quoted = (word: string): string => `"${word.replace(/[\\"`$]/g, '\\$&').replaceAll('%', '%%')}"`;

/** The entries also give the windows their picture in the task bar, which knows them by their class. */
async function registerOnLinux(
  { name, linkScheme: scheme, icon }: Application,
  command: string[],
): Promise<void> {
  const entry = (windowClass: string, ...more: string[]): string =>
    [
      '[Desktop Entry]',
      'Type=Application',
      `Name=${name}`,
      `Exec=${command.map(quoted).join(' ')} %u`,
      ...more,
      `StartupWMClass=${windowClass}`,
      ...(icon ? [`Icon=${icon}`] : []),
      'NoDisplay=true',
      '',
    ].join('\n');
  const links = `${scheme}-links.desktop`;
  writeEntry(`${WAYLAND_CLASS}.desktop`, entry(WAYLAND_CLASS));
  if (writeEntry(links, entry(name, `MimeType=x-scheme-handler/${scheme};`)))
    await runProgram('xdg-mime', ['default', links, `x-scheme-handler/${scheme}`]);
}

/** Puts an entry among the person's own; false when it is there already. */
function writeEntry(name: string, entry: string): boolean {
  const data = process.env.XDG_DATA_HOME || path.join(os.homedir(), '.local', 'share');
  const file = path.join(data, 'applications', name);
  if (fs.existsSync(file) && fs.readFileSync(file, 'utf8') === entry) return false;
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(`${file}.new`, entry);
  fs.renameSync(`${file}.new`, file);
  return true;
}

async function registerOnWindows(
  { name, linkScheme: scheme }: Application,
  command: string[],
): Promise<void> {
  const key = `HKCU\\Software\\Classes\\${scheme}`;
  const set = (...args: string[]): Promise<unknown> => runProgram('reg.exe', ['add', ...args, '/f']);
  await set(key, '/ve', '/d', `URL:${name}`);
  await set(key, '/v', 'URL Protocol', '/d', '');
  const quotedCommand = command.map((word) => `"${word}"`).join(' ');
  await set(`${key}\\shell\\open\\command`, '/ve', '/d', `${quotedCommand} "%1"`);
}

/** Links wait until somebody listens. */
export class LinkInbox {
  readonly first?: string;
  onArrival = (): void => {};
  private readonly waiting: string[] = [];
  private readonly listeners = new Listeners();
  private heard = false;

  constructor(first?: string) {
    this.first = first;
    if (first) this.waiting.push(first);
  }

  /**
   * A later start has handed over its link, or nothing but the wish to see the application. Any web page can make such a
   * link: whoever listens decides whether the application comes to the front for it.
   */
  arrive(link: string): void {
    if (!link) this.onArrival();
    else if (this.heard) this.listeners.emit('link', link);
    else this.waiting.push(link);
  }

  listen(listener: (link: string) => void): void {
    this.heard = true;
    this.listeners.add('link', (link) => listener(String(link)));
    for (const link of this.waiting.splice(0)) this.listeners.emit('link', link);
  }
}
