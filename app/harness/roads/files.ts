import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { until } from '../editor-window.ts';
import { makeCard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

const RED = 'c43b2f';
const DRAWING = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 40"><path d="M0 0h60v40H0z" fill="#${RED}"/></svg>`;

/** A person's own drawing, from their computer onto a card and into a file. */
export async function filesRoad({ host, hand, folder, check }: RoadTools): Promise<void> {
  const drawing = path.join(folder, 'own.svg');
  fs.writeFileSync(drawing, DRAWING);
  host.answers.forcedImagePaths = [drawing];
  await makeCard(hand, 'Own files', 'See my drawing');
  await hand.press('Images');
  await hand.press('Upload pictures');
  await hand.press('Skip'); // tags for it
  await hand.pressThe('pellu-pictures [data-name="own.svg"]');
  await hand.see(`window.quorrinCanvas.getObjects().length > 1`, 'The drawing on the card');
  await hand.key('save');
  const { id } = await until(() => host.vault.search('See my drawing')[0], 'What Save should have stored');
  check('the saved card has the drawing', JSON.stringify(host.vault.get(id)?.document).includes('own.svg'));

  await hand.press('Export');
  await hand.press('PNG');
  await hand.press('Export PNG');
  await hand.see(`document.querySelector('pellu-export-done [role=status]')?.textContent`, 'Word of the PNG');
  const picture = await sharp(path.join(folder, 'Own_files.png')).removeAlpha().raw().toBuffer();
  check('the exported picture shows it', picture.includes(RED.repeat(5), 'hex'));
  await hand.press('Library');
}
