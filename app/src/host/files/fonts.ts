import type { FileChannels, Handlers, LibraryFont } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { HostContext } from '../context.ts';
import { assetUrl } from '../designs/resolve-design.ts';
import type { IncludedFonts } from '../templates/included-fonts.ts';

/** The library's fonts as windows list them; one whose file is gone is left out. */
export const fontRows = (vault: Vault): LibraryFont[] =>
  vault.listFonts().flatMap(({ family, name, source, ref, hash }) => {
    const url = assetUrl(vault, ref);
    return url === null ? [] : [{ family, name, source, url, tags: vault.assetTags(hash) }];
  });

/** The application's own fonts are among the library's before anybody sees the list. */
export const fontHandlers = (
  { vault }: HostContext,
  included: IncludedFonts,
): Pick<Handlers<FileChannels>, 'fonts:list'> => ({
  'fonts:list': async () => {
    await included.all();
    return fontRows(vault);
  },
});
