import { DesktopError } from './desktop-error.ts';
import type { Desktop, DesktopOptions } from './types.ts';

/** Null when the application already runs: it has received this run's link and come to the front. */
export async function startDesktop(options: DesktopOptions): Promise<Desktop | null> {
  throw new DesktopError('browser-failed', `${options.name} has no window host yet.`);
}
