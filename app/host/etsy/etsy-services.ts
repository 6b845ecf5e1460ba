import path from 'node:path';
import type { HostContext } from '../../base/context.ts';
import { chooseService } from './choose-service.ts';
import { EtsyFolder } from './etsy-folder.ts';
import { Journal, sendingFiles, sendingsInMemory } from './journal.ts';
import { listingLinks } from './listing-links.ts';
import { PhotoCopies } from './photo-copies.ts';
import type { EtsyServices } from './services.ts';

/** What selling on Etsy needs during a run. */
export function etsyServices(host: HostContext): EtsyServices {
  const folder = new EtsyFolder(host.vault.root);
  const copies = new PhotoCopies(folder, host.desktop.folders.userData);
  const service = chooseService(host);
  // What an invented shop gets is forgotten with the run, as the shop is.
  const isInvented = service.kind === 'mock';
  const sent = isInvented ? sendingsInMemory() : sendingFiles(path.join(folder.root, 'sent'));
  const links = listingLinks(host.vault, service);
  return { host, folder, copies, service, links, journal: new Journal(sent) };
}
