import type { FileChannels, Handlers } from '@vantelle/host-bridge';
import type { HostContext } from './context.ts';
import { assetUrl } from './resolve-design.ts';

export const fileHandlers = ({ vault }: HostContext): Handlers<FileChannels> => ({
  'fonts:list': () =>
    vault.listFonts().flatMap(({ family, name, source, ref, hash }) => {
      const url = assetUrl(vault, ref);
      return url === null ? [] : [{ family, name, source, url, tags: vault.assetTags(hash) }];
    }),
});
