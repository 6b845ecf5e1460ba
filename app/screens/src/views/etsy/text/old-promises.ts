import type { ListingDraft } from '@vantelle/selling/listing/draft';
import type { DraftIssue } from '@vantelle/selling/listing/issues';
import { otherSizeIn, printedWords } from '@vantelle/selling/listing/printed-size';
import type { ListedDesign } from '@vantelle/host-bridge';
import { promisesOther } from './written-description.ts';

const issue = (field: string, message: string): DraftIssue => {
  return { field, code: 'OLD_PROMISE', message, blocks: null, severity: 'warning' };
};

function otherSizes({ title, tags }: ListingDraft, { print }: ListedDesign): DraftIssue[] {
  if (!print) return [];
  const ofTitle = otherSizeIn(title, print);
  const ofTags = tags.map((tag) => otherSizeIn(tag, print)).find(Boolean);
  const isNow = `and the design is ${printedWords(print)}.`;
  return [
    ...(ofTitle ? [issue('title', `The title says “${ofTitle}”, ${isNow}`)] : []),
    ...(ofTags ? [issue('tags', `A tag says “${ofTags}”, ${isNow}`)] : []),
  ];
}

const OLD_DESCRIPTION =
  'The description promises a size, pages or files that buyers no longer get. Write it again on the Listing step.';

/** What the words still promise of the design as it was; `files` is null while none are made for buyers. */
export const oldPromises = (
  draft: ListingDraft,
  design: ListedDesign,
  files: readonly { name: string }[] | null,
): DraftIssue[] => [
  ...otherSizes(draft, design),
  ...(promisesOther(draft, design, files) ? [issue('description', OLD_DESCRIPTION)] : []),
];
