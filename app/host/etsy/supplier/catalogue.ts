import { typedWords } from '@vantelle/design-format/words/best-first';
import { foldText } from '@vantelle/design-format/words/fold-text';
import type { BlueprintSummary, CatalogueFill, PrintifyCatalogue } from '@vantelle/host-bridge';
import type { FulfillmentProvider } from '../../products/provider.ts';
import { EtsyError } from '../errors.ts';
import { fromBlueprint } from './from-blueprint.ts';

/** Whether each typed word begins a word of the product's or its maker's name. */
function isNamed({ title, brand, model }: BlueprintSummary, words: readonly string[]): boolean {
  const named = foldText(`${title} ${brand} ${model}`).split(/[^\p{L}\p{N}]+/u);
  return words.every((word) => named.some((part) => part.startsWith(word)));
}

/** Finds products by their number or name; the catalogue is never listed whole. */
export async function searchCatalogue(
  provider: FulfillmentProvider,
  query: string,
): Promise<Extract<PrintifyCatalogue, { connected: true }>> {
  const all = await provider.listBlueprints();
  const number = /^\s*#?\s*(\d+)\s*$/.exec(query)?.[1];
  const words = typedWords(query).flatMap((word) => word.split(/[^\p{L}\p{N}]+/u).filter(Boolean));
  const numbered = all.filter(({ id }) => String(id) === number);
  const named = words.length ? all.filter((one) => !numbered.includes(one) && isNamed(one, words)) : [];
  const found = [...numbered, ...named];
  const mock = provider.kind === 'mock';
  const blueprints = found.slice(0, 100);
  return { connected: true, mock, query, blueprints, found: found.length, total: all.length };
}

/** The id of a catalogue's product that a window sent. */
export function blueprintId(sent: unknown): number {
  const id = Number(sent);
  if (!Number.isSafeInteger(id) || id < 1) throw new EtsyError('UNKNOWN', { detail: 'bad blueprint id' });
  return id;
}

/** Fills the form for a partner with a product of the catalogue, as one of its print providers makes it. */
export async function fillFromCatalogue(
  provider: FulfillmentProvider,
  id: number,
  wanted: unknown,
): Promise<CatalogueFill> {
  const [blueprint, providers] = await Promise.all([provider.getBlueprint(id), provider.getProviders(id)]);
  const printer = providers.find((one) => one.id === Number(wanted)) ?? providers[0] ?? null;
  const variants = printer ? await provider.getVariants(id, printer.id) : [];
  const fill = fromBlueprint(blueprint, variants, printer);
  return { connected: true, blueprintId: id, providers, providerId: printer?.id ?? null, ...fill };
}
