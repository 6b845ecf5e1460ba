import { isRecord, list, type Variable } from '@vantelle/design-format';
import { PERSONALIZATION } from '@vantelle/selling/listing/limits';
import type { EtsyQuestion, PersonalizationPlan, QuestionIssue } from '@vantelle/host-bridge';
import { questionFor, questionTextOf } from './asked-question.ts';
import { listedOption, moneyToNumber, toWriteShape } from './listed-question.ts';

type Listed = Record<string, unknown>;
type PriceChange = PersonalizationPlan['prices'][number];

/** A question as it was sent to a listing from here: by it, the listing's question is known after its variable has changed. */
export interface SentQuestion extends Pick<EtsyQuestion, 'question_text' | 'question_type' | 'add_on_price'> {
  variable: string;
}

export const sentQuestions = (variables: readonly Variable[]): SentQuestion[] =>
  variables.flatMap((variable) => {
    const { question } = questionFor(variable);
    if (!question) return [];
    const { question_text, question_type, add_on_price: price } = question;
    return { variable: variable.id, question_text, question_type, ...(price && { add_on_price: price }) };
  });

const isSame = (asked: Pick<SentQuestion, 'question_text' | 'question_type'>, listed: Listed): boolean =>
  asked.question_type === listed.question_type &&
  asked.question_text.toLowerCase() === questionTextOf(listed.question_text).toLowerCase();

/** The question with the listing's ids, so that Etsy changes what it has and makes nothing twice. */
function withIds(asked: EtsyQuestion, listed: Listed): EtsyQuestion {
  const { question_id: id } = toWriteShape(listed);
  const had = new Map(
    list(listed.options).map((option) => [listedOption(option).label, listedOption(option)]),
  );
  return {
    ...asked,
    ...(id !== undefined && { question_id: id }),
    ...(asked.options && { options: asked.options.map((option) => had.get(option.label) ?? option) }),
  };
}

interface Settled {
  question: EtsyQuestion;
  change?: PriceChange;
  /** Why the price that the listing has can't stay. */
  problem?: string;
}

/** Settles the add-on price between what the seller wants and what the listing has. */
function withPrice(asked: EtsyQuestion, listed: Listed): Settled {
  const { add_on_price: wanted, ...unpriced } = asked;
  const had = moneyToNumber(listed.add_on_price);
  if (wanted === had) return { question: had === null ? unpriced : asked };
  const name = String(listed.question_text);
  if (wanted !== undefined)
    return { question: asked, change: { question: name, before: had, after: wanted } };
  if (had === null) return { question: unpriced };
  const question = { ...unpriced, add_on_price: had };
  if (asked.question_type === 'text_input' && !asked.required) return { question };
  const problem = `"${name}" has a ${had} add-on price on Etsy, which needs it to stay an optional text question. Make it optional here, or remove the price explicitly.`;
  return { question, problem };
}

/** A question that the listing doesn't have yet has no price to remove. */
function asNew(question: EtsyQuestion): EtsyQuestion {
  const { add_on_price: price, ...unpriced } = question;
  return price === null ? unpriced : question;
}

type Changes = Pick<PersonalizationPlan, 'added' | 'updated' | 'prices' | 'issues'> & {
  /** The listing's questions that are none of the design's. */
  others: Listed[];
  /** The design's questions, in the order of its variables. */
  asked: EtsyQuestion[];
};

/** Finds each of the design's questions on the listing, by its words or by those that it had, or adds it. */
function compare(
  variables: readonly Variable[],
  existing: readonly Listed[],
  sent: readonly SentQuestion[],
): Changes {
  const changes: Changes = {
    added: [],
    updated: [],
    prices: [],
    issues: [],
    others: [...existing],
    asked: [],
  };
  const { added, updated, prices, issues, others, asked } = changes;
  const now = sentQuestions(variables);
  const wasOf = ({ id }: Variable, { question_type: type }: EtsyQuestion, listed: Listed): boolean =>
    listed.question_type === type &&
    sent.some((one) => one.variable === id && isSame(one, listed)) &&
    !now.some((one) => isSame(one, listed));
  for (const variable of variables) {
    const { question, issues: found } = questionFor(variable);
    issues.push(...found);
    if (!question) continue;
    const same = others.findIndex((listed) => isSame(question, listed));
    const place = same < 0 ? others.findIndex((listed) => wasOf(variable, question, listed)) : same;
    const [listed] = place < 0 ? [] : others.splice(place, 1);
    const settled = listed ? withPrice(withIds(question, listed), listed) : { question: asNew(question) };
    const { question: after, change, problem }: Settled = settled;
    if (listed) updated.push({ variable: variable.id, before: toWriteShape(listed), after });
    else added.push({ variable: variable.id, after });
    if (change) prices.push(change);
    if (problem)
      issues.push({ variable: variable.id, code: 'ADD_ON_PRICE_NEEDS_OPTIONAL', message: problem });
    asked.push(after);
  }
  return changes;
}

const hasPriceOf = (sent: SentQuestion, { add_on_price: price }: Listed): boolean =>
  (sent.add_on_price ?? 0) === (moneyToNumber(price) ?? 0);

function tooMany(all: number, kept: number): QuestionIssue[] {
  const { maxQuestions } = PERSONALIZATION;
  if (all <= maxQuestions) return [];
  const rest = kept ? `, and ${kept} of these are already on the listing.` : '.';
  const message = `${all} questions — Etsy allows ${maxQuestions} on one listing${rest}`;
  return [{ variable: null, code: 'TOO_MANY_QUESTIONS', message }];
}

/**
 * What a listing will ask its buyers once it has the design's questions, too. Etsy replaces all questions at once, so
 * those that the seller made there are part of it. Those that were `sent` from here go when the design no longer asks them.
 * What the seller has made there, or a price that was changed there, is replaced only with their consent.
 */
export function planPersonalization(
  variables: readonly Variable[],
  existing: unknown = [],
  { keepUnmatched = true, sent = [] }: { keepUnmatched?: boolean; sent?: readonly SentQuestion[] } = {},
): PersonalizationPlan {
  const listed = list(existing).filter(isRecord);
  const { others, asked, issues: found, ...changes } = compare(variables, listed, sent);
  const stays = (other: Listed): boolean => keepUnmatched && !sent.some((one) => isSame(one, other));
  const kept = others.filter(stays).map(toWriteShape);
  const questions = [...kept, ...asked];
  const issues = [...found, ...tooMany(questions.length, kept.length)];
  return {
    ...changes,
    questions,
    kept,
    removed: others.filter((other) => !stays(other)).map(toWriteShape),
    issues,
    ok: issues.every(({ code }) => code === 'QUESTION_TOO_LONG'),
    needsMultipleFlag: questions.length > 1 || questions.some((one) => one.question_type !== 'text_input'),
    needsConfirmation: listed.some((one) => {
      const isRepriced = changes.prices.some(({ question }) => question === one.question_text);
      return !sent.some((own) => isSame(own, one) && (!isRepriced || hasPriceOf(own, one)));
    }),
  };
}
