import type { FileChannels, Handlers, LibraryFont } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { HostContext } from '../context.ts';
import { assetUrl } from '../designs/resolve-design.ts';

/** The library's fonts as windows list them; one whose file is gone is left out. */
export const fontRows = (vault: Vault): LibraryFont[] =>
  vault.listFonts().flatMap(({ family, name, source, ref, hash }) => {
    const url = assetUrl(vault, ref);
    return url === null ? [] : [{ family, name, source, url, tags: vault.assetTags(hash) }];
  });

export const fontHandlers = ({ vault }: HostContext): Pick<Handlers<FileChannels>, 'fonts:list'> => ({
  'fonts:list': () => fontRows(vault),
});
