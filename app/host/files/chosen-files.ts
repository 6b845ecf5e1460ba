import path from 'node:path';
import type { HostContext } from '../../base/context.ts';
import { textsOf } from '../../base/read-arguments.ts';

/** The files that a window names. Each must be one that the person has chosen: a page may open no other on its own. */
export function chosenFiles({ desktop }: Pick<HostContext, 'desktop'>, named: unknown): string[] {
  const files = textsOf(named).filter(Boolean);
  const strange = files.find((file) => !desktop.wasChosen(file));
  if (strange) throw new Error(`${path.basename(strange)} has to be chosen again.`);
  return files;
}
