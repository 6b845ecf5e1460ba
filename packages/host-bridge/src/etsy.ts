import type { EtsyLink, Variable } from '@vantelle/design-format';
import type { PackageReport } from '@vantelle/design-format/listing/buyer-files';
import type {
  ListingDraft,
  ListingFacts,
  ListingFile,
  ListingPhoto,
  ListingVideo,
  ProductType,
} from '@vantelle/design-format/listing/draft';
import type { DraftIssue, Validation } from '@vantelle/design-format/listing/issues';
import type { ItemOption } from '@vantelle/design-format/listing/options';
import type { PackageOptions } from '@vantelle/design-format/listing/package-options';
import type { Refusal } from './contract.ts';
import type {
  AttributeChoices,
  EtsyConnection,
  EtsyStatus,
  SetupChoices,
  SetupForm,
  ShopSection,
} from './etsy-shop.ts';
import type {
  CatalogueFill,
  PrintifyCatalogue,
  PrintifyPage,
  PrintifySearch,
  SupplierDetails,
  SupplierOptions,
} from './etsy-supplier.ts';

/** A refusal of these channels. */
export interface EtsyRefusal extends Refusal {
  error: Refusal['error'] & {
    /** Seconds that Etsy wants to be left alone. */
    retryAfter?: number;
    /** The draft's field that it is about. */
    field?: string;
  };
}

export type OrEtsyRefusal<Answer> = Answer | EtsyRefusal;

/** Nothing was done, and why, as a sentence for the seller. */
export interface Declined {
  reason: string;
}

/** A photo that is made or chosen for a listing. */
export interface StagedPhoto {
  kind: string;
  name: string;
  label: string;
  bytes: number;
  /** The address of a small picture of it; null when there is none. */
  thumb: string | null;
}

/** A file that is made for buyers. */
export interface StagedFile {
  kind: string;
  name: string;
  bytes: number;
  group?: string;
  /** Where buyers fetch it instead, as their sheet of links says. */
  link?: string;
}

export interface StagedFiles {
  files: StagedFile[];
  report: PackageReport;
  /** Sentences about what was left out or needs a look. */
  notes: string[];
}

/** What a design is, as its listing speaks of it. */
export interface ListedDesign {
  name: string;
  /** The printed size; null without one. */
  inches: { width: number; height: number } | null;
  pixels: { width: number; height: number };
  pages: number;
  /** Why it can't be sold as a listing; null when it can. */
  refusal: string | null;
}

export interface OpenedListing {
  draft: ListingDraft;
  link: EtsyLink | null;
  facts: ListedDesign;
  /** Null while nothing is prepared. */
  files: (StagedFiles & { preparedAt: string }) | null;
  images: StagedPhoto[];
  /** What was made before the design changed, or before the listing promised something else. */
  stale: { images: boolean; files: boolean };
  /** Etsy's values of two fields, in its order. */
  enums: { whoMade: readonly string[]; whenMade: readonly string[] };
}

/** What an AI's reply has for a listing; empty where it has nothing. */
export interface AiFields {
  title: string;
  description: string;
  tags: string[];
  materials: string[];
  category: string;
  options: ItemOption[];
  facts: Omit<ListingFacts, 'size' | 'describe'>;
  attributes: { name: string; values: string[] }[];
  altTexts: { photo: string; alt: string }[];
}

export type AiReading = { ok: true; fields: AiFields; notes: string[] } | { ok: false; problems: string[] };

/** An attribute of the category, as an AI is told of it. */
export interface OfferedAttribute {
  name: string;
  multi: boolean;
  values: string[];
}

/** The draft's photo rows after a change, and every photo there is. */
interface PhotosChanged {
  images: StagedPhoto[];
  draftImages: ListingPhoto[];
}

export interface VideosChanged {
  videos: ListingVideo[];
  /** Why a chosen video wasn't taken. */
  note?: string;
}

export interface OfferedMockup {
  id: string;
  name: string;
  group: string;
  /** Whether there is a photo of it. */
  made: boolean;
  /** The address of a preview; null when none could be drawn. */
  url: string | null;
}

export interface FilesPrepared extends StagedFiles {
  draftFiles: ListingFile[];
}

export interface SavedPackage {
  /** The folder that holds everything. */
  dir: string;
  /** How many of each were written. */
  files: number;
  images: number;
}

/** A question for the buyer, in the shape that Etsy takes. */
export interface EtsyQuestion {
  question_text: string;
  question_type: 'text_input' | 'dropdown' | 'unlabeled_upload';
  required: boolean;
  question_id?: number;
  instructions?: string;
  max_allowed_characters?: number;
  max_allowed_files?: number;
  options?: { label: string; option_id?: number }[];
  /** Null removes the price; without the field Etsy keeps what it has. */
  add_on_price?: number | null;
}

