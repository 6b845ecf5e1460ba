import { setControlIconBase } from '@vantelle/canvas-engine';
import { filmOf } from '@vantelle/canvas-engine/player/film';
import { Player } from '@vantelle/canvas-engine/player/player';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import type { ResolvedDocument, Size } from '@vantelle/design-format';
import { registerFonts } from '../document-fonts.ts';
import { withFilters } from '../filtered-pictures.ts';
import { StretchEncoder, type VideoFacts, type VideoForm, type VideoPacket } from './encoder.ts';

export interface FilmRequest extends Size {
  design: ResolvedDocument;
  /** Holds the last page until the music ends. */
  wholeSong: boolean;
}

/** A surface in the page's own memory: frames of one on the graphics card take twenty times as long to fetch. */
function surface(): HTMLCanvasElement {
  const element = document.createElement('canvas');
  element.getContext('2d', { willReadFrequently: true });
  return element;
}

/** Animations may draw a photo a little larger than it rests on its page. */
const GROWTH = 1.25;

let shown: { player: Player; canvas: StaticCanvas } | undefined;

/** Makes a design ready to be filmed in this size; the one before it goes. */
export async function openFilm({ design, wholeSong, width, height }: FilmRequest): Promise<void> {
  const before = shown;
  shown = undefined;
  before?.player.end();
  await before?.canvas.dispose();
  setControlIconBase(design.controlIconBase);
  await registerFonts(design.fontUrls);
  const canvas = new StaticCanvas(surface(), { width, height, enableRetinaScaling: false });
  canvas.setViewportTransform([width / design.width, 0, 0, height / design.height, 0, 0]);
  shown = { canvas, player: new Player(canvas, filmOf(design, { wholeSong })) };
}

/** Frames `from` to before `until` of a film. */
export interface Stretch {
  from: number;
  until: number;
}

export interface FilmedStretch {
  facts: VideoFacts;
  packets: VideoPacket[];
}

/** Films some frames of the open film, each at its exact moment, however long drawing it takes. */
export async function filmStretch({ from, until, ...form }: Stretch & VideoForm): Promise<FilmedStretch> {
  if (!shown) throw new Error('No film is open.');
  const { player, canvas } = shown;
  const encoder = new StretchEncoder(form);
  try {
    for (let frame = from; frame < until; frame++) {
      const moment = frame / form.fps;
      await withFilters(GROWTH, async () => player.prepare(moment));
      await player.step(moment);
      await encoder.add(canvas.getElement());
    }
    await encoder.finish();
  } finally {
    encoder.close();
  }
  const { facts, packets } = encoder;
  if (!facts || packets.length !== until - from)
    throw new Error('The browser left frames out of the video. Export it again, in a smaller size.');
  return { facts, packets };
}
