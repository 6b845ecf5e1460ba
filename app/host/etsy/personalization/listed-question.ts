import { isRecord, list, record, text } from '@vantelle/design-format';
import type { EtsyQuestion } from '@vantelle/host-bridge';

/** An amount as Etsy tells it, such as 250 hundredths, as a number; null for anything else. */
export function moneyToNumber(value: unknown): number | null {
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  const { amount, divisor } = record(value);
  if (typeof amount !== 'number' || typeof divisor !== 'number' || !(divisor > 0)) return null;
  const isDecimal = Number.isInteger(amount) && 10 ** Math.round(Math.log10(divisor)) === divisor;
  const price = isDecimal ? amount / divisor : Math.round((amount / divisor) * 100) / 100;
  return Number.isFinite(price) ? price : null;
}

type ListedOption = NonNullable<EtsyQuestion['options']>[number];

export function listedOption(option: unknown): ListedOption {
  if (!isRecord(option)) return { label: String(option) };
  const { label, option_id: id } = option;
  return { label: String(label ?? ''), ...(typeof id === 'number' && { option_id: id }) };
}

const numberIn = <Name extends keyof EtsyQuestion>(question: Record<string, unknown>, name: Name) =>
  typeof question[name] === 'number' ? { [name]: question[name] } : {};

/** A question that the listing has, as Etsy takes it back: unchanged, with its price and its ids. */
export function toWriteShape(question: Record<string, unknown>): EtsyQuestion {
  const price = moneyToNumber(question.add_on_price);
  return {
    question_text: text(question.question_text),
    question_type: question.question_type as EtsyQuestion['question_type'],
    required: Boolean(question.required),
    ...numberIn(question, 'question_id'),
    ...(typeof question.instructions === 'string' && { instructions: question.instructions }),
    ...numberIn(question, 'max_allowed_characters'),
    ...numberIn(question, 'max_allowed_files'),
    ...(Array.isArray(question.options) && { options: list(question.options).map(listedOption) }),
    ...(price !== null && { add_on_price: price }),
  };
}
