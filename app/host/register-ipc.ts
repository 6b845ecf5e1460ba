/*
 * Builds the services behind the window's channels, joins their handlers into one table and serves
 * it. Services that several features need are made once and handed to each, so that these work on
 * the same state. Larger features are imported inside functions given to loadedWhenAsked or
 * whenAsked instead of at the top. Files that the window asks for by address take a separate path,
 * through a list of finders tried in order. Failures of served handlers pass through
 * tellDiskTrouble on their way out.
 */
import path from 'node:path';
import {
  chatOperations,
  etsyOperations,
  exportOperations,
  productOperations,
  readOptions,
  recipeOperations,
  serve,
  shareOperations,
  type Channels,
  type HostHandlers,
} from '@vantelle/host-bridge';
import { intakeHandlers } from './files/asset-intake.ts';
import { AiConnection } from './ai/connection.ts';
import { aiHandlers } from './ai/handlers.ts';
import { ToolCalls } from './ai/tool-calls.ts';
import { collectionHandlers } from './designs/collections.ts';
import type { HostContext } from '../base/context.ts';
import { coverFiles, CoverRedraw, DrawingQueue } from './designs/covers.ts';
import { exportDesign } from '../exports/design-package.ts';
import { importDesigns } from './design-packages/design-import.ts';
import { designHandlers } from './designs/designs.ts';
import { tellDiskTrouble } from './disk-trouble.ts';
import { knownDrawings } from './drawings/known-drawings.ts';
import { plainDrawings } from './drawings/plain-drawings.ts';
import { etsyServices } from './etsy/etsy-services.ts';
import { fileActionHandlers } from './files/file-actions.ts';
import { fileListHandlers } from './files/file-lists.ts';
import { fontHandlers } from './files/fonts.ts';
import { deletedFiles } from './files/deleted-files.ts';
import { PageCopies } from './files/page-copies.ts';
import { SmallCopies } from './files/small-copies.ts';
import { loadedWhenAsked, whenAsked } from './loaded-when-asked.ts';
import { createMockups } from './mockups/mockup-library.ts';
import { mockupHandlers } from './mockups/mockups.ts';
import { notingPictures } from './mockups/noted-exports.ts';
import { BackgroundModel } from './models/background-model.ts';
import { ModelPacks } from './models/model-packs.ts';
import { modelHandlers } from './models/models.ts';
import { followPages } from './products/follow-pages.ts';
import { listingOwner } from './products/own-listings.ts';
import { namesUsing } from './products/names-using.ts';
import { productFiles } from './products/product-files.ts';
import { profileHandlers } from './profile/profile.ts';
import { APP_ASSETS, MODEL_WORKER } from '../base/paths.ts';
import { idOf, optionsOf } from '../base/read-arguments.ts';
import { purchaseHandlers, purchaseServices } from './purchases/purchases.ts';
import { recoveryHandlers, type RecoveryFiles } from './designs/recovery.ts';
import { sealedFile } from './sealed-file.ts';
import { StockClient } from './stock/client.ts';
import { stockHandlers } from './stock/stock.ts';
import { IncludedFonts } from '../base/documents/included-fonts.ts';
import { myTemplateHandlers } from './templates/my-templates.ts';
import { TextTemplates, textTemplateHandlers } from './templates/text-templates.ts';
import { updateHandlers } from './updates/updates.ts';
import { VideoTemplates, videoTemplateHandlers } from './video/templates.ts';
import { videoHandlers } from './video/videos.ts';
import { windowHandlers } from './window/window.ts';

function stockClient({ desktop }: HostContext): StockClient {
  const { userData } = desktop.folders;
  // The key lies beside the client's folder, not in it: a userData of /data gives /data/stock-key
  // and /data/stock.
  const keyFile = path.join(userData, 'stock-key');
  // Reading this place gives null both when there is no key and when it can't be decrypted, so the
  // client can't tell the two apart from get alone.
  const keys = sealedFile(desktop.secrets, keyFile);
  return new StockClient(path.join(userData, 'stock'), keys);
}

