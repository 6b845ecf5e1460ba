import { aiOperations, type AiChannels } from './ai.ts';
import { chatOperations, type ChatChannels } from './chat.ts';
import { collectionOperations, type CollectionChannels } from './collections.ts';
import type { Handlers } from './contract.ts';
import { designOperations, type DesignChannels } from './designs.ts';
import { etsyOperations, type EtsyChannels } from './etsy.ts';
import { exportOperations, type ExportChannels } from './exports.ts';
import { fileOperations, type FileChannels } from './files.ts';
import { libraryFileOperations, type LibraryFileChannels } from './library-files.ts';
import { mockupOperations, type MockupChannels } from './mockups.ts';
import { modelOperations, type ModelChannels } from './models.ts';
import { packageOperations, type PackageChannels } from './packages.ts';
import type { ConnectionChannels, ProviderChannels } from './product-provider.ts';
import {
  productOperations,
  type FamilyChannels,
  type ProductChannels,
  type ProductTypeChannels,
} from './products.ts';
import { profileOperations, type ProfileChannels } from './profile.ts';
import { quorrinOperations, type QuorrinChannels } from './quorrin.ts';
import { recipeOperations, type RecipeChannels } from './recipes.ts';
import { recoveryOperations, type RecoveryChannels } from './recovery.ts';
import { shareOperations, type ShareChannels } from './share.ts';
import { stockOperations, type StockChannels } from './stock.ts';
import { templateOperations, type TemplateChannels } from './templates.ts';
import { updateOperations, type UpdateChannels } from './updates.ts';
import { videoOperations, type VideoChannels } from './video.ts';
import { windowOperations, type WindowChannels } from './window.ts';

/** Every channel between window and host. */
export type Channels = DesignChannels &
  ProfileChannels &
  RecoveryChannels &
  PackageChannels &
  ExportChannels &
  CollectionChannels &
  FileChannels &
  LibraryFileChannels &
  StockChannels &
  ProductChannels &
  FamilyChannels &
  ProductTypeChannels &
  ProviderChannels &
  ConnectionChannels &
  EtsyChannels &
  ModelChannels &
  AiChannels &
  ChatChannels &
  MockupChannels &
  TemplateChannels &
  RecipeChannels &
  ShareChannels &
  QuorrinChannels &
  UpdateChannels &
  VideoChannels &
  WindowChannels;

/** Which channel each operation of the window bridge calls. */
export const bridgeOperations = {
  ...designOperations,
  ...profileOperations,
  ...recoveryOperations,
  ...packageOperations,
  ...exportOperations,
  ...collectionOperations,
  ...fileOperations,
  ...libraryFileOperations,
  ...stockOperations,
  ...productOperations,
  ...etsyOperations,
  ...modelOperations,
  ...aiOperations,
  ...chatOperations,
  ...mockupOperations,
  ...templateOperations,
  ...recipeOperations,
  ...shareOperations,
  ...quorrinOperations,
  ...updateOperations,
  ...videoOperations,
  ...windowOperations,
} as const;

/** The host's handlers, one for every channel; the compiler asks for whichever is missing. */
export type HostHandlers = Handlers<Channels>;
