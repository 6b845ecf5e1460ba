import type { EtsyPhotoChannels, Handlers } from '@vantelle/host-bridge';
import { notYet, type EtsyServices } from './services.ts';

const notDrawing = notYet('make listing photos');
const notAdding = notYet('add photos and videos to a listing');

/** The photos and videos of a listing. */
export const photoHandlers = (_services: EtsyServices): Handlers<EtsyPhotoChannels> => ({
  'etsy:images:prepare': notDrawing,
  'etsy:images:add': notAdding,
  'etsy:images:remove': notAdding,
  'etsy:video:add': notAdding,
  'etsy:video:remove': notAdding,
  'etsy:mockups:list': notDrawing,
  'etsy:mockups:make': notDrawing,
});
