/*
 * Connects the stock client to the channels that a window calls. Searching and setting a key go
 * through orRefusal, which turns a StockError into an ordinary answer with its code and message,
 * so the window can show the reason; on the other channels a failure stays a failure. Adding a hit
 * downloads its file first and then puts it into the library for the given design.
 */
import type { Handlers, StockChannels, StockErrorCode, StoredStock } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { addTo, nameOf } from '../files/add-to-library.ts';
import { PICTURE_TYPES } from '../files/media-types.ts';
import { idOf, optionsOf, type Options } from '../../base/read-arguments.ts';
import type { StockClient } from './client.ts';
import { StockError } from './stock-error.ts';

interface Refused {
  code: StockErrorCode;
  message: string;
}

/** The work's answer, or the form in which a channel tells that the client refused. */
const orRefusal = <T, R>(work: Promise<T>, form: (refused: Refused) => R): Promise<T | R> =>
  work.catch((failure: unknown) => {
    // Only the code and the message are passed on; the cause of the error stays on this side.
    if (failure instanceof StockError) return form({ code: failure.code, message: failure.message });
    // Whatever is no StockError goes on as a rejection, so a defect isn't shown as a refusal by
    // the service.
    throw failure;
  });

async function addStock(
  host: HostContext,
  client: StockClient,
  designId: string,
  hit: Options,
): Promise<StoredStock> {
  const { bytes: content, ext, name, video } = await client.download(hit);
  const { hash, ref, url, bytes } = await addTo(host, designId, content, { ext, source: 'stock', name });
  // The type follows from the file's extension: a clip with "mp4" becomes "video/mp4", and a
  // picture whose extension isn't in the table counts as JPEG.
  const mime = video ? `video/${ext}` : (PICTURE_TYPES[ext] ?? 'image/jpeg');
  return { ref, url, name: nameOf(host, hash, name), mime, hash, bytes };
}

/** The channels of the stock-photo service, and its pictures' addresses. */
export const stockHandlers = (host: HostContext, client: StockClient): Handlers<StockChannels> => ({
  'stock:status': () => client.status(),
  'stock:search': (query) =>
    orRefusal(
      client.search(optionsOf(query)).then((page) => ({ ok: true as const, ...page })),
      (refused) => ({ ok: false as const, ...refused }),
    ),
  'stock:add': (id, hit) => addStock(host, client, idOf(id), optionsOf(hit)),
  'stock:set-key': (key) => orRefusal(client.setOwnKey(key), (error) => ({ error })),
  'stock:remove-key': () => client.removeOwnKey(),
});
