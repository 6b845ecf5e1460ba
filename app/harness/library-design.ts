import type { ListedDesign } from '@vantelle/vault';
import { valuesOf } from '../host/start/command-line.ts';
import type { HostContext } from '../base/context.ts';
import { EDITOR_HTML } from '../base/paths.ts';
import { passProfileSheet, until } from './editor-window.ts';
import { pressing } from './given-answers.ts';

const NEWEST = 50;

/** The design that `--design=<id>` names, else the newest with several pages, else the newest; none of the studios'. */
function chosenDesign({ vault }: HostContext): ListedDesign {
  const designs = vault.list({ limit: NEWEST }).filter(({ made_with }) => !made_with);
  const [wanted] = valuesOf('design');
  const design = wanted
    ? designs.find(({ id }) => id === wanted)
    : (designs.find(({ page_count }) => page_count > 1) ?? designs[0]);
  if (design) return design;
  throw new Error(wanted ? `The ${NEWEST} newest designs have no ${wanted}.` : 'The library has no designs.');
}

/** Gives up whatever isn't saved, without a question. */
export function discardChanges({ questions }: HostContext): void {
  questions.askInApp = pressing(/^(Don't save|Discard)$/, questions.askInApp);
}

/** Shows a design of the library in the editor, and waits until its page stands. */
export async function openLibraryDesign(host: HostContext): Promise<ListedDesign> {
  const design = chosenDesign(host);
  const window = host.mainWindow!;
  discardChanges(host);
  await passProfileSheet(window, 'Probe');
  const { id, name, page_count, width, height } = design;
  console.log(`opening "${name}" — ${page_count} page(s), ${width}x${height}`);
  const open = encodeURIComponent(JSON.stringify({ ids: [id], active: id, page: 0 }));
  // From another page: one that is only loaded again opens what it had open itself.
  await window.load('data:text/html,');
  await window.load(`${EDITOR_HTML}#again=${open}`);
  await until(() => window.evaluate('window.quorrinCanvas?.getObjects().length > 0'), 'The design’s page');
  return design;
}
