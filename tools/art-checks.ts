import sharp from 'sharp';
import { stickerSvg, type ArtEntry } from '@vantelle/artwork';

/** Drawn this large, with a margin that shows what would be cut off. */
const SIDE = 128;
const MARGIN = 16;
const WHOLE = SIDE + 2 * MARGIN;
/** Drawings are compared at every fourth pixel; closer than this they are taken for the same. */
const STEP = 4;
const TWINS = 0.08;

/** The drawing's pixels, red, green, blue and opacity, on a square with a margin round its box. */
async function pixelsOf(entry: ArtEntry): Promise<Buffer> {
  const [width, height] = entry.box ?? [100, 100];
  const aside = (width * MARGIN) / SIDE;
  const above = (height * MARGIN) / SIDE;
  const box = `${-aside} ${-above} ${width + 2 * aside} ${height + 2 * above}`;
  const svg = stickerSvg(entry).replace(
    /viewBox="[^"]*" width="[^"]*" height="[^"]*"/,
    `viewBox="${box}" width="${WHOLE}" height="${WHOLE}" preserveAspectRatio="none"`,
  );
  return sharp(Buffer.from(svg)).ensureAlpha().raw().toBuffer();
}

/** Whether something is clearly drawn outside the box, beyond what soft edges leave there. */
function reachesOut(pixels: Buffer): boolean {
  const inside = (at: number): boolean => at >= MARGIN - 1 && at <= MARGIN + SIDE;
  for (let y = 0; y < WHOLE; y++)
    for (let x = 0; x < WHOLE; x++)
      if (!(inside(x) && inside(y)) && pixels[(y * WHOLE + x) * 4 + 3]! > 40) return true;
  return false;
}

const painted = (pixels: Buffer): number => {
  let count = 0;
  for (let at = 3; at < pixels.length; at += 4) if (pixels[at]! > 40) count++;
  return count / SIDE ** 2;
};

/** A small copy on grey: what the eye compares. */
function impression(pixels: Buffer): Int16Array {
  const seen = new Int16Array((WHOLE / STEP) ** 2 * 3);
  for (let cell = 0; cell < seen.length / 3; cell++) {
    const x = cell % (WHOLE / STEP);
    const y = Math.floor(cell / (WHOLE / STEP));
    const at = ((y * STEP + STEP / 2) * WHOLE + x * STEP + STEP / 2) * 4;
    for (let channel = 0; channel < 3; channel++)
      seen[cell * 3 + channel] = ((pixels[at + channel]! - 128) * pixels[at + 3]!) / 255;
  }
  return seen;
}

interface Seen {
  id: string;
  seen: Int16Array;
  amount: number;
}

/** The share of what is drawn in which two drawings differ. */
function difference(a: Int16Array, b: Int16Array): number {
  let [apart, drawn] = [0, 1];
  for (let at = 0; at < a.length; at++) {
    apart += Math.abs(a[at]! - b[at]!);
    drawn += Math.max(Math.abs(a[at]!), Math.abs(b[at]!));
  }
  return apart / drawn;
}

const amount = (seen: Int16Array): number => seen.reduce((sum, value) => sum + Math.abs(value), 0);

/** Drawings that differ in how much they show differ at least by that, which is told without comparing their pixels. */
const areAlike = (a: Seen, b: Seen): boolean =>
  Math.abs(a.amount - b.amount) < TWINS * (1 + Math.max(a.amount, b.amount)) &&
  difference(a.seen, b.seen) < TWINS;

/** What is wrong with drawings, a sentence each: broken, empty, cut off by their box, or the same as another. */
export async function artProblems(entries: readonly ArtEntry[]): Promise<string[]> {
  const problems: string[] = [];
  const drawn: Seen[] = [];
  for (const entry of entries) {
    const { id } = entry;
    const pixels = await pixelsOf(entry).catch((error: Error) => error);
    if (pixels instanceof Error) {
      problems.push(`${id} can't be read: ${pixels.message.split('\n')[0]}`);
      continue;
    }
    if (/NaN|undefined|Infinity/.test(entry.body)) problems.push(`${id} holds a number that is none.`);
    if (painted(pixels) < 0.01) problems.push(`${id} shows next to nothing.`);
    if (!entry.cut && reachesOut(pixels)) problems.push(`${id} is cut off by its box.`);
    const seen = impression(pixels);
    const now = { id, seen, amount: amount(seen) };
    const twin = drawn.find((other) => areAlike(other, now));
    if (twin) problems.push(`${id} looks like ${twin.id}.`);
    drawn.push(now);
  }
  return problems;
}
