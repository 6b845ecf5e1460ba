import { Hand } from '../hand.ts';
import { makeCard, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

const [NAME, WORDS] = ['Card for Ada', 'Dear Ada'];

/** What a customer sees who opens a link in a browser of their own and types the code. */
async function openLink({ host, folder }: RoadTools, url: string, code: string): Promise<string> {
  const size = { width: 1200, height: 800 };
  const page = await host.desktop.openPage({ ...size, profile: { name: 'customer', downloads: folder } });
  try {
    await page.load(url);
    const hand = new Hand(page);
    await hand.fill('Type the code that came with the link', code);
    await hand.press('Open the design');
    return await wordsOnBoard(hand);
  } finally {
    page.close();
  }
}

/** A card that is shared as a link, and opened by a customer. */
export async function shareRoad(tools: RoadTools): Promise<void> {
  const { hand, check } = tools;
  await makeCard(hand, NAME, WORDS);
  await hand.press('Share');
  if (process.env.PELLU_SHARE_API) {
    await hand.press('Create link');
    const made = `[...document.querySelectorAll('pellu-new-link pellu-copy-field input')].map(({ value }) => value)`;
    await hand.see(`${made}.length === 2`, 'The link with its code');
    const [url, code] = await hand.see<[string, string]>(made, 'The link');
    const seen = await openLink(tools, url, code);
    check('a customer sees the words, which nobody had saved', seen === WORDS, seen);
    await hand.press('Done');
    await hand.press('Close'); // it asks, since nobody has copied the code
  } else {
    const said = `document.querySelector('pellu-sheet [role=alert]')?.textContent`;
    const words = await hand.see<string>(said, 'Word of the missing service');
    check('without a share service the dialog says so', words.includes('share service'), words);
    await hand.press('Close');
  }
  await hand.press('Library');
}
