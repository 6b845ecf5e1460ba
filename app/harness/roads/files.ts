/*
 * Brings the same sample pictures onto one card in several ways, a page for each, and looks for
 * them in the exported PNG files. The order of DOORS ties it together: it decides which page a
 * door fills, and so which numbered file is searched for that door's pictures. Each door waits
 * until the page shows its pictures before it returns, so the next page is added to a finished
 * one. Between filling and exporting, the card is saved and the window loaded anew, which makes
 * the export rest on stored data.
 */
import fs from 'node:fs';
import path from 'node:path';
import { EDITOR_HTML } from '../../base/paths.ts';
import { dropFiles, pressPaste } from '../given-files.ts';
import { until } from '../editor-window.ts';
import { makeCard, seeCover, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';
import { missingIn, writePictures, type SamplePicture } from './sample-pictures.ts';
import { uploadPictures } from './upload-pictures.ts';

const NAME = 'Own files';
const WORDS = 'See my pictures';
const BOARD = '.upper-canvas';

/**
 * A door starts on an empty page that is already open, and resolves once its pictures are on it. A
 * panel that it opens by “Images” or “Apps” it closes again by the same button.
 */
type Door = (tools: RoadTools, pictures: readonly SamplePicture[]) => Promise<unknown>;

const filesOf = (pictures: readonly SamplePicture[]): string[] => pictures.map(({ file }) => file);

/** Waits until the open page has so many pictures, in frames or not. */
const seePictures = ({ hand }: RoadTools, count: number): Promise<boolean> =>
  hand.see(
    `window.quorrinCanvas.getObjects().filter(({ type }) => type === 'image' || type === 'group').length === ${count}`,
    `${count} pictures on the page`,
  );

const upload: Door = async (tools, pictures) => {
  const { hand } = tools;
  await uploadPictures(tools, filesOf(pictures));
  // One picture at a time, each awaited by the growing count: after the second press the page must
  // have 2, after the third 3.
  for (const [index, { file }] of pictures.entries()) {
    await hand.pressThe(`pellu-pictures [data-name="${path.basename(file)}"]`);
    await seePictures(tools, index + 1);
  }
  await hand.press('Images'); // closes the panel
};

const drop: Door = async (tools, pictures) => {
  await dropFiles(tools.host.mainWindow!, BOARD, filesOf(pictures));
  await seePictures(tools, pictures.length);
};

/**
 * The layout has to be on the page before the files fall, as its frames are what should catch
 * them. The drop itself and the wait for its count are those of the plain door.
 */
const dropOnLayout: Door = async (tools, pictures) => {
  const { hand } = tools;
  await hand.press('Apps');
  await hand.press('Collage');
  await hand.pressThe('[data-layout=grid-6]');
  await hand.press('Apps'); // closes the panel
  await drop(tools, pictures);
  // A picture without a clipPath lies in no frame. The count is asked for as text because '0',
  // unlike the number 0, is truthy.
  const loose = await hand.see<string>(
    `String(window.quorrinCanvas.getObjects().filter(({ type, clipPath }) => type === 'image' && !clipPath).length)`,
    'The pictures in their frames',
  );
  tools.check('pictures that are dropped on a layout lie in its frames', loose === '0', `${loose} lie loose`);
};

const background: Door = async ({ hand, choices }, [{ file } = { file: '' }]) => {
  choices.files = [file];
  await hand.press('+ Background picture');
  await hand.press('Add from your computer…');
  await hand.see(`!!window.quorrinCanvas.backgroundImage`, 'The background');
};

/**
 * The clipboard is filled with one picture, so the page is awaited with a count of 1.
 */
const paste: Door = async (tools, [{ file } = { file: '' }]) => {
  const { host } = tools;
  await host.desktop.clipboard.writePicture(fs.readFileSync(file));
  await pressPaste(host.mainWindow!);
  await seePictures(tools, 1);
};

/** The ways onto a card, each with a page of its own. Those that take one picture get the first of their kinds. */
const DOORS: readonly { name: string; open: Door; takes?: string }[] = [
  { name: 'uploaded', open: upload },
  { name: 'dropped on the page', open: drop },
  { name: 'dropped on a layout', open: dropOnLayout },
  { name: 'chosen as background', open: background, takes: '.svg' },
  { name: 'pasted', open: paste, takes: '.png' },
];

/** A person's own pictures, from their computer onto a card by every door, and into files after the window began anew. */
export async function filesRoad(tools: RoadTools): Promise<void> {
  const { host, hand, folder, check } = tools;
  const pictures = await writePictures(folder);
  // The narrowed list serves twice: the door puts these pictures on its page, and later just these
  // are looked for in that page's file.
  const pages = DOORS.map((door) => ({
    ...door,
    pictures: pictures.filter(({ file }) => file.endsWith(door.takes ?? '')),
  }));
  await makeCard(hand, NAME, WORDS);
  for (const [index, { open, pictures: given }] of pages.entries()) {
    // The first door uses the page that the new card comes with; each later one adds its own.
    if (index) await hand.press('Add a page');
    await open(tools, given);
  }
  await hand.key('save');
  const { id } = await until(() => host.vault.search(WORDS)[0], 'What Save should have stored');
  // The search above can already answer with a card whose first page alone is stored, as the words
  // stand there. So the page count must match too, and the last page must hold something.
  const isStored = (): boolean => {
    const stored = host.vault.get(id)!.document.pages;
    return stored.length === pages.length && stored.at(-1)!.elements.length > 0;
  };
  await until(isStored, 'The last page in the library');

  await host.mainWindow!.load(EDITOR_HTML);
  await seeCover(hand, id);
  await hand.press(NAME);
  await wordsOnBoard(hand);
  await hand.press('Export');
  await hand.press('PNG');
  await hand.press('Export PNG');
  await hand.see(`document.querySelector('pellu-export-done [role=status]')?.textContent`, 'Word of the PNG');
  for (const [index, { name, pictures: given }] of pages.entries()) {
    // Files count from 1 and doors from 0: the uploaded pictures are in Own_files-p1.png, the
    // pasted one in Own_files-p5.png.
    const missing = await missingIn(path.join(folder, `Own_files-p${index + 1}.png`), given);
    check(`pictures that were ${name} are in the exported file`, !missing.length, missing.join(', '));
  }
  await hand.press('Library');
}
