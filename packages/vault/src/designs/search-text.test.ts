import { describe, expect, it } from 'vitest';
import { openVault } from '../test-library.ts';
import { extractText, toMatchQuery } from './search-text.ts';

describe('extractText', () => {
  const shared = { text: 'twice' };
  it.each([
    [undefined, ''],
    [
      [{ elements: [{ objects: [{ qtvName: 'Rose', text: 5 }] }, { text: ' A\u00a0\n b ' }] }],
      'A b\u2063Rose',
    ],
    [[{ elements: [{ text: { text: 'inside' } }, { other: 'none' }] }], 'inside'],
    [[shared, shared], 'twice'],
    // Signs that mark what was found, and where names begin.
    [[{ text: '\u2061A\u2062\u2063b\u2064' }], 'Ab'],
    [[{ text: 'x'.repeat(30_000) }], 'x'.repeat(20_000)],
    // Words without an end are looked at only so far.
    [[{ text: `near${' '.repeat(200_000)}far` }], 'near'],
  ])('of %j', (pages, text) => {
    expect(extractText({ pages }).replace(/\u2064$/, '')).toBe(text);
  });
});

it('reads the words of films and collages, too', () => {
  const clips = [{ kind: 'text', text: 'Dear Anna' }];
  const document = {
    pages: [{ text: 'card' }],
    timeline: { tracks: [{ clips }] },
    collage: { items: clips },
  };
  expect(extractText(document)).toContain('card Dear Anna');
});

describe('a search', () => {
  const vaultWith = (...names: string[]) => {
    const vault = openVault();
    for (const name of names) vault.createDesign({ width: 5, height: 5, name });
    return (typed: string): string[] => vault.search(typed).map((found) => found.name);
  };

  it('finds designs while their words are still being typed', () => {
    const search = vaultWith('Wedding invitation', 'Birthday party');
    const word = 'invitations';
    for (const typed of [
      ...Array.from(word, (_, end) => word.slice(0, end + 1)),
      'wedd',
      'weddin',
      'WEDDING',
    ])
      expect(search(typed), typed).toEqual(['Wedding invitation']);
    expect(search('party wed')).toEqual([]);
  });

  it.each([
    ['招待状', '結婚式招待状'],
    ['状', '結婚式招待状'],
    ['らーめん', 'ラーメンの店'],
    ['結婚式 招待', '結婚式招待状'],
    ['ışık', 'IŞIK FIRIN'],
    ['strasse', 'Café Straße'],
    ['lodz', 'Łódź'],
    ['thiep', 'Thiệp cưới'],
    ['Thiệp'.normalize('NFD'), 'Thiệp cưới'],
    ['احمد', 'أحمد'],
    ['احمد ليلى', 'زفاف ليلى وأحمد'],
    ['الزفاف', 'دعوة زفاف'],
    ['זפאף יוסי', 'ליוסי וזפאף'],
    ['निमंत्र', 'शादी का निमंत्रण'],
    ['แต่งงาน', 'การ์ดแต่งงาน'],
  ])('for “%s” finds “%s” in a name and in a design', (typed, text) => {
    const vault = openVault();
    const named = vault.createDesign({ width: 5, height: 5, name: text }).id;
    const { id, document } = vault.createDesign({ width: 5, height: 5, name: 'Card' });
    vault.updateDocument(id, {
      ...document,
      pages: [{ ...document.pages[0]!, elements: [{ type: 'textbox', text }] }],
    });
    vault.createDesign({ width: 5, height: 5, name: '招き猫 Strand शादी' });
    expect(vault.search(typed).map((found) => found.id)).toEqual([named, id]);
  });

  it.each([
    '"',
    "'",
    '*',
    'AND',
    'NOT party',
    'name:party',
    'party) OR (x',
    'NEAR(party x)',
    '{name} : party',
    '-party',
    '^party',
    'a\u0000b',
    'word '.repeat(2000),
  ])('takes %j for plain words', (typed) => {
    expect(() => vaultWith('Birthday party')(typed)).not.toThrow();
  });

  it.each(['', '  ', '?!', '🎂'])('of %j looks for nothing', (typed) => {
    expect(toMatchQuery(typed)).toBeNull();
  });
});
