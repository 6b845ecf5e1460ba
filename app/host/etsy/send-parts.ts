import { toCreateDraftListing } from '@vantelle/selling/listing/requests';
import type { CurrentListing } from './current-listing.ts';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
import type { Journal, MadeSending, Sending, SentPart } from './journal.ts';
import { QUESTIONS, type ListingPart, type Target } from './listing-parts.ts';
import type { SentQuestion } from './personalization/plan.ts';
import { repeatedly, type Sleep } from './runner.ts';
import { isSame, photosInOrder, unsentParts } from './sent-listing.ts';

/** These are about one part: the others can be sent all the same. */
const OF_ONE_PART: readonly EtsyErrorCode[] = [
  ...(['INVALID_LISTING', 'INVALID_TAG', 'INVALID_TAXONOMY', 'LISTING_CONFLICT', 'UNKNOWN'] as const),
  ...(['FILE_TOO_LARGE', 'TOO_MANY_FILES', 'UNSUPPORTED_FILE', 'UPLOAD_BLOCKED', 'REQUEST_BLOCKED'] as const),
];

/** The sending's parts with this one among them; what is set leaves nothing of what was set before. */
const withPart = ({ parts }: Pick<Sending, 'parts'>, part: SentPart): SentPart[] => [
  ...parts.filter((other) => !isSame(other, part) && !(part.kind === 'set' && other.key === part.key)),
  part,
];

/** A part as it is noted: with the number that it had, else the next one. */
function numbered(
  { parts }: Pick<Sending, 'parts'>,
  { kind, key, mark, label, prices, shown }: ListingPart,
): SentPart {
  const known = parts.find((part) => isSame(part, { kind, key, mark, label }));
  // One that was tried without an answer may be there as it was then.
  if (known) return { ...known, ...(known.state === 'refused' && { shown }), state: 'tried' };
  const numbers = parts.filter((part) => part.kind === kind).map(({ number }) => number);
  return { kind, key, mark, label, prices, shown, number: Math.max(0, ...numbers) + 1, state: 'tried' };
}

/** The place for a photo on Etsy, which may have others than are shown here: behind those that come before it. */
function placeOf({ shown }: ListingPart, parts: readonly ListingPart[], sending: Sending): number {
  // One whose answer nobody could read may be there, too.
  const there = photosInOrder(sending.parts.filter(({ state }) => state !== 'refused'));
  const before = parts.filter((part) => shown && part.shown && part.shown.rank < shown.rank);
  const places = before.map((part) => {
    const place = there.findIndex((sent) => isSame(part, sent));
    // Of one that Etsy doesn't have anew, it has the old.
    return place < 0 ? there.findLastIndex(({ key }) => key === part.key) : place;
  });
  return Math.max(-1, ...places) + 2;
}

/** The questions that a listing has from here: while Etsy hasn't answered, they may be the old or the new. */
function questionsAfter(
  asked: SentQuestion[],
  { asks }: ListingPart,
  state: SentPart['state'],
): SentQuestion[] {
  if (!asks || state === 'refused') return asked;
  return state === 'there' ? asks : [...asked, ...asks];
}

/** What is noted once the seller has changed a listing on Etsy as it is here. What a draft lacks is still to be sent. */
export function settled(
  { draft }: CurrentListing,
  parts: readonly ListingPart[],
  sending: MadeSending,
): Partial<Sending> {
  const { missing } = unsentParts(parts, sending);
  const done = parts.filter((part) => sending.isPublished || !missing.includes(part));
  const known = sending.parts.map((sent): SentPart => {
    // What is gone there leaves its number, which is never given again.
    return parts.some((part) => isSame(part, sent)) ? sent : { ...sent, key: '', state: 'refused' };
  });
  return {
    body: toCreateDraftListing(draft),
    currency: draft.currency,
    parts: done.reduce(
      (all, part) =>
        withPart({ parts: all }, { ...numbered({ parts: all }, part), shown: part.shown, state: 'there' }),
      known,
    ),
  };
}

/** What is the same for all parts. */
type Shared = Omit<Target, 'operationId' | 'asked' | 'rank'>;

export interface SentParts {
  sending: MadeSending;
  /** Sentences about what Etsy didn't take. */
  notes: string[];
  hasOtherQuestions: boolean;
}

/**
 * Sends what a listing on Etsy lacks. A part that Etsy doesn't take becomes a note; what would stop the others, too, fails.
 * Whatever has arrived is written down, so that the next attempt goes on there.
 */
export async function sendParts(
  { journal, sleep, ...target }: Shared & { journal: Journal; sleep: Sleep },
  parts: readonly ListingPart[],
  begun: MadeSending,
): Promise<SentParts> {
  const sent: SentParts = { sending: begun, notes: [], hasOtherQuestions: false };
  const { missing, changed } = unsentParts(parts, begun);
  // Etsy has room for so many photos and files: what it lacks comes before newer versions of what it has.
  for (const part of [...missing, ...changed]) {
    const rank = placeOf(part, parts, sent.sending);
    const noted = numbered(sent.sending, { ...part, shown: part.shown && { ...part.shown, rank } });
    const { parts: before, questions: asked = [] } = sent.sending;
    const note = (state: SentPart['state']): void => {
      // What is set stays as it was when Etsy refuses the new.
      const isAsBefore = part.kind === 'set' && state === 'refused';
      const now = isAsBefore ? before : withPart(sent.sending, { ...noted, state });
      const body = { ...sent.sending.body, ...(state === 'there' && part.sets) };
      const questions = questionsAfter(asked, part, state);
      sent.sending = journal.change(sent.sending, { parts: now, body, questions });
    };
    const operationId = `${begun.operationId}-${part.kind}-${noted.number}`;
    // Until the answer comes, nobody knows whether Etsy still has what was set before.
    note('tried');
    try {
      await repeatedly(() => part.send({ ...target, operationId, asked, rank }), sleep);
      note('there');
    } catch (failure) {
      if (!(failure instanceof EtsyError) || !OF_ONE_PART.includes(failure.code)) throw failure;
      if (failure.code !== 'UNKNOWN') note('refused');
      if (part.key === QUESTIONS && failure.code === 'LISTING_CONFLICT') sent.hasOtherQuestions = true;
      else sent.notes.push(`${part.label[0]!.toUpperCase()}${part.label.slice(1)}: ${failure.message}`);
    }
  }
  return sent;
}
