/*
 * Turns the pictures that fill texts into PNG files of the link and puts a fill naming the file
 * into each text's style. A stored picture is read or, if it is an SVG, drawn by an export page,
 * then shrunk to the size it shows at and to a byte limit. The fill's scale is worked out last,
 * from the width that the file really has. Texts without a pattern keep the fill they came with.
 */
import fs from 'node:fs/promises';
import type { Desktop } from '@vantelle/desktop';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { ShareFill } from '@vantelle/design-format/share/share-fields';
import type { Vault } from '@vantelle/vault';
import { exportPages } from '../../exports/pages/export-pages.ts';
import { withTimeout } from '../../exports/pages/with-timeout.ts';
import type { ItemFiles } from './item-files.ts';
import type { Pattern } from './paint.ts';
import { pixelsOf, pngWithin, shrunk, type Pixels } from './pictures.ts';
import type { PlannedField } from './plan-fields.ts';
import { cannotShare, ShareError } from './share-error.ts';

/** The longest side of a picture that fills letters, in pixels. */
const MOST_SIDE = 2048;
const DRAW_MS = 20_000;

interface Services {
  desktop: Desktop;
  vault: Vault;
  files: ItemFiles;
}

/** A picture's pixels, and how wide the design takes it to be. */
interface Source {
  pixels: Pixels;
  width: number;
}

async function sourceOf(desktop: Desktop, file: string): Promise<Source> {
  const bytes = await fs.readFile(file);
  if (!file.endsWith('.svg')) {
    const pixels = await pixelsOf(bytes);
    return { pixels, width: pixels.width };
  }
  // An SVG is drawn up to the longest side allowed, so its pixel width can differ from the width
  // the design counts with. That is why `width` is returned separately.
  const wanted = { svg: bytes, side: MOST_SIDE };
  const { picture, width } = await exportPages(desktop).use((page) =>
    withTimeout(page.call('drawFile', wanted), DRAW_MS, 'draw'),
  );
  // Only what follows the comma of the data URL is base64.
  const drawn = Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64');
  return { pixels: await pixelsOf(drawn), width };
}

/** Makes the picture that fills a text a file of the link, no larger than it shows. */
async function patternFill(
  { desktop, vault, files }: Services,
  { ref, repeat, x, y, scale }: Pattern,
  tag: string,
): Promise<ShareFill> {
  const file = vault.resolve(ref);
  if (file === null) throw cannotShare('A pattern a text is filled with is missing from your library.');
  // Failures to read, draw or decode, a timeout included, all end in this one message.
  const { pixels, width } = await sourceOf(desktop, file).catch(() => {
    throw cannotShare('A pattern a text is filled with cannot be read.');
  });
  const longest = Math.max(pixels.width, pixels.height);
  // The longest side as it shows. A drawing of 2048 by 1024 pixels that counts as 100 wide, at
  // scale 0.5, shows 50 wide and is shrunk to 50 by 25.
  const shown = (longest * width * scale) / pixels.width;
  const fitting = await shrunk(pixels, Math.min(1, shown / longest, MOST_SIDE / longest));
  const picture = await pngWithin(fitting, SHARE_LIMITS.slotDefaultBytes);
  if (!picture)
    throw new ShareError('too_large', 'A pattern a text is filled with is too detailed to share.');
  // Makes up for all shrinking, including any by `pngWithin`: for 50 shown, a file 50 wide gets
  // scale 1, and one 40 wide gets 1.25.
  const rest = Math.round((1000 * width * scale) / picture.width) / 1000;
  return { kind: 'pattern', file: files.add(`pattern-${tag}.png`, picture.bytes), repeat, x, y, scale: rest };
}

interface Painted {
  pattern: Pattern | null;
  style: { fill: ShareFill | null };
}

/** The texts of a plan with their pictures as files of the link; texts that repeat their words have their own. */
export const paintedFields = (services: Services, fields: readonly PlannedField[]) => {
  const painted = async <Text extends Painted>(text: Text, tag: string) => {
    const { pattern, style } = text;
    const fill = pattern ? await patternFill(services, pattern, tag) : style.fill;
    return { ...text, style: { ...style, fill } };
  };
  // Texts are painted at the same time, so file names come from positions, not from the order of
  // finishing: the second follower of the first field gets the tag `1-2`.
  return Promise.all(
    fields.map(async (field, at) => ({
      ...(await painted(field, `${at + 1}`)),
      followers: await Promise.all(
        field.followers.map((follower, index) => painted(follower, `${at + 1}-${index + 1}`)),
      ),
    })),
  );
};
