import type { FileChannels, Handlers, LibraryFont } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { assetUrl } from '../../base/documents/resolve-design.ts';
import type { IncludedFonts } from '../../base/documents/included-fonts.ts';

const { compare } = new Intl.Collator(undefined, { sensitivity: 'base' });

/** The library's fonts as windows list them; one whose file is gone is left out. */
export const fontRows = (vault: Vault): LibraryFont[] =>
  vault.listFonts().flatMap(({ family, name, source, ref, hash }) => {
    const url = assetUrl(vault, ref);
    return url === null ? [] : [{ family, name, source, url, tags: vault.assetTags(hash) }];
  });

/** Lists the application's own fonts, too, which are on their way into the library from now on: nobody waits for a slow disk. */
export const fontHandlers = (
  { vault }: HostContext,
  included: IncludedFonts,
): Pick<Handlers<FileChannels>, 'fonts:list'> => ({
  'fonts:list': () => {
    void included.all();
    const fonts = [...fontRows(vault), ...included.coming()];
    return fonts.toSorted((one, other) => compare(one.name, other.name));
  },
});
