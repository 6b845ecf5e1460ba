/*
 * Brings three kinds of file in from outside: a font, a package and a recipe. The font comes first
 * because the package is made from the card that it was dropped on, and has to carry it along. The
 * package is then imported beside its own original, so the vault holds two cards with the same
 * words to compare. The recipe makes a design of its own, judged by the words on the board.
 */
import fs from 'node:fs';
import path from 'node:path';
import { APP_ASSETS } from '../../base/paths.ts';
import { until } from '../editor-window.ts';
import { dropFiles } from '../given-files.ts';
import { makeCard, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Passed on';
const WORDS = 'For Nora';
const BAKED = 'Baked today';

const RECIPE = {
  version: 'vantelle.recipe.v1',
  kind: 'design',
  designs: [
    {
      key: 'card',
      name: 'Bread',
      width: 5,
      height: 7,
      unit: 'in',
      pages: [{ objects: [{ type: 'text', x: 1, y: 1, width: 3, text: BAKED, size: 20 }] }],
    },
  ],
};

/** A font of the application's, under a name that it doesn't know. */
function writeFont(folder: string): string {
  // Names in a font file stand in two bytes a letter, high byte first. Node writes them low byte
  // first, hence the swap: “A” becomes 00 41.
  const inTwoBytes = (word: string): Buffer => Buffer.from(word, 'utf16le').swap16();
  const font = fs.readFileSync(path.join(APP_ASSETS, 'fonts', 'anton.ttf'));
  const name = inTwoBytes('Anton');
  const other = inTwoBytes('Noras');
  // Both names have five letters, so ten bytes replace ten and nothing behind them shifts. The
  // search may start again at the same place, since what was found there has just been
  // overwritten.
  for (let at = font.indexOf(name); at >= 0; at = font.indexOf(name, at)) other.copy(font, at);
  const file = path.join(folder, 'noras.ttf');
  fs.writeFileSync(file, font);
  return file;
}

/** A font that is dropped on a card, and the card as a package and another as a recipe, each back into the library. */
export async function importsRoad({ host, hand, folder, choices, check }: RoadTools): Promise<void> {
  const { vault, mainWindow } = host;
  await makeCard(hand, NAME, WORDS);
  await dropFiles(mainWindow!, '.upper-canvas', [writeFont(folder)]);
  const font = await until(() => vault.listFonts().find(({ name }) => name.startsWith('Noras')), 'The font');
  check('a font that is dropped is offered under its own name', font.source === 'upload', font.name);

  const file = path.join(folder, 'Passed_on.pellu');
  await hand.press('Export');
  await hand.press('Package');
  await hand.press('Export package');
  await until(() => fs.existsSync(file), 'The package');
  await hand.press('Library');
  await dropFiles(mainWindow!, 'pellu-library', [file]);
  await hand.press('Import as copy');
  // The original alone already answers the search, so only a second find shows that the import is
  // done.
  const copies = await until(() => {
    const found = vault.search(WORDS);
    return found.length === 2 ? found : undefined;
  }, 'The copy');
  // Two cards without fonts would be equal as well, so the first must also have one.
  const fonts = copies.map(({ id }) => Object.keys(vault.get(id)!.document.fonts ?? {}).join());
  check('a package that is dropped comes in with its font', fonts[0] !== '' && fonts[0] === fonts[1]);

  const recipe = path.join(folder, 'bread.json');
  fs.writeFileSync(recipe, JSON.stringify(RECIPE));
  choices.files = [recipe];
  await hand.press('Import');
  await hand.press('Check recipe');
  await hand.press('Make 1 design');
  await hand.press('Open the design');
  const words = await wordsOnBoard(hand);
  check('a recipe becomes a design', words === BAKED, words);
  await hand.press('Library');
}