export interface QuestionIssue {
  /** The variable's id; null for a problem of all questions together. */
  variable: string | null;
  code: string;
  message: string;
}

export interface PersonalizationPlan {
  /** All questions that the listing will have. */
  questions: EtsyQuestion[];
  kept: EtsyQuestion[];
  added: { variable: string; after: EtsyQuestion }[];
  updated: { variable: string; before: EtsyQuestion; after: EtsyQuestion }[];
  removed: EtsyQuestion[];
  prices: { question: string; before: number | null; after: number | null }[];
  issues: QuestionIssue[];
  ok: boolean;
  needsMultipleFlag: boolean;
  needsConfirmation: boolean;
}

export interface DraftOptions {
  connectionId?: string;
  /** Makes a further listing of a design that has one. */
  another?: boolean;
  /** The seller has agreed to change questions that the listing has. */
  confirmedPersonalization?: boolean;
}

/** What Vantelle has sent of a design's listing to Etsy, compared with how the listing is here now. */
export interface SentListing {
  listingId: number;
  url: string;
  /** How many of each it has there. */
  photos: number;
  files: number;
  isPublished: boolean;
  /** What it lacks there, each with a name for a list. */
  missing: string[];
  /** Sentences about what is otherwise there. */
  differences: string[];
  /** Why it can't be shown to buyers yet; empty when it can. */
  unready: string;
}

export interface CreatedDraft extends SentListing {
  /** Made by an earlier attempt whose answer was lost. */
  wasFound: boolean;
  /** Sentences about what Etsy didn't take. */
  notes: string[];
  /** The listing has questions there already: the seller has to agree before they change. */
  hasOtherQuestions: boolean;
}

export interface PublishedListing {
  listingId: number;
  state: 'active';
  url: string;
}

export type EtsyShopChannels = {
  'etsy:status': (options?: { fresh?: boolean }) => OrEtsyRefusal<EtsyStatus>;
  /** Waits until the seller has approved in the browser, ten minutes at most. */
  'etsy:connect': () => OrEtsyRefusal<{ connection: EtsyConnection }>;
  'etsy:disconnect': (connectionId: string) => OrEtsyRefusal<{ disconnected: boolean; note?: string }>;
  'etsy:taxonomy': (connectionId?: string) => OrEtsyRefusal<{ nodes: { id: number; path: string }[] }>;
  'etsy:setup': (connectionId?: string) => OrEtsyRefusal<SetupChoices>;
  'etsy:setup:create': (
    connectionId: string | undefined,
    form: SetupForm,
  ) => OrEtsyRefusal<{ id: number; created: boolean } | { problems: string[] }>;
  'etsy:attributes': (
    connectionId: string | undefined,
    categoryId: number,
  ) => OrEtsyRefusal<AttributeChoices>;
  'etsy:sections': (connectionId?: string) => OrEtsyRefusal<{ sections: ShopSection[] }>;
};

export type EtsyListingChannels = {
  'etsy:open': (designId: string) => OrEtsyRefusal<OpenedListing>;
  'etsy:draft:save': (
    designId: string,
    draft: ListingDraft,
  ) => OrEtsyRefusal<{ saved: true; validation: Validation }>;
  /** Ideas for titles, shortest first; none before the facts name a product. */
  'etsy:titles': (facts: ListingFacts, productType: ProductType) => { titles: string[] };
  /** Ideas for tags that the listing doesn't have. */
  'etsy:assist': (facts: ListingFacts, tags: string[], productType: ProductType) => { tags: string[] };
  /** Forgets the listing here; on Etsy it stays. */
  'etsy:listing:remove': (
    designId: string,
  ) => OrEtsyRefusal<{ removed: boolean; wasOnEtsy: boolean; listingId: number | null }>;
  /** Opens the design's listing on Etsy in the browser. */
  'etsy:open-listing': (designId: string) => OrEtsyRefusal<{ opened: true }>;
};

export type EtsyAiChannels = {
  'etsy:ai:prompt': (
    designId: string,
    words: string[],
    extras?: { attributes?: OfferedAttribute[] },
  ) => OrEtsyRefusal<{ prompt: string }>;
  'etsy:ai:read': (reply: string, productType: ProductType) => OrEtsyRefusal<AiReading>;
  /** Puts a picture of the first page on the clipboard. */
  'etsy:ai:picture': (designId: string) => OrEtsyRefusal<{ copied: boolean } | Declined>;
};

