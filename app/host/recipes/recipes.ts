/*
 * Collects the text of a recipe in parts, then either reports on it or turns it into stored
 * designs. The parts are shared by the handlers of one recipeHandlers call, so the text must have
 * been added before a check or an import. Both hand it to readAside, but only the import asks for
 * built designs, stores them and files them in a collection. Trouble during either comes back as a
 * refusal instead of being thrown.
 */
import { cleanCollectionName } from '@vantelle/design-format/documents/collections';
import { foldText } from '@vantelle/design-format/words/fold-text';
import type { BuiltRecipe } from '@vantelle/recipes/build';
import type { Handlers, MadeRecipe, RecipeChannels, Refusal } from '@vantelle/host-bridge';
import { CollectionStore, type Vault } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import type { CoverRedraw } from '../designs/covers.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { textOf } from '../../base/read-arguments.ts';
import type { IncludedFonts } from '../../base/documents/included-fonts.ts';
import { readAside } from './read-aside.ts';

interface RecipeServices {
  fonts: Pick<IncludedFonts, 'all' | 'coming'>;
  covers: Pick<CoverRedraw, 'refreshCover'>;
}

const refusal = (code: string, message: string): Refusal => ({
  error: { code, message: message.slice(0, 300) },
});

/** Puts designs into the collection of this name, which comes to be when there is none. */
function fileUnder(library: string, name: string, designIds: string[]): string {
  const store = new CollectionStore(library);
  const wanted = foldText(cleanCollectionName(name));
  // Both names are folded before they are compared, so spellings that fold alike share a
  // collection. The name returned is the stored one, which may differ from the recipe's.
  const known = store.list().find((one) => foldText(one.name) === wanted);
  return (known ? store.add(known.id, { designIds }) : store.create(name, { designIds })).name;
}

/** Makes and files designs; when they can't be filed, none is kept. */
async function storeAll(vault: Vault, designs: readonly BuiltRecipe[], collection: string | null) {
  // The designs come first because a collection refers to them by id.
  const designIds = await vault.createDesigns(designs.map(({ document }) => document));
  try {
    return { designIds, collection: collection && fileUnder(vault.root, collection, designIds) };
  } catch (failure) {
    // Goes from the last design to the first. A removal that fails doesn't stop the rest, and the
    // caller still gets the failure that began it all.
    for (const id of designIds.toReversed()) {
      try {
        vault.remove(id);
      } catch {
        // The others still go.
      }
    }
    throw failure;
  }
}

async function makeDesigns(
  { vault, desktop }: HostContext,
  { fonts, covers }: RecipeServices,
  parts: readonly string[],
): Promise<MadeRecipe | Refusal> {
  // The library is listed only after this wait, so fonts that it brings in are counted.
  await fonts.all();
  const files = vault
    .listFonts()
    .map(({ name, family, ref }) => ({ name, family, ref, file: vault.resolve(ref) }));
  const { summary, designs } = await readAside(desktop, parts, { fonts: files, build: true });
  if (!summary)
    return refusal('RECIPE_INVALID', 'This recipe has problems to fix before it can be imported.');
  const made = await storeAll(vault, designs, summary.collection);
  // Reached only when storing and filing have succeeded. The method is passed without its object,
  // so it must work without being called on one.
  made.designIds.forEach(covers.refreshCover);
  // A font replaced in several designs is named once: A and B from one design and B from another
  // give A, B.
  const substitutedFonts = [...new Set(designs.flatMap(({ substituted }) => substituted))];
  return { ...made, substitutedFonts, leftOut: summary.leftOut };
}

export function recipeHandlers(host: HostContext, services: RecipeServices): Handlers<RecipeChannels> {
  const { vault, desktop } = host;
  const told = (failure: unknown): string => (tellDiskTrouble(failure, vault.root) as Error).message;
  let parts: string[] = [];
  return {
    'recipe:add': (part, isFirst) => {
      // Starts a new array instead of emptying the old one, because an import under way may still
      // hold that. Without a new first part the text stays, so a check can be followed by an
      // import of the same text.
      if (isFirst === true) parts = [];
      parts.push(textOf(part));
    },
    'recipe:check': async () => {
      // Names and families are enough here, as nothing is built; the import also passes the files.
      const fonts = [...vault.listFonts(), ...services.fonts.coming()].map(({ name, family }) => ({
        name,
        family,
      }));
      try {
        const { summary, issues } = await readAside(desktop, parts, { fonts, build: false });
        return { summary, issues };
      } catch (failure) {
        return refusal('UNKNOWN', told(failure));
      }
    },
    'recipe:import': () =>
      makeDesigns(host, services, parts).catch((failure) =>
        refusal('IMPORT_FAILED', `The import stopped and nothing was kept: ${told(failure)}`),
      ),
  };
}
