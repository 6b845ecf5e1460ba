/*
 * Answers what windows ask about a listing's photos, mockups and videos. Each handler checks the
 * design id it was sent, and those that change files or rows do so in the design's turn through
 * folder.inTurn. What draws goes through withDesign first, the rest through answering. Most photo
 * answers pair the window's thumbnails with the draft's rows, which answerFor puts in the same
 * order.
 */
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import type { EtsyPhotoChannels, Handlers } from '@vantelle/host-bridge';
import { optionsOf } from '../../base/read-arguments.ts';
import { designFacts, safeId, type DesignFacts } from './design-facts.ts';
import { addPhotos, choosePhotos, removePhoto } from './own-photos.ts';
import { makeMockups, offeredMockups, preparePhotos, refreshPhotos } from './photos.ts';
import { photosOfDesigns } from './photos-of-designs.ts';
import { answering, withDesign, type EtsyServices } from './services.ts';
import { stagedImages } from './staged.ts';
import { addVideo, chooseVideo, removeVideo } from './videos.ts';

/** The photos and videos of a listing. */
export function photoHandlers(services: EtsyServices): Handlers<EtsyPhotoChannels> {
  const { host, folder, copies } = services;
  const answerFor = (id: string, { images: draftImages }: ListingDraft) => {
    const rankOf = new Map(draftImages.map(({ name, rank }) => [name, rank]));
    // A photo without a row ranks as Infinity and goes last. Two of them give Infinity - Infinity,
    // which is NaN, and `|| 0` makes that a tie, so they keep the order in which they were found.
    const photos = stagedImages(folder, id).toSorted(
      (one, other) => (rankOf.get(one.name) ?? Infinity) - (rankOf.get(other.name) ?? Infinity) || 0,
    );
    return { images: copies.forWindow(id, photos), draftImages };
  };
  // The facts are read inside the callback, so the job gets the design as it is when its turn
  // comes, not as it was when the window asked.
  const inTurn = <Answer>(sentId: unknown, job: (id: string, facts: DesignFacts) => Promise<Answer>) =>
    answering(services, () => {
      const id = safeId(sentId);
      return folder.inTurn(id, () => job(id, designFacts(host, id)));
    });
  /** Of what can't be sold as a listing no photos are made. */
  const drawing = <Answer>(sentId: unknown, job: (id: string, facts: DesignFacts) => Promise<Answer>) =>
    withDesign(services, sentId, (id, facts) => folder.inTurn(id, () => job(id, facts)));
  return {
    'etsy:images:prepare': (sentId, kinds, options) =>
      drawing(sentId, async (id, facts) => {
        // Arguments from a window can be of any type. Whatever isn't an array counts as no choice
        // of kinds, and preparePhotos gets null.
        const wanted = Array.isArray(kinds) ? kinds : null;
        const keepsChoices = optionsOf(options).keepsChoices === true;
        return answerFor(id, await preparePhotos(services, id, facts, wanted, keepsChoices));
      }),
    'etsy:images:add': (sentId) =>
      answering(services, async () => {
        const id = safeId(sentId);
        // The dialog comes before the turn is taken; otherwise an open dialog would hold up the
        // design's other work. The facts are read after it for the same reason, since the design
        // may change meanwhile.
        const chosen = await choosePhotos(host);
        if (!chosen.length) return null;
        return folder.inTurn(id, async () => {
          // `left` is what addPhotos reports besides the draft, such as files that were too big or
          // refused, and the window gets it next to the photos.
          const { draft, ...left } = await addPhotos(services, id, designFacts(host, id), chosen);
          return { ...answerFor(id, draft), ...left };
        });
      }),
    'etsy:images:remove': (sentId, name) =>
      inTurn(sentId, async (id, facts) => {
        const draft = await removePhoto(services, id, facts, name);
        // No draft means that nothing was removed, for example because the name is that of a drawn
        // photo.
        return draft ? { removed: true, draftImages: draft.images } : { removed: false };
      }),
    'etsy:images:made': (sentId) =>
      answering(services, async () => {
        const id = safeId(sentId);
        const draft = folder.loadDraft(id, designFacts(host, id));
        return { made: await photosOfDesigns(services, draft) };
      }),
    'etsy:images:refresh': (sentId) =>
      drawing(sentId, async (id, facts) => {
        await refreshPhotos(services, id, facts);
        // Loaded only after the refresh, so that the rows and videos in the answer are those it
        // left behind.
        const draft = folder.loadDraft(id, facts);
        return { ...answerFor(id, draft), videos: draft.videos };
      }),
    'etsy:video:add': (sentId) =>
      answering(services, async () => {
        const id = safeId(sentId);
        const file = await chooseVideo(host);
        // Null tells the window that nothing was chosen, unlike an answer with an empty list of
        // videos.
        if (!file) return null;
        return folder.inTurn(id, () => addVideo(services, id, designFacts(host, id), file));
      }),
    'etsy:video:remove': (sentId, name) =>
      inTurn(sentId, (id, facts) => removeVideo(services, id, facts, name)),
    'etsy:mockups:list': (sentId) =>
      drawing(sentId, async (id, facts) => ({ templates: await offeredMockups(services, id, facts) })),
    'etsy:mockups:make': (sentId, ids) =>
      drawing(sentId, async (id, facts) => {
        // Anything but an array counts as no templates chosen. If makeMockups gives no draft, the
        // saved rows are answered as they are, with no thumbnails.
        const draft = await makeMockups(services, id, facts, Array.isArray(ids) ? ids : []);
        return draft ? answerFor(id, draft) : { images: [], draftImages: folder.loadDraft(id, facts).images };
      }),
  };
}
