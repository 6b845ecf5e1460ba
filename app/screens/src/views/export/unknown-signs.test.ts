import { expect, test } from 'vitest';
import { design, words } from '../../testing/board.fixture.ts';
import { tellUnknownSigns } from './unknown-signs.ts';

/** A letter of a script that hardly any font has. */
const RARE = '\u{1e4d0}';

test('signs that no font has are named with a file that shows boxes for them', () => {
  const text = words('a', `Ω ${RARE}${RARE} → 1`, { fontFamily: 'serif' });
  const card = design([words('b', 'Ωmega', { fontFamily: 'serif' })], [{ type: 'group', objects: [text] }]);
  const report = { files: ['Card.pdf'], what: '1 file.' };
  const told = (format: 'pdf' | 'recipe', pages?: string) =>
    tellUnknownSigns(report, { format, ...(pages && { pages }) }, card);
  expect(told('pdf').trouble?.messages).toEqual([expect.stringContaining(`has “${RARE}”`)]);
  expect([told('pdf', '1'), told('recipe')]).toEqual([report, report]);
});
