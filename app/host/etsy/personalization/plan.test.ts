/*
 * Checks planPersonalization, which merges a design's variables with the questions that a listing
 * on Etsy already has, and its helpers for sent questions, money and buyers' answers. The tests
 * build small variables and listed questions by hand and pass them straight in. Only the last test
 * goes through a host and its channel. Listed questions are written as Etsy gives them, with money
 * as amount and divisor, and the plan is expected in the shape that is sent back, with plain
 * numbers.
 */
import type { Variable } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { testHost } from '../../test-host.ts';
import { moneyToNumber } from './listed-question.ts';
import { answersToValues } from './order-answers.ts';
import { planPersonalization, sentQuestions } from './plan.ts';

const name: Variable = { id: 'name', label: "Child's name", type: 'text', required: true, max_length: 30 };
const age: Variable = {
  id: 'age',
  label: 'Age',
  type: 'dropdown',
  required: true,
  allowed_options: ['1', '3'],
};
const photo: Variable = { id: 'photo', label: 'Upload child photo', type: 'image' };
const note: Variable = { id: 'note', label: 'Gift message', type: 'text', max_length: 100 };
/**
 * Plans against an empty listing, so the issues come from the variables themselves, in their
 * order.
 */
const codesOf = (...variables: Variable[]) => planPersonalization(variables).issues.map(({ code }) => code);

test('A new listing asks what the design needs, and nothing has to be confirmed', () => {
  const plan = planPersonalization([
    name,
    { ...age, placeholder: 'Years' },
    photo,
    { ...note, add_on_price: null },
  ]);
  // The gift message was given a null price, yet no add_on_price is expected here. A question that
  // isn't on the listing yet has no price to remove, so asNew drops the key, and toEqual would
  // fail on a null left behind.
  expect(plan.questions).toEqual([
    {
      question_text: "Child's name",
      question_type: 'text_input',
      required: true,
      max_allowed_characters: 30,
    },
    {
      question_text: 'Age',
      question_type: 'dropdown',
      required: true,
      options: [{ label: '1' }, { label: '3' }],
    },
    {
      question_text: 'Upload child photo',
      question_type: 'unlabeled_upload',
      required: false,
      max_allowed_files: 1,
    },
    {
      question_text: 'Gift message',
      question_type: 'text_input',
      required: false,
      max_allowed_characters: 100,
    },
  ]);
  // Nothing is listed, so there is nothing of the seller's to replace and no consent to ask for.
  expect(plan).toMatchObject({ ok: true, needsMultipleFlag: true, needsConfirmation: false, prices: [] });
});

test('What the seller made on Etsy stays, and questions of the design keep their ids', () => {
  const colour = {
    question_text: 'Colour',
    question_type: 'dropdown',
    required: false,
    options: [{ label: 'Red', option_id: 801 }],
    add_on_price: null,
  };
  const gift = { question_text: 'Gift note', question_type: 'text_input', question_id: 7, required: false };
  // No sent questions are passed, so the plan can't know any listed one as its own. The double
  // space and the capitals in "child's  NAME" must not keep it from matching the variable's label.
  const plan = planPersonalization(
    [name, age],
    [
      { ...gift, add_on_price: { amount: 100, divisor: 100 } },
      colour,
      { question_text: "child's  NAME", question_type: 'text_input', question_id: 8 },
      {
        question_text: 'Age',
        question_type: 'dropdown',
        question_id: 9,
        options: [{ label: '1', option_id: 51 }, '2'],
      },
    ],
  );
  // A null price on the listing is left out of the shape that is written back, so the expected
  // colour question loses the key. The gift's 100 / 100 becomes 1.
  const { add_on_price: _none, ...kept } = colour;
  expect(plan.kept).toEqual([{ ...gift, add_on_price: 1 }, kept]);
  // Kept questions come first, so the design's begin at index 2. Option "1" takes over id 51 from
  // the listing, "3" is new and has none, and the listed "2" is gone because the design no longer
  // offers it.
  expect(plan.questions.slice(2)).toMatchObject([
    { question_id: 8, required: true },
    { question_id: 9, options: [{ label: '1', option_id: 51 }, { label: '3' }] },
  ]);
  expect(plan).toMatchObject({ ok: true, needsConfirmation: true, added: [] });
  // Four foreign questions and two of the design make 6, one more than the 5 allowed. The message
  // counts the 4 kept ones apart.
  const others = ['A', 'B', 'C', 'D'].map((text) => ({ ...gift, question_text: text }));
  expect(planPersonalization([name, age], others).issues).toEqual([
    {
      variable: null,
      code: 'TOO_MANY_QUESTIONS',
      message: '6 questions — Etsy allows 5 on one listing, and 4 of these are already on the listing.',
    },
  ]);
});

