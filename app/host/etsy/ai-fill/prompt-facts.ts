import { record } from '@vantelle/design-format';
import { clip } from '@vantelle/selling/listing/draft-records';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import { photoFits } from '@vantelle/selling/listing/photo-kinds';
import { inOrder } from '@vantelle/selling/listing/photo-order';
import { firstOf } from '@vantelle/design-format/record-fields';
import type { OfferedAttribute } from '@vantelle/host-bridge';
import { designFacts } from '../design-facts.ts';
import type { EtsyServices } from '../services.ts';
import { includedFiles, stagedFiles, stagedImages } from '../staged.ts';
import type { PromptFacts } from './prompt.ts';

const words = (value: unknown, most: number): string[] =>
  firstOf(value, most)
    .map((word) => clip(word, 60).trim())
    .filter(Boolean);

const readAttributes = (value: unknown): OfferedAttribute[] =>
  firstOf(value, 20)
    .map(record)
    .map(({ name, multi, values }) => ({
      name: clip(name, 60),
      multi: Boolean(multi),
      values: words(values, 60),
    }))
    .filter(({ name, values }) => name && values.length);

/** The photos that go on the listing, in its order. */
function photosOf({ folder }: EtsyServices, id: string, draft: ListingDraft): PromptFacts['photos'] {
  const labels = new Map(stagedImages(folder, id).map(({ name, label }) => [name, label]));
  return inOrder(draft.images)
    .filter(({ include, name, kind }) => include && labels.has(name) && photoFits(draft, kind))
    .map(({ name }) => ({ name, label: labels.get(name)! }));
}

/** What an AI is told of a design's listing, as it is saved now. */
export function promptFacts(
  services: EtsyServices,
  id: string,
  sentWords: unknown,
  extras: unknown,
): PromptFacts {
  const { host, folder } = services;
  const design = designFacts(host, id);
  const draft = folder.loadDraft(id, design);
  return {
    draft,
    design,
    words: words(sentWords, 12),
    files: includedFiles(draft, stagedFiles(folder, id)?.files ?? []).map(({ name }) => name),
    photos: photosOf(services, id, draft),
    attributes: readAttributes(record(extras).attributes),
  };
}
