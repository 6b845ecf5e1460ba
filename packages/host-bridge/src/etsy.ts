/*
 * Joins the channel maps of the Etsy modules into one type and gives their channels short method
 * names under `etsy`. The two halves meet in the channel string: a name in the table leads to the
 * string, and the string is the key of the call's signature in the joined type. All imports are
 * types, so the table is all that is left of this at run time.
 */
import type { EtsyPackageChannels, EtsyPhotoChannels } from './etsy-files.ts';
import type { EtsyAiChannels, EtsyListingChannels } from './etsy-listing.ts';
import type { EtsySendingChannels } from './etsy-sending.ts';
import type { EtsyShopChannels } from './etsy-shop.ts';
import type { EtsySupplierChannels } from './etsy-supplier.ts';

/**
 * The maps need distinct channel names: a name in two of them would raise no error here, its two
 * signatures would merge into an overload.
 */
export type EtsyChannels = EtsyShopChannels &
  EtsyListingChannels &
  EtsyAiChannels &
  EtsyPhotoChannels &
  EtsyPackageChannels &
  EtsySendingChannels &
  EtsySupplierChannels;

/**
 * `as const` keeps each value a literal type such as 'etsy:setup:create', which can look up its
 * signature; as a plain `string` it couldn't.
 */
export const etsyOperations = {
  etsy: {
    status: 'etsy:status',
    connect: 'etsy:connect',
    disconnect: 'etsy:disconnect',
    currency: 'etsy:currency',
    taxonomy: 'etsy:taxonomy',
    setup: 'etsy:setup',
    createSetup: 'etsy:setup:create',
    attributes: 'etsy:attributes',
    sections: 'etsy:sections',
    open: 'etsy:open',
    saveDraft: 'etsy:draft:save',
    titles: 'etsy:titles',
    assist: 'etsy:assist',
    removeListing: 'etsy:listing:remove',
    openListing: 'etsy:open-listing',
    aiPrompt: 'etsy:ai:prompt',
    aiRead: 'etsy:ai:read',
    aiPicture: 'etsy:ai:picture',
    prepareImages: 'etsy:images:prepare',
    addImages: 'etsy:images:add',
    removeImage: 'etsy:images:remove',
    madeImages: 'etsy:images:made',
    refreshImages: 'etsy:images:refresh',
    addVideo: 'etsy:video:add',
    removeVideo: 'etsy:video:remove',
    mockups: 'etsy:mockups:list',
    makeMockups: 'etsy:mockups:make',
    prepareFiles: 'etsy:package:prepare',
    saveLinks: 'etsy:package:links',
    keepFile: 'etsy:package:keep',
    savePackage: 'etsy:package:save',
    planPersonalization: 'etsy:personalization:plan',
    sentListing: 'etsy:sent',
    settleListing: 'etsy:settle',
    createDraft: 'etsy:draft:create',
    publish: 'etsy:publish',
    supplierPrintify: 'etsy:supplier:printify',
    supplierPrintifySearch: 'etsy:supplier:printify:search',
    supplierPrintifyUse: 'etsy:supplier:printify:use',
    supplierPrintifyCatalog: 'etsy:supplier:printify:catalog',
    supplierPrintifyBlueprint: 'etsy:supplier:printify:blueprint',
    supplierTable: 'etsy:supplier:table',
    supplierOpenLink: 'etsy:supplier:open-link',
  },
} as const;
