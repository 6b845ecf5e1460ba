import type { Variable } from '@vantelle/design-format';
import { questionTextOf } from './asked-question.ts';

/** What a buyer answered on an order. */
export interface OrderAnswer {
  question_text: string;
  answer?: string | null;
}

/** A buyer's answers as values of the design's variables. Photos come another way and are passed over. */
export function answersToValues(
  variables: readonly Variable[],
  answers: readonly OrderAnswer[],
): { values: Record<string, string>; unmatched: OrderAnswer[] } {
  const known = (label: string): string => questionTextOf(label).toLowerCase();
  const matched = answers.map((answer) => {
    return { answer, variable: variables.find(({ label }) => known(label) === known(answer.question_text)) };
  });
  const values = matched.flatMap(({ answer, variable }) =>
    variable && variable.type !== 'image' ? [[variable.id, answer.answer ?? ''] as const] : [],
  );
  return {
    values: Object.fromEntries(values),
    unmatched: matched.filter(({ variable }) => !variable).map(({ answer }) => answer),
  };
}
