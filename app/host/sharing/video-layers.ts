import { text, type DesignDocument, type ElementRecord } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { ShareVideo } from '@vantelle/design-format/share/share-engine';
import type { Vault } from '@vantelle/vault';
import type { ExportPage } from '../../exports/pages/export-page.ts';
import { customerElement } from './customer-element.ts';
import { drawAlone, drawEach, elementOn, type Drawing } from './cut-out.ts';
import { pictureElement } from './engine-block.ts';
import type { ItemFiles } from './item-files.ts';
import { cropped, pngWithin, seenPart } from './pictures.ts';
import type { PlannedLayer } from './plan-video.ts';

const MOTION = ['qtvAnimationType', 'qtvAnimationOption', 'qtvAnimationParams'];

interface Layer extends PlannedLayer {
  /** The shared page, counted from 0. */
  page: number;
  /** The layer's place on the page and the page's own, both counted from 1. */
  name: string;
}

/** A moving element takes its files along; the rest of it stays as it was made. */
function playingLayer({ kind, name }: Layer, stored: ElementRecord, files: ItemFiles): ElementRecord {
  const element = customerElement(stored, { familyFor: () => 'sans-serif' });
  const sources =
    kind === 'clip'
      ? { videoSrc: files.copy(text(stored.videoSrc), 'clip') }
      : { spriteSrc: files.copy(text(stored.spriteSrc), 'sprite') };
  return { ...element, id: `kept_${name.replace('-', '_')}`, ...sources, src: Object.values(sources)[0] };
}

/** Everything else moves as a picture of itself; null when there is nothing to see of it. */
async function pictureLayer(
  page: ExportPage,
  { name, page: at, elementId }: Layer,
  drawing: Drawing,
  files: ItemFiles,
): Promise<ElementRecord | null> {
  const { plan, document } = drawing;
  const { source, width, height } = plan.pages[at]!;
  const element = elementOn(document.pages[source]!, elementId);
  const drawn = await drawAlone(page, drawing, at, [element], { x: 0, y: 0, w: width, h: height });
  const part = seenPart(drawn);
  const picture = part && (await pngWithin(await cropped(drawn, part), SHARE_LIMITS.slotDefaultBytes));
  if (!picture) return null;
  const file = files.add(`layer-${name}.png`, picture.bytes);
  const motion = Object.fromEntries(MOTION.map((key) => [key, element[key]]));
  const packed = {
    ...picture,
    file,
    box: { ...part, angle: 0 as const },
    blend: element.globalCompositeOperation,
  };
  return pictureElement(packed, plan.multiplier, { id: `kept_${name.replace('-', '_')}`, ...motion });
}

interface Sources {
  vault: Vault;
  /** As it is stored. */
  document: DesignDocument;
  files: ItemFiles;
}

/** What plays on each page of a shared video, as elements that the canvas engine draws for the customer. */
async function keptLayers(drawing: Drawing, { document, files }: Sources): Promise<ShareVideo['layers']> {
  const { pages, video } = drawing.plan;
  const layers = video!.layers.flatMap((onPage, page) =>
    onPage.map((layer, at): Layer => ({ ...layer, page, name: `${page + 1}-${at + 1}` })),
  );
  const made = await drawEach(drawing, layers, async (page, layer) => {
    const element = elementOn(document.pages[pages[layer.page]!.source]!, layer.elementId);
    const plays = layer.kind === 'clip' || (layer.kind === 'gif' && element.spriteSrc);
    return plays ? playingLayer(layer, element, files) : pictureLayer(page, layer, drawing, files);
  });
  const onPage = (at: number) => made.filter((_element, index) => layers[index]!.page === at);
  return pages.map((_page, at) => onPage(at).filter((element) => element !== null));
}

/** All that plays in a shared video. A soundtrack whose file is gone is left out. */
export async function packedVideo(drawing: Drawing, sources: Sources): Promise<ShareVideo> {
  const { music, pages, replaceSound } = drawing.plan.video!;
  const layers = await keptLayers(drawing, sources);
  const isThere = music !== null && sources.vault.resolve(music.ref) !== null;
  const sound = isThere ? { ...music, file: sources.files.copy(music.ref, 'sound') } : null;
  return { pages, music: sound, replaceSound, layers };
}
