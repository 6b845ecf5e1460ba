import type { Desktop } from '@vantelle/desktop';
import { seeCover, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

/** Says yes on the page on which the shop's stand-in asks its customer, in place of the browser that would show it. */
const allow = async (page: string): Promise<void> =>
  void fetch(page.replace('/vantelle?', '/allow?')).catch(() => {}); // the window tells what has failed

async function connect({ shell }: Desktop, press: () => Promise<void>): Promise<void> {
  const { openAddress } = shell;
  shell.openAddress = allow;
  await press().finally(() => (shell.openAddress = openAddress));
}

/** A design that was bought on the web shop, from the customer's account to the board. */
export async function purchaseRoad({ host, hand, check }: RoadTools): Promise<void> {
  await hand.press('Purchases');
  if (process.env.PELLU_QUORRIN_API) {
    await connect(host.desktop, async () => {
      await hand.press('Connect Quorrin Account');
      await hand.press('Import Garden Invitation');
    });
    await hand.press('Open');
    const words = await wordsOnBoard(hand);
    check('a design that was bought opens', words.includes('Garden Party'), words);
    await hand.press('Library');
    await hand.press('Designs');
    await seeCover(hand, host.vault.search('Garden Invitation')[0]!.id);
  } else {
    const said = `document.querySelector('pellu-quorrin-purchases .empty p')?.textContent`;
    const words = await hand.see<string>(said, 'Word of the missing shop');
    check('without a web shop the page says so', words.includes('isn’t connected to a web shop'), words);
    await hand.press('Designs');
  }
}