export type EtsyPhotoChannels = {
  /** Draws the cards, of these kinds or of all that suit the listing. */
  'etsy:images:prepare': (designId: string, kinds?: string[]) => OrEtsyRefusal<PhotosChanged | Declined>;
  /** Adds photos of the seller's choice; null when they cancel. `tooBig` names those that Etsy wouldn't take. */
  'etsy:images:add': (designId: string) => OrEtsyRefusal<(PhotosChanged & { tooBig: string[] }) | null>;
  'etsy:images:remove': (
    designId: string,
    name: string,
  ) => OrEtsyRefusal<{ removed: true; draftImages: ListingPhoto[] } | { removed: false }>;
  /** Null when the person cancels. */
  'etsy:video:add': (designId: string) => OrEtsyRefusal<VideosChanged | null>;
  'etsy:video:remove': (designId: string, name: string) => OrEtsyRefusal<VideosChanged>;
  'etsy:mockups:list': (designId: string) => OrEtsyRefusal<{ templates: OfferedMockup[] } | Declined>;
  'etsy:mockups:make': (designId: string, ids: string[]) => OrEtsyRefusal<PhotosChanged | Declined>;
};

export type EtsyPackageChannels = {
  /** With options, all files go to buyers; without, files that are older than the design are made anew as they were chosen. */
  'etsy:package:prepare': (
    designId: string,
    options?: Partial<PackageOptions>,
  ) => OrEtsyRefusal<FilesPrepared | Declined>;
  /** Links that stand for files, by the file's name. `linked` counts the files that have one. */
  'etsy:package:links': (
    designId: string,
    links: Record<string, string>,
  ) => OrEtsyRefusal<(FilesPrepared & { linked: number }) | Declined>;
  /** Saves files, photos and text into a folder of the seller's choice; null when they cancel. */
  'etsy:package:save': (
    designId: string,
    options?: { includeImages?: boolean },
  ) => OrEtsyRefusal<SavedPackage | Declined | null>;
};

export type EtsySendingChannels = {
  'etsy:personalization:plan': (
    designId: string,
    variables: Variable[],
    connectionId?: string,
  ) => OrEtsyRefusal<PersonalizationPlan & { version: string | null; currency: string | null }>;
  /** Null while Vantelle has sent nothing, or the listing isn't its own. */
  'etsy:sent': (designId: string) => OrEtsyRefusal<SentListing | null>;
  /** Makes the draft, or sends what an earlier attempt has left out: there is never a second listing unasked. */
  'etsy:draft:create': (
    designId: string,
    options?: DraftOptions,
  ) => OrEtsyRefusal<CreatedDraft | Declined | { alreadyLinked: EtsyLink } | { invalid: DraftIssue[] }>;
  /** A reason tells what is still missing on Etsy. */
  'etsy:publish': (
    designId: string,
    options: { confirmFee: true },
  ) => OrEtsyRefusal<PublishedListing | Declined>;
};

export type EtsySupplierChannels = {
  'etsy:supplier:printify': (shopId?: string, page?: number) => OrEtsyRefusal<PrintifyPage>;
  'etsy:supplier:printify:search': (
    shopId: string | undefined,
    query: string,
  ) => OrEtsyRefusal<PrintifySearch>;
  'etsy:supplier:printify:use': (shopId: string, productId: string) => OrEtsyRefusal<SupplierOptions>;
  'etsy:supplier:printify:catalog': (query: string) => OrEtsyRefusal<PrintifyCatalogue>;
  'etsy:supplier:printify:blueprint': (
    blueprintId: number,
    providerId?: number,
  ) => OrEtsyRefusal<CatalogueFill>;
  /** Reads a pasted table of variants. */
  'etsy:supplier:table': (text: string, details?: SupplierDetails) => OrEtsyRefusal<SupplierOptions>;
  'etsy:supplier:open-link': (url: string) => OrEtsyRefusal<{ opened: true }>;
};

export type EtsyChannels = EtsyShopChannels &
  EtsyListingChannels &
  EtsyAiChannels &
  EtsyPhotoChannels &
  EtsyPackageChannels &
  EtsySendingChannels &
  EtsySupplierChannels;

export const etsyOperations = {
  etsy: {
    status: 'etsy:status',
    connect: 'etsy:connect',
    disconnect: 'etsy:disconnect',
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
    addVideo: 'etsy:video:add',
    removeVideo: 'etsy:video:remove',
    mockups: 'etsy:mockups:list',
    makeMockups: 'etsy:mockups:make',
    prepareFiles: 'etsy:package:prepare',
    saveLinks: 'etsy:package:links',
    savePackage: 'etsy:package:save',
    planPersonalization: 'etsy:personalization:plan',
    sentListing: 'etsy:sent',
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
