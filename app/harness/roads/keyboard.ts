/*
 * Makes, changes and saves a card with keys alone, and checks at each turn where the keyboard is
 * and what is said aloud. Every step starts from the focus that the one before left behind, so the
 * keys can't be reordered. The small functions at the top are sent into the page as source text
 * and answer with plain strings. The place of the card's text is read three times: before the
 * arrow, after it, and after keys that were meant for a button.
 */
import { until } from '../editor-window.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Card without a mouse';
const WORDS = 'Come at nine';

/** Runs in the page: what has the keyboard, by the name that is heard. */
function focused(): string {
  const element = document.activeElement as HTMLElement | null;
  if (!element || element === document.body) return 'nothing';
  return element.ariaLabel || element.title || element.innerText.trim();
}

/** Runs in the page: where the card's text stands, or that it is gone. */
function placeOfText(): string {
  const [text] = window.quorrinCanvas?.getObjects() ?? [];
  return text ? `${text.left}, ${text.top}` : 'gone';
}

/** Runs in the page: its width and height, as the fields have them. */
function sidesOfPage(): string {
  const fields = [...document.querySelectorAll<HTMLInputElement>('pellu-page-size .sides input')];
  return fields.map(({ value }) => value).join(' ');
}

/** A card that somebody makes who has no mouse, and may not see it. */
export async function keyboardRoad({ host: { vault }, hand, check }: RoadTools): Promise<void> {
  // Putting a function into a template gives its source, which the page then runs. So such a
  // function may use only what the page has, nothing from this module.
  const read = (look: () => string): Promise<string> => hand.see<string>(`(${look})()`, look.name);
  await hand.reach('New design');
  await hand.key('Enter');
  await hand.see(`document.activeElement.matches('pellu-sheet input')`, 'The field for the name');
  await hand.write(NAME);
  await hand.key('Enter');
  await hand.see(`document.activeElement.matches('pellu-canvas [data-board]')`, 'The keyboard on the page');

  await hand.reach('Text');
  await hand.key('Enter');
  await hand.reach('Add a heading');
  await hand.key('Enter');
  await hand.see('!!window.quorrinCanvas?.getActiveObject()', 'The heading');
  await hand.type(WORDS);
  await hand.key('Escape');
  const after = await read(focused);
  check('after typing the page has the keyboard', after.startsWith('Page 1 of 1'), after);

  const heard = `document.querySelector('pellu-board-speech').innerText`;
  await hand.see(`${heard}.includes(${JSON.stringify(WORDS)})`, 'Word of the new text');
  const start = await read(placeOfText);
  await hand.key('ArrowRight');
  // The && hands back the sentence itself once it tells of a move, and false until then.
  const words = await hand.see<string>(`/moved to/.test(${heard}) && ${heard}`, 'Word of the move');
  const there = await read(placeOfText);
  // Both are needed: the place must differ from the start, and the sentence must name the text
  // that moved.
  check('an arrow moves it, which is heard', there !== start && words.includes(WORDS), words);

  await hand.key('Enter');
  await hand.see(`document.activeElement.matches('textarea')`, 'The cursor in the text');
  // The first Tab only ends the typing and returns to the page. The card has a single element, so
  // the second one goes past the last and out of the page.
  await hand.key('Tab');
  await hand.see(`document.activeElement.matches('[data-board]')`, 'The keyboard back on the page');
  await hand.key('Tab');
  const behind = await read(focused);
  check('behind its last element Tab leaves the page', !behind.startsWith('Page 1 of 1'), behind);
  // A Tab that was typed into the text would show here as an extra character behind “Come at
  // nine”.
  const said = await hand.see<string>('window.quorrinCanvas.getObjects()[0].text', 'The text');
  check('Tab changes no word', said === WORDS, said);

  await hand.key('F6'); // to the bar above the page
  await hand.reach('Bold');
  // On the page these two keys would move the text or remove it. Here Bold has the keyboard, so
  // the place must equal the one after the first arrow; a removed text would read “gone”.
  await hand.key('ArrowRight');
  await hand.key('Delete');
  const kept = await read(placeOfText);
  check('keys for a button leave the card alone', kept === there, `${there} → ${kept}`);

  await hand.key('Escape');
  await hand.see(`!!document.querySelector('pellu-page-size')`, 'The size of the page');
  await hand.key('F6'); // past the page, where Tab would choose the text again
  await hand.reach('W');
  await hand.type('18');
  await hand.key('Tab');
  await hand.type('24');
  await hand.key('Tab');
  // The sides are typed without a look in between, 18 then Tab then 24, and read back together as
  // “18 24”. The last Tab leaves the second field, too.
  await hand.see(`(${sidesOfPage})() === '18 24'`, 'The sides that were typed', 5000);
  await hand.reach('Cancel');
  await hand.key('Enter');

  await hand.key('save');
  const stored = await until(() => vault.search(WORDS)[0], 'What Save should have stored');
  check('Save stores the words', JSON.stringify(vault.get(stored.id)?.document.pages).includes(WORDS));
  await hand.reach('Library');
  await hand.key('Enter');
}