// An undefined price and a null one differ: undefined says nothing about the price, so the listed
// 250 / 100 = 2.5 stays, while null asks for its removal and is reported as a price change.
test.each([
  ['keeps the price', undefined, 2.5, []],
  ['finds the same price', 2.5, 2.5, []],
  ['changes the price', 3.75, 3.75, [{ question: 'Gift message', before: 2.5, after: 3.75 }]],
  ['removes the price', null, null, [{ question: 'Gift message', before: 2.5, after: null }]],
])('A question that costs extra %s', (_case, wanted, price, prices) => {
  const listed = {
    question_text: 'Gift message',
    question_type: 'text_input',
    question_id: 7001,
    add_on_price: { amount: 250, divisor: 100, currency_code: 'USD' },
  };
  const variable = wanted === undefined ? note : { ...note, add_on_price: wanted };
  const plan = planPersonalization([variable], [listed]);
  expect(plan).toMatchObject({ ok: true, prices, questions: [{ question_id: 7001, add_on_price: price }] });
  // A price needs an optional text question. Once the question is required, even an unmentioned
  // price blocks the plan, because the listing's 2.5 would have to stay. Only the explicit removal
  // passes.
  const required = planPersonalization([{ ...variable, required: true }], [listed]);
  expect(required.ok).toBe(wanted === null);
});

test('A price that the seller has changed on Etsy is replaced only with their consent', () => {
  const sent = sentQuestions([{ ...note, add_on_price: 2.5 }]);
  // Everything here was sent at 2.5; `cents` is what the listing has now, and `wanted` is what the
  // design asks.
  const needsConsent = (wanted: number, cents: number): boolean => {
    const price = { amount: cents, divisor: 100 };
    const listed = { question_text: note.label, question_type: 'text_input', add_on_price: price };
    return planPersonalization([{ ...note, add_on_price: wanted }], [listed], { sent }).needsConfirmation;
  };
  // First, the listing still has the 2.5 that was sent, so raising it to 3.75 overwrites nothing
  // of the seller's. Then the listing says 4 and the plan would put back 2.5, which needs consent.
  // Last, both say 4, so no price changes, although 4 was never sent.
  expect([needsConsent(3.75, 250), needsConsent(2.5, 400), needsConsent(4, 400)]).toEqual([
    false,
    true,
    false,
  ]);
});

test('What Etsy would refuse is told, and only a text that is cut doesn’t stop the listing', () => {
  const long = { ...note, label: 'x'.repeat(50) };
  expect(planPersonalization([long])).toMatchObject({
    ok: true,
    questions: [{ question_text: 'x'.repeat(45) }],
  });
  // Both texts are too long, but only the question is cut. The option has its own code, which
  // isn't the one that `ok` lets pass.
  expect(codesOf(long, { ...age, allowed_options: ['y'.repeat(21)] })).toEqual([
    'QUESTION_TOO_LONG',
    'DROPDOWN_OPTION_TOO_LONG',
  ]);
  expect(codesOf({ ...note, label: ' ' }, { ...note, label: '?' }, { ...age, allowed_options: [] })).toEqual([
    'QUESTION_EMPTY',
    'QUESTION_BAD_START',
    'DROPDOWN_EMPTY',
  ]);
  // One code stands for each way to be unfit for a price: the name is required, the age is a
  // required dropdown, and the photo is optional but no text question.
  const priced = [name, age, photo].map((variable) => ({ ...variable, add_on_price: 2 }));
  expect(codesOf(...priced)).toEqual(Array(3).fill('ADD_ON_PRICE_NEEDS_OPTIONAL'));
  expect(planPersonalization(priced.slice(1)).questions.some((question) => 'add_on_price' in question)).toBe(
    false,
  );
  // Every plain object inherits a "constructor" key, so looking the type up in a table without
  // care would find something. It has to count as unknown.
  expect(codesOf({ ...note, type: 'constructor' as 'text' })).toEqual(['UNKNOWN_TYPE']);
});

// Rounding can't be fixed at two decimals: 10 / 3 becomes 3.33, but 5 / 1000 has to stay 0.005. A
// divisor of 0 gives null instead of Infinity.
test.each([
  [{ amount: 229, divisor: 100 }, 2.29],
  [{ amount: 1999, divisor: 100 }, 19.99],
  [{ amount: 5, divisor: 1000 }, 0.005],
  [{ amount: 10, divisor: 3 }, 3.33],
  [{ amount: 5, divisor: 0 }, null],
  [2.5, 2.5],
  [null, null],
])('The money %j is %s', (money, amount) => expect(moneyToNumber(money)).toBe(amount));

test('A buyer’s answers find their variables', () => {
  const other = { question_text: 'Gift note', answer: 'Hi' };
  const answers = [
    { question_text: "child's name", answer: 'Emma' },
    { question_text: 'Age', answer: '3' },
    other,
  ];
  // Values are keyed by variable id, and the match ignores case. An answer to a question that
  // isn't the design's is handed back whole instead of being dropped.
  expect(answersToValues([name, age], answers)).toEqual({
    values: { name: 'Emma', age: '3' },
    unmatched: [other],
  });
});

test('Without a shop the seller sees the questions of a new listing', async () => {
  const { vault, desktop } = await testHost();
  const { id } = vault.createDesign({ width: 500, height: 700, name: 'Tulips' });
  const plan = await desktop.call('etsy:personalization:plan', id, [name], 'shop');
  expect(plan).toMatchObject({ ok: true, questions: [{ question_text: "Child's name" }], version: null });
  // An id that isn't a design's comes back as an answer with an error; the call itself doesn't
  // reject.
  expect(await desktop.call('etsy:personalization:plan', '../x', [])).toMatchObject({ error: {} });
});