/** Puts every channel of the window bridge in place, before the editor's page loads. */
export function registerIpc(host: HostContext, recovery: RecoveryFiles): void {
  const stock = stockClient(host);
  const copies = new SmallCopies(host.vault, host.desktop.folders.userData);
  const etsy = etsyServices(host);
  const products = productFiles(host);
  // Both the product channels and the Etsy channels wait for this, so whichever is used needs the
  // products module loaded.
  const selling = whenAsked(async () => {
    const { allProductHandlers, productServices } = await import('./products/products.ts');
    // The product services get two narrow functions instead of the whole Etsy service: one lists
    // drafts, the other asks what is noted for a design and a listing.
    const parts = {
      etsyDrafts: () => etsy.folder.drafts(),
      notedOnEtsy: (designId: string, listingId: number) => etsy.journal.noted(designId, listingId),
    };
    const services = productServices(host, parts, products);
    // Provider and handlers come from the same services object, so Etsy and the product channels
    // don't work on separate ones.
    return { provider: services.provider, handlers: allProductHandlers(host, services) };
  });
  const purchases = purchaseServices(host);
  // The order matters: when two of these could answer an address, the earlier one does.
  const made = [
    stock.pictures,
    purchases.pictures,
    products.pictures,
    etsy.copies,
    copies,
    new PageCopies(host.vault, host.desktop.folders.userData),
    coverFiles(host),
    plainDrawings(host),
    knownDrawings(host),
    deletedFiles(host.vault),
  ];
  host.desktop.makeFiles(async (address, asker) => {
    for (const { find } of made) {
      // They are asked one after another, and the first file ends the search. An address that the
      // first nine don't know reaches the deleted files last; if those have nothing either, the
      // answer is null.
      const file = await find(address, asker);
      if (file) return file;
    }
    return null;
  });
  // One object serves the text templates, designs, fonts, recipes and video templates.
  const includedFonts = new IncludedFonts(host.vault);
  const templates = new TextTemplates(includedFonts);
  const model = new BackgroundModel(APP_ASSETS, MODEL_WORKER, host.desktop.startWorker);
  const mockups = createMockups({ assetsDir: APP_ASSETS });
  // Shared by the design and mockup handlers, so both put their drawings into one queue.
  const pageThumbQueue = new DrawingQueue();
  // Designs, recipes, purchases and design imports all redraw covers through this one object.
  const covers = new CoverRedraw(host);
  const packs = new ModelPacks(path.join(host.desktop.folders.userData, 'models'));
  // The AI connection and the chat handlers use the same tool calls.
  const toolCalls = new ToolCalls(host);
  const aiConnection = new AiConnection(host, toolCalls);
  // Of two entries for the same channel, the later would silently replace the earlier, so a new
  // group must not repeat a name.
  const handlers: HostHandlers = {
    ...designHandlers(host, {
      covers,
      pageThumbQueue,
      fonts: includedFonts,
      usingDesigns: namesUsing(products.store),
      followPages: followPages(products),
      recovery,
    }),
    ...profileHandlers(host),
    ...recoveryHandlers(host, recovery),
    ...collectionHandlers(host, (id) => products.store.get(id) !== null),
    ...loadedWhenAsked(productOperations, async () => (await selling()).handlers),
    ...loadedWhenAsked(etsyOperations, async () => {
      const { etsyHandlers } = await import('./etsy/etsy.ts');
      // Waits for the product services too, because the Etsy handlers need their provider.
      const { provider } = await selling();
      return etsyHandlers(etsy, provider, (listingId) => listingOwner(products, listingId));
    }),
    ...fontHandlers(host, includedFonts),
    ...loadedWhenAsked(recipeOperations, async () => {
      const { recipeHandlers } = await import('./recipes/recipes.ts');
      // These handlers keep the parts of a recipe between calls, so adding, checking and importing
      // must all reach the same set.
      return recipeHandlers(host, { fonts: includedFonts, covers });
    }),
    ...textTemplateHandlers(templates),
    ...myTemplateHandlers(host.vault, templates),
    ...videoHandlers(host),
    ...videoTemplateHandlers(new VideoTemplates(host.vault, includedFonts)),
    ...intakeHandlers(host, mockups),
    ...fileListHandlers(host),
    ...fileActionHandlers(host),
    ...stockHandlers(host, stock),
    ...modelHandlers(model, packs),
    ...aiHandlers(host, aiConnection),
    ...loadedWhenAsked(chatOperations, async () => {
      const { chatHandlers } = await import('./chat/handlers.ts');
      // The method is handed over on its own and would lose its object without bind.
      return chatHandlers(host, toolCalls.call.bind(toolCalls));
    }),
    ...mockupHandlers(host, mockups, pageThumbQueue),
    ...loadedWhenAsked(shareOperations, async () => {
      const { shareHandlers } = await import('./sharing/sharing.ts');
      return shareHandlers(host, products.store);
    }),
    ...purchaseHandlers(host, purchases, covers),
    ...updateHandlers(host),
    ...windowHandlers(host),
    ...notingPictures(
      host,
      loadedWhenAsked(exportOperations, async () => {
        const { exportHandlers } = await import('../exports/exports.ts');
        return exportHandlers(host, (designId) => etsy.folder.storedDraft(designId));
      }),
    ),
    'design:import': (paths, options) => importDesigns(host, covers, paths, optionsOf(options)),
    'design:export': (id, options) => exportDesign(host, idOf(id), readOptions('pellu', options)),
  };
  // Has the same shape as the desktop's own handle, so serve can use it in its place and needn't
  // know of the added error handling.
  const handle: typeof host.desktop.handle = (channel, handler) =>
    host.desktop.handle(channel, async (...args) => {
      try {
        // The await is needed: if the promise were returned as it is, a later rejection would
        // leave this block uncaught and skip the translation below.
        return await handler(...args);
      } catch (failure) {
        // Gets the library's folder along with the failure and throws on whatever tellDiskTrouble
        // makes of it.
        throw tellDiskTrouble(failure, host.vault.root);
      }
    });
  // Comes after the whole table is built, so no channel is served before the services behind it
  // exist.
  serve<Channels>(handle, handlers);
  // A message and not a served channel, so it doesn't go through the wrapper above.
  host.desktop.onMessage('app:ask-ready', host.questions.windowIsReady);
  // Nothing waits for this; registering ends while the connection is still being resumed.
  void aiConnection.resume();
}
