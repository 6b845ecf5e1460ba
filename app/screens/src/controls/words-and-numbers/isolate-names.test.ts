import { expect, test } from 'vitest';
import { installIsolatedNames, isolateNames } from './isolate-names.ts';

test('only names that are read from the right are set apart', () => {
  expect(isolateNames('Put “عرس 1” and “Card” into “חתונה!”')).toBe(
    'Put “\u2068عرس 1\u2069” and “Card” into “\u2068חתונה!\u2069”',
  );
});

test('digits behind an Arabic name stay behind it', () => {
  const line = document.body.appendChild(document.createElement('p'));
  const digitsBegin = (sentence: string): number => {
    line.textContent = sentence;
    const range = document.createRange();
    range.setStart(line.firstChild!, sentence.indexOf('27'));
    range.setEnd(line.firstChild!, sentence.indexOf('27') + 2);
    return range.getBoundingClientRect().left;
  };
  const sentence = '“دعوة” 27';
  expect(digitsBegin(isolateNames(sentence))).toBeGreaterThan(digitsBegin(sentence));
});

test('names are set apart wherever the window shows them, and nowhere in what people write', async () => {
  installIsolatedNames();
  const [note, span, field] = (['p', 'span', 'textarea'] as const).map((tag) => document.createElement(tag));
  const isolated = 'Deleted “\u2068دعوة\u2069” 2';
  const plain = 'Deleted “دعوة” 2';
  for (const part of [span!, field!]) part.textContent = plain;
  span!.title = plain;
  note!.append(span!, field!);
  document.body.append(note!);
  await expect.poll(() => [span!.textContent, span!.title]).toEqual([isolated, isolated]);
  expect((field as HTMLTextAreaElement).value).toBe(plain);
  (span!.firstChild as Text).data = 'Renamed to “חתונה”.';
  await expect.poll(() => span!.textContent).toBe('Renamed to “\u2068חתונה\u2069”.');
});
