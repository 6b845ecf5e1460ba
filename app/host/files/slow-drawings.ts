import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import type { FileContent, Vault } from '@vantelle/vault';
import { exportPages } from '../../exports/pages/export-pages.ts';
import { withTimeout } from '../../exports/pages/with-timeout.ts';
import type { DrawnFile } from '../../export-page/drawn-file.ts';
import { MadeFiles } from './made-files.ts';

/** A drawing that takes this long at a side of `TRIAL` pixels would hold up every change of its page. */
const SLOW_MS = 250;
const TRIAL = 500;
/** The longest side of the bitmap that stands for a slow one. */
const BITMAP = 2400;
const LIMIT_MS = 15_000;

const DRAWING = /\/([0-9a-f]{64})\.svg$/;
/** Steps of filters that look at many dots for each dot that they draw. */
const DEAR_STEP = /<(?:\w+:)?fe(?:Turbulence|Morphology|ConvolveMatrix|DisplacementMap|\w+Lighting)\b/;
const STEP = /<(?:\w+:)?fe[A-Z]/g;
/** Parts that are drawn again and again by their names: a few that name each other make millions. */
const REPEAT = /(?:href\s*=\s*["']|url\(\s*["']?)#/g;
const MANY_REPEATS = 20;
const MANY_STEPS = 100;

/** How often something is in a drawing, `most` for more: a small package may unpack to one with a hundred million. */
function count(svg: string, what: RegExp, most: number): number {
  let found = 0;
  for (const _ of svg.matchAll(what)) if (++found === most) break;
  return found;
}

/** Whether a drawing is worth a trial: common ones, with a few shadows say, are shown at once. */
function mayBeSlow(svg: string): boolean {
  const repeats = count(svg, REPEAT, MANY_REPEATS);
  if (repeats === MANY_REPEATS || DEAR_STEP.test(svg)) return true;
  return repeats > 0 && repeats * count(svg, STEP, MANY_STEPS) >= MANY_STEPS;
}

class TooSlow extends Error {}

/** A file of the same size that shows something else. */
const standIn = ({ width, height, isStated }: Omit<DrawnFile, 'picture' | 'milliseconds'>, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" ${isStated ? `width="${width}" height="${height}" ` : ''}viewBox="0 0 ${width} ${height}">${body}</svg>`;

const asBitmap = (drawn: DrawnFile): string =>
  standIn(drawn, `<image width="${drawn.width}" height="${drawn.height}" href="${drawn.picture}"/>`);

/** What the page shows of a drawing that came with a design and can't be shown. */
const REFUSAL = standIn(
  { width: 400, height: 300, isStated: false },
  `<rect width="400" height="300" fill="#e8e8ec"/><text x="200" y="155" text-anchor="middle" font-family="sans-serif" font-size="20" fill="#55555f">This drawing takes too long to show</text>`,
);

const isRefusal = (file: string): boolean =>
  fs.statSync(file).size === Buffer.byteLength(REFUSAL) && fs.readFileSync(file, 'utf8') === REFUSAL;

/**
 * SVG files that take long to draw, by accident or by intent. A hidden page draws each once, and every page that shows it
 * gets the bitmap.
 */
class SlowDrawings {
  readonly #vault: Vault;
  readonly #desktop: Desktop;
  readonly #files: MadeFiles;
  /** The drawings that took too long in this run. The next one tries again: the computer may have been asleep or busy. */
  readonly #refused = new Set<string>();

  constructor({ vault, desktop }: { vault: Vault; desktop: Desktop }) {
    this.#vault = vault;
    this.#desktop = desktop;
    this.#files = new MadeFiles(path.join(desktop.folders.userData, 'drawn-pictures'));
  }

  /** What to show at the address of a stored drawing; null for what isn't slow, and for any other address. */
  find = (address: URL): Promise<string | null> | null => {
    const hash = DRAWING.exec(address.pathname)?.[1];
    const file = hash && (this.#vault.fileOf(hash) ?? this.#vault.deletedFile(hash));
    // Textures are our own drawings, and looked at closely.
    if (!file || this.#vault.sourceOf(hash) === 'texture') return null;
    return fs.promises.readFile(file, 'utf8').then((svg) => this.#shown(svg, hash));
  };

  /** Refuses a drawing that is about to be added and can't be drawn in good time. */
  async refuseEndless(content: FileContent, name: string): Promise<void> {
    const bytes = 'path' in content ? await fs.promises.readFile(content.path) : Buffer.from(content);
    const svg = bytes.toString();
    if (!mayBeSlow(svg)) return;
    const drawn = await this.#draw(svg).catch((failure: unknown) => {
      if (failure instanceof TooSlow)
        throw new Error(`${name} takes too long to draw; save it as a PNG and add that instead`);
      return null;
    });
    const hash = createHash('sha256').update(bytes).digest('hex');
    if (drawn !== null) await this.#files.get(`${hash}.svg`, async () => Buffer.from(drawn));
  }

  async #shown(svg: string, hash: string): Promise<string | null> {
    if (!mayBeSlow(svg)) return null;
    const file = this.#refused.has(hash)
      ? null
      : await this.#files.get(`${hash}.svg`, () =>
          this.#draw(svg).then(Buffer.from, (failure: unknown) => {
            if (failure instanceof TooSlow) this.#refused.add(hash);
            throw failure;
          }),
        );
    if (file && isRefusal(file)) {
      // An older version kept it for good.
      await fs.promises.rm(file, { force: true });
      return this.#shown(svg, hash);
    }
    return this.#refused.has(hash) ? this.#files.get('refused.svg', async () => Buffer.from(REFUSAL)) : file;
  }

  /** The file itself, or one with a bitmap of it. */
  async #draw(svg: string): Promise<string> {
    const { milliseconds } = await this.#drawAt(svg, TRIAL);
    return milliseconds < SLOW_MS ? svg : asBitmap(await this.#drawAt(svg, BITMAP));
  }

  #drawAt(svg: string, side: number): Promise<DrawnFile> {
    return exportPages(this.#desktop).use((page) =>
      withTimeout(page.call('drawFile', { svg, side }), LIMIT_MS, 'draw').catch((failure: Error) => {
        throw failure.message.startsWith('timeout') ? new TooSlow() : failure;
      }),
    );
  }
}

const known = new WeakMap<Vault, SlowDrawings>();

/** The slow drawings of a library. */
export function slowDrawings(host: { vault: Vault; desktop: Desktop }): SlowDrawings {
  const drawings = known.get(host.vault) ?? new SlowDrawings(host);
  known.set(host.vault, drawings);
  return drawings;
}
