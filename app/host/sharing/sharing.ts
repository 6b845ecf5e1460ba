/*
 * Answers the share channels of the desktop host. What a window sends is cleaned first, and the
 * channels then work on one shared set of services: the client for the share service, the records
 * of what links were made of, and the links being made now. The work runs inside answer, so a
 * missing service or a thrown error becomes a refusal that the window receives. Creating, listing
 * and updating are done by other modules; candidates, access codes and deletion are handled here.
 */
import path from 'node:path';
import { text } from '@vantelle/design-format';
import type { Handlers, ShareCandidates, ShareChannels } from '@vantelle/host-bridge';
import type { ProductStore } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { idOf, optionsOf, type Options } from '../../base/read-arguments.ts';
import { sealedFile } from '../sealed-file.ts';
import { candidatesIn } from './candidates.ts';
import { cleanExpiry, cleanLabel } from './clean-wishes.ts';
import { hasService, ShareClient } from './client.ts';
import { sharableDesign } from './compile-design.ts';
import { createShare } from './create-share.ts';
import { ageOf, changeSettings, listShares } from './list-shares.ts';
import { ownerKey } from './owner-key.ts';
import { answering, type SharingServices } from './services.ts';
import { noService } from './share-error.ts';
import { selectionFor } from './product-selection.ts';
import { ShareRecords } from './share-records.ts';
import { targetOf } from './share-target.ts';
import { updateShare } from './update-share.ts';

/** The channels of links to designs. */
export function shareHandlers(
  host: HostContext,
  products: Pick<ProductStore, 'get'>,
): Handlers<ShareChannels> {
  const { folders, secrets } = host.desktop;
  const keyFile = path.join(folders.userData, 'share-key');
  const keys = sealedFile(secrets, keyFile);
  // The key is fetched through a function, so it isn't read while the handlers are being set up.
  const client = new ShareClient(() => ({ key: ownerKey(keys, keyFile) }), host.version);
  const records = new ShareRecords(path.join(folders.userData, 'shares.json'));
  const services: SharingServices = { host, products, client, records, making: new Set() };
  const answer = <Answer>(work: () => Answer | Promise<Answer>) =>
    answering(host, () => {
      // Checked on each call and inside the work, so that it is answered as a refusal like other
      // failures.
      if (!hasService()) throw noService();
      return work();
    });
  return {
    'share:candidates': (source, withItems) => answer(() => candidatesOf(services, source, withItems)),
    // Without a key, no link was ever made here.
    'share:list': (source) =>
      answer(() => (keys.holds() ? listShares(services, source) : { shares: [], limits: {} })),
    'share:create': (wanted) => answer(() => createShare(services, optionsOf(wanted))),
    'share:update': (wanted) => answer(() => updateShare(services, optionsOf(wanted))),
    'share:stale': (shareId) => answer(() => ageOf(services, idOf(shareId))),
    'share:settings': (wanted) => answer(() => changeSettings(services, settingsIn(optionsOf(wanted)))),
    'share:delete': (shareId) => answer(() => deleteShare(services, idOf(shareId))),
    'share:access-create': (wanted) =>
      answer(async () => {
        const told = await client.call('access-create', accessIn(optionsOf(wanted)));
        return { code: text(told.code) };
      }),
    'share:access-revoke': (wanted) => {
      const { shareId, accessId } = optionsOf(wanted);
      return answer(() => client.call('access-revoke', { shareId: idOf(shareId), accessId: idOf(accessId) }));
    },
  };
}

function candidatesOf(services: SharingServices, sent: unknown, withItems: unknown): ShareCandidates {
  // No selection is passed, so what a product suggests starts from a cleaned empty one.
  const { designId, title, source, selection } = targetOf(services, sent);
  const { document } = sharableDesign(services.host.vault, designId);
  const about = { designId, title, pages: document.pages.length };
  if (withItems !== true) return about;
  const product = source.kind === 'product' ? services.products.get(source.id) : null;
  // Null for a plain design, which has no product to suggest anything.
  const suggested = product && selectionFor(product, document, selection);
  return { ...about, items: { ...candidatesIn(document), suggested } };
}

/**
 * Only what was sent is passed on, so a field left out stays as it is at the service. expiresAt
 * goes by its presence, since null means no end; a title of 130 characters is cut to 120.
 */
const settingsIn = (sent: Options): Options => ({
  shareId: idOf(sent.shareId),
  ...(typeof sent.title === 'string' && { title: sent.title.slice(0, 120) }),
  ...('expiresAt' in sent && { expiresAt: cleanExpiry(sent.expiresAt) }),
  ...((sent.status === 'active' || sent.status === 'disabled') && { status: sent.status }),
});

/**
 * A password that is empty or not text is left out altogether.
 */
const accessIn = (sent: Options): Options => ({
  shareId: idOf(sent.shareId),
  label: cleanLabel(sent.label),
  expiresAt: cleanExpiry(sent.expiresAt),
  ...(text(sent.password) && { password: sent.password }),
});

async function deleteShare({ client, records }: SharingServices, shareId: string): Promise<{ ok: true }> {
  // The service comes first: if this call fails, the record is kept and the link can still be
  // updated or deleted from here.
  await client.call('delete', { shareId });
  records.remove(shareId);
  return { ok: true };
}
