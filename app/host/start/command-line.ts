import path from 'node:path';
import { USUAL_LIBRARY } from '@vantelle/desktop';
import { SCHEME } from './link-scheme.ts';

/** The switches that start the application as a tool: it drives itself and ends with an exit code. */
const TOOL_MODES = ['--selftest', '--probe', '--press', '--sheet', '--perf', '--smoke'];

/** The switches that take a value, and those that change something of a run. */
const OTHERS = [
  '--vault',
  '--design',
  '--probe-ui49-guides',
  '--import',
  '--smoke-out',
  '--collage-only',
  '--mockups-only',
  '--files-only',
  '--keyboard-only',
  '--link-only',
  '--phone-only',
  '--prices-only',
  '--set-only',
  '--share-only',
  '--template-only',
  '--video-only',
  '--etsy-mock',
  '--products-mock',
  '--help',
];

const HELP = `Vantelle: design cards, signs, stickers and more on your own computer.

  --vault=FOLDER   open the library in this folder
  --help           show these lines

Without a switch, Vantelle opens your own library.`;

/**
 * The arguments up to a link. Any web page can write one, and Windows takes what follows a quotation mark in it for further
 * arguments: these would open another library, or let the application drive itself.
 */
export function upToLink(args: readonly string[]): string[] {
  const link = args.findIndex((arg) => arg.toLowerCase().startsWith(`${SCHEME}:`));
  return link < 0 ? [...args] : args.slice(0, link + 1);
}

/** What to print in place of opening the window, and the exit code; null when there is nothing to say. */
export function answerInstead(args: string[]): { text: string; code: number } | null {
  if (args.includes('--help')) return { text: HELP, code: 0 };
  const known = [...TOOL_MODES, ...OTHERS];
  const unknown = args.find((arg) => arg.startsWith('--') && !known.includes(arg.split('=')[0]!));
  return unknown ? { text: `Vantelle has no switch ${unknown}. --help lists them.`, code: 2 } : null;
}

/** Whether the run was started by one of the tool switches. */
export const isToolRun = (args: string[] = process.argv.slice(2)): boolean =>
  TOOL_MODES.some((mode) => args.includes(mode));

/** The values of every `--<name>=<value>` argument, in order. */
export const valuesOf = (name: string, args: string[] = process.argv.slice(2)): string[] =>
  args.filter((arg) => arg.startsWith(`--${name}=`)).map((arg) => arg.slice(name.length + 3));

export interface LibraryChoice {
  args: string[];
  packaged: boolean;
  userData: string;
}

/** The library folder: `--vault=<dir>`, in a run from the sources the first plain argument, else `vault` beside the settings. */
export function vaultFromArgs({ args, packaged, userData }: LibraryChoice): string {
  const named = valuesOf('vault', args)[0];
  if (named) return path.resolve(named);
  const [first] = args;
  // A link that the system hands over stands where a folder would. Any web page can write one: it names no folder.
  if (!packaged && first && !first.startsWith('--') && !/^[a-z]{2,}:/i.test(first))
    return path.resolve(first);
  return path.join(userData, USUAL_LIBRARY);
}
