import type { ToolAnswer } from '@vantelle/host-bridge';
import { numeric } from '@vantelle/design-format';
import { textIn } from '../../../services/tool-calls/arguments.ts';
import { ShapeLibrary } from '../sidebar/shapes/shape-library.ts';
import { short, type PageCall } from './page-call.ts';
import { placeIn } from './placing.ts';

/** Pieces that the person has made or brought themselves. */
const OWN = /^(mine|upload):/;

export async function searchIllustrations({ args, get }: PageCall): Promise<ToolAnswer> {
  const library = get(ShapeLibrary);
  const art = await library.ready();
  return { ...art.searchArt(library.tabs(), textIn(args, 'search') ?? '', numeric(args.limit) ?? undefined) };
}

export async function addIllustration(call: PageCall): Promise<ToolAnswer> {
  const library = call.get(ShapeLibrary);
  const key = textIn(call.args, 'key') ?? '';
  const put = placeIn(call);
  return call.after(library.ready(), async () => {
    const entry = OWN.test(key) ? null : library.find(key);
    if (!entry) throw new Error(`No drawing "${key}". Use search_illustrations for keys.`);
    const added = await call.add('drawing', () => library.add(key), put);
    return call.changed(added, `added “${short(entry.name)}”`);
  });
}
