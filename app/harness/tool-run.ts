import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import type { HostContext } from '../base/context.ts';

/** Drives the window; answers whether all has held. */
export type ToolRun = (host: HostContext) => Promise<boolean>;

/** The first one that is asked for runs. */
const TOOL_RUNS: [mode: string, load: () => Promise<ToolRun>][] = [
  ['--selftest', async () => (await import('./selftest.ts')).selfTest],
  ['--smoke', async () => (await import('./smoke.ts')).smokeRun],
  ['--perf', async () => (await import('./perf.ts')).perfRun],
  ['--probe-ui49-guides', async () => (await import('./guide-drag.ts')).guideDragRun],
  ['--probe', async () => (await import('./probe.ts')).probeRun],
  ['--press', async () => (await import('./panels.ts')).pressRun],
  ['--sheet', async () => (await import('./panels.ts')).sheetRun],
];

/**
 * The run that the command line asks for. Nobody watches it: from here on nothing is shown beside the window, and the
 * person's own files and accounts, and the versions on the web, are left alone.
 */
export function toolRun(desktop: Desktop): ToolRun {
  const nothing = async (): Promise<void> => {};
  Object.assign(desktop.shell, { openAddress: nothing, openFile: nothing, reveal: nothing });
  desktop.dialogs.ask = async ({ cancelId, buttons = [] }) => cancelId ?? Math.max(0, buttons.length - 1);
  desktop.folders.downloads = path.join(desktop.folders.userData, 'downloads');
  process.env.PELLU_NO_UPDATE = '1';
  process.env.PELLU_ETSY_API ||= 'off';
  return async (host) => {
    const load = TOOL_RUNS.find(([mode]) => process.argv.includes(mode))?.[1];
    // One without a run would leave a window open that nobody looks at.
    if (!load) throw new Error('This version of Vantelle has no such run.');
    const run = await load();
    return run(host);
  };
}
