/*
 * Draws the pictures a link needs for its slots and for texts with a picture cut to their letters,
 * and stores them as PNG files. For each planned entry the element is looked up on its source
 * page, drawn alone inside a cover and cut out. `pack` then hands the bytes to the shared
 * `ItemFiles` and leaves only the file's name in the result. Numbers in file names follow the
 * plan's order, so a slot and its mask have the same one.
 */
import type { ElementRecord } from '@vantelle/design-format';
import type { ShareField, ShareSlot } from '@vantelle/design-format/share/share-fields';
import type { ExportPage } from '../../exports/pages/export-page.ts';
import { cutOut, drawAlone, drawEach, elementOn, opaqueShape, type CutOut, type Drawing } from './cut-out.ts';
import type { PackedPicture } from './engine-block.ts';
import { boxOf, coverOnPage, scaled } from './geometry.ts';
import type { ItemFiles } from './item-files.ts';
import { drawsSomething } from './pictures.ts';
import type { PlannedField, PlannedSlot } from './plan-fields.ts';
import { nameOf } from './plan-items.ts';

const pack = (files: ItemFiles, name: string, { bytes, ...picture }: CutOut) => ({
  ...picture,
  file: files.add(`${name}.png`, bytes),
});

export interface SlotPictures {
  /** The picture that the slot starts with. */
  start: PackedPicture;
  mask: ShareSlot['mask'];
}

/** Draws the picture with which each slot starts, and its mask, if it has one. */
export const slotPictures = (drawing: Drawing, files: ItemFiles): Promise<SlotPictures[]> =>
  drawEach(drawing, drawing.plan.slots, async (page, slot, index) => {
    const { cover, sourcePage, elementId, mask: planned } = slot;
    const element = elementOn(drawing.document.pages[sourcePage]!, elementId);
    const drawn = await drawAlone(page, drawing, slot.page, [element], cover);
    const start = pack(files, `slot-${index + 1}`, await cutOut(drawn, cover, nameOf(slot, element)));
    // Without a planned mask, or with one that takes nothing away, `shape` is falsy: no mask file
    // is added, and `mask` stays as empty as `shape`.
    const shape = planned && (await drawMask(page, drawing, slot, element));
    const mask = shape && { ...pack(files, `mask-${index + 1}`, shape), inverted: planned.inverted };
    return { start: { ...start, blend: element.globalCompositeOperation }, mask };
  });

async function drawMask(
  page: ExportPage,
  drawing: Drawing,
  slot: PlannedSlot,
  element: ElementRecord,
): Promise<CutOut | null> {
  const shape = opaqueShape(element.clipPath as ElementRecord);
  // Uses the same page and cover as the slot's starting picture, so that mask and picture are
  // drawn over the same area.
  const drawn = await drawAlone(page, drawing, slot.page, [shape], slot.cover);
  // A hole beside the picture takes nothing away.
  const isNothing = slot.mask!.inverted && !drawsSomething(drawn);
  return isNothing ? null : cutOut(drawn, slot.cover, nameOf(slot, element));
}

/** Draws the pictures that are cut to the letters of texts, whole; null for a text without one. */
export const overlayPictures = (drawing: Drawing, files: ItemFiles): Promise<ShareField['overlay'][]> =>
  drawEach(drawing, drawing.plan.fields, async (page, field, index) => {
    const { overlay, sourcePage, page: at } = field;
    // A picture under letters is left out only if their paint is solid. With a pattern, or an
    // alpha or opacity of 0.5, it could show through and is drawn.
    if (!overlay || isHidden(field)) return null;
    const { plan, document } = drawing;
    const element = elementOn(document.pages[sourcePage]!, overlay.elementId);
    const cover = coverOnPage(scaled(boxOf(element), plan.multiplier), plan.pages[at]!);
    if (!cover) return null;
    // The clip path goes, so that the picture isn't cut to the letters. The opacity goes too and
    // is returned as a number: at 0.4 the file is drawn at full strength, and applying 0.4 later
    // doesn't fade it twice.
    const { clipPath: _letters, opacity = 1, ...whole } = element;
    const drawn = await drawAlone(page, drawing, at, [whole], cover);
    const picture = await cutOut(drawn, cover, nameOf(field));
    const { file, box } = pack(files, `overlay-${index + 1}`, picture);
    return { file, box, opacity: Number(opacity) };
  });

/** Whether solid letters lie over the picture that is cut to them. */
const isHidden = ({ overlay, style, pattern }: PlannedField): boolean =>
  overlay?.above === false && !pattern && style.alpha === 1 && style.opacity === 1;
