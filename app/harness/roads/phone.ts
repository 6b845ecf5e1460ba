/*
 * Makes a card, shares it as a link and opens that link in a second page of 390 by 844 pixels,
 * where it is read, typed into and drawn on by finger. Control goes from the main window to the
 * phone page and back: the main window hands over address and code, waits until the phone page is
 * closed, and then leaves its own dialogs. Nearly every check compares readings of the card's
 * first text, so the card needs a text from the start. Without a share service in the environment,
 * one passing check is noted and nothing is made.
 */
import type { Page } from '@vantelle/desktop';
import { betweenFrames, until } from '../editor-window.ts';
import { Finger } from '../finger.ts';
import { Hand } from '../hand.ts';
import { makeCard, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Card for a phone';
const WORDS = 'Dear Ada';
const MORE = '!';

interface Text {
  words: string;
  /** Where it stands on the page. */
  place: string;
  /** Its box on the screen. */
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** The lower edge of the bar above the page. */
  bar: number;
  /** How many elements the page has. */
  elements: number;
}

/** Runs in the page: the first text of the card. */
function readText(): Text {
  // Only this function's source text reaches the page, so it can use what the page has, but no
  // import or constant of this module.
  const canvas = window.quorrinCanvas!;
  const text = canvas.getObjects().find((one) => 'text' in one)! as never as {
    text: string;
    left: number;
    top: number;
    getBoundingRect(): Record<'left' | 'top' | 'width' | 'height', number>;
  };
  // The matrix begins with the scale and ends with the shift across and down. With a board at 10,
  // a shift of 20, a zoom of 2 and a box at 50, the left edge is 10 + 20 + 50 * 2 = 130 on the
  // screen.
  const [zoom, , , , x, y] = canvas.viewportTransform;
  const board = canvas.upperCanvasEl.getBoundingClientRect();
  const box = text.getBoundingRect();
  const left = board.left + x + box.left * zoom;
  const top = board.top + y + box.top * zoom;
  return {
    words: text.text,
    place: `${Math.round(text.left)}, ${Math.round(text.top)}`,
    left,
    top,
    right: left + box.width * zoom,
    bottom: top + box.height * zoom,
    bar: document.querySelector('pellu-toolbar .toolbar')?.getBoundingClientRect().bottom ?? 0,
    elements: canvas.getObjects().length,
  };
}

/** The text, once it stands still and `holds`. When that never comes, it is answered as it is: the check tells what is wrong. */
async function seeText(page: Page, holds: (text: Text) => boolean = () => true): Promise<Text> {
  const look = (): Promise<Text> => page.evaluate<Text>(betweenFrames(`(${readText})()`));
  let text = await look();
  // Two readings in a row have to agree in every field, so a view that still scrolls or zooms
  // doesn't count. They are compared as JSON because each reading is a new object.
  const isSeen = async (): Promise<boolean> => {
    const before = text;
    text = await look();
    return JSON.stringify(text) === JSON.stringify(before) && holds(text);
  };
  // The failure is dropped here, and the last reading is still in `text` for the caller's check to
  // judge and to print.
  await until(isSeen, 'The text').catch(() => {});
  return text;
}

/** What a customer does with a card who opens its link on a phone. */
async function usePhone({ host, folder, check }: RoadTools, url: string, code: string): Promise<void> {
  const profile = { name: 'phone', downloads: folder };
  const page = await host.desktop.openPage({ width: 390, height: 844, profile });
  try {
    const finger = new Finger(page);
    await finger.takePhone();
    await page.load(url);
    const hand = new Hand(page);
    await hand.fill('Type the code that came with the link', code);
    await hand.press('Open the design');
    await wordsOnBoard(hand);

    const first = await seeText(page);
    const middle = [(first.left + first.right) / 2, (first.top + first.bottom) / 2] as const;
    await finger.swipe(middle, [middle[0] + 60, middle[1] + 120]);
    const read = await seeText(page);
    // `place` comes from the text's own position, without zoom or shift. Scrolling the view may
    // change `left` and `top`, but only a text that was dragged changes this.
    check('a swipe to read moves nothing', read.place === first.place, `${first.place} → ${read.place}`);

    // Both taps use the point measured before the swipe, so the text still has to lie under it.
    await finger.tap(middle);
    await finger.tap(middle);
    await finger.showKeyboard(true);
    // From 20 to 370 is 350 wide and passes; from 50 to 340 is 290 and fails, as does a text that
    // reaches past either edge of the page.
    const isWide = ({ left, right }: Text): boolean => right - left > 300 && left >= 0 && right <= 390;
    const isFree = ({ top, bottom, bar }: Text): boolean => top >= bar && bottom < 460;
    // The wait is for both conditions together, the two checks below are apart, so that a failure
    // tells which one was missed.
    const typed = await seeText(page, (text) => isWide(text) && isFree(text));
    check('beside the keyboard the text fills the width', isWide(typed), `${typed.left} to ${typed.right}`);
    check('no bar covers it', isFree(typed), `${typed.top}, ${typed.bar}`);
    await hand.type(MORE);
    // Only the length counts, 8 + 1 = 9, wherever in the text the cursor stood.
    const isTyped = ({ words }: Text): boolean => words.length === WORDS.length + MORE.length;
    const more = await seeText(page, isTyped);
    check('it takes what is typed', isTyped(more), more.words);
    await hand.key('Escape');
    await finger.showKeyboard(false);

    await hand.press('Draw');
    await hand.see(`!!document.querySelector('pellu-canvas .tool')`, 'A pen in the hand');
    // Read anew, since the view may have changed while typing; the pen's start and both checks
    // below rest on it.
    const before = await seeText(page);
    // The line starts on the text itself, 40 pixels from its left edge. Only so can the last check
    // tell drawing from dragging.
    const start = [before.left + 40, (before.top + before.bottom) / 2] as const;
    await finger.swipe(start, [start[0] + 120, start[1] + 60]);
    const hasLine = ({ elements }: Text): boolean => elements === before.elements + 1;
    const drawn = await seeText(page, hasLine);
    check('a pen draws', hasLine(drawn), String(drawn.elements));
    check('and drags nothing below it', drawn.place === before.place, `${before.place} → ${drawn.place}`);
  } finally {
    page.close();
  }
}

/** A card that somebody reads and changes on a phone, behind its link. */
export async function phoneRoad(tools: RoadTools): Promise<void> {
  const { hand, check } = tools;
  if (!process.env.PELLU_SHARE_API) return check('skipped: it needs a share service', true);
  await makeCard(hand, NAME, WORDS);
  await hand.press('Share');
  await hand.press('Create link');
  const made = `[...document.querySelectorAll('pellu-new-link pellu-copy-field input')].map(({ value }) => value)`;
  // An empty list is true in JavaScript as well, so both fields are awaited by number before their
  // values are read, the address first and then the code.
  await hand.see(`${made}.length === 2`, 'The link with its code');
  const [url, code] = await hand.see<[string, string]>(made, 'The link');
  await usePhone(tools, url, code);
  await hand.press('Done');
  await hand.press('Close'); // it asks, since nobody has copied the code
  await hand.press('Library');
}
