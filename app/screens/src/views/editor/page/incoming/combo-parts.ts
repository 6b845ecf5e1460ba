import type { Combo, ComboPath } from '@vantelle/artwork';
import { mongoObjectId, type ElementRecord, type SceneObject } from '@vantelle/canvas-engine';
import { CanvasHelper } from '@vantelle/canvas-engine/canvas-helper';
import { Path, Point } from '@vantelle/canvas-engine/scene';
import {
  parseFontStack,
  templateToObjects,
  type Placement,
  type TemplateElement,
} from '@vantelle/design-format';
import { facesOf, type FaceLook } from '../letters/letter-faces.ts';
import { libraryFamily } from '../new-elements.ts';
import type { OpenPage } from '../open-page.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { SHAPE_NAMES } from '../elements/element-names.ts';

function pathOf({ d, name, fill, stroke, round }: ComboPath, { scale, left, top }: Placement): SceneObject {
  const strokeWidth = (stroke?.width ?? 0) * scale;
  const element = new Path(d, {
    fill: fill ?? null,
    stroke: stroke?.color ?? null,
    strokeWidth,
    scaleX: scale,
    scaleY: scale,
    strokeLineCap: round ? 'round' : 'butt',
    strokeLineJoin: 'round',
  });
  const { x, y } = element.pathOffset;
  element.set({
    id: mongoObjectId(),
    qtvElementType: 'shape',
    qtvName: name ?? 'Shape',
    qtvStyles: stroke ? { strokeChecked: true, strokeValue: strokeWidth, strokeColor: stroke.color } : {},
    // An outline is picked by its ink.
    perPixelTargetFind: !fill,
  });
  element.setXY(new Point(left + x * scale, top + y * scale), 'center', 'center');
  return element;
}

/** As the library names it. */
const FONT = 'Poppins Medium';

function recordOf(
  part: TemplateElement & { bold?: true },
  place: Placement,
  family: string,
  bold: FaceLook,
): ElementRecord {
  const [record] = templateToObjects(
    { elements: [{ align: 'center', ...part }] },
    { ...place, newId: mongoObjectId, family: () => family },
  );
  if (part.kind !== 'text') return { ...record!, qtvName: SHAPE_NAMES.get(part.kind) ?? 'Shape' };
  return { ...record!, ...(part.bold && bold) };
}

/** Live elements of a combo's parts, in their order, with all texts in one family. */
export async function comboParts({ parts }: Combo, place: Placement, page: OpenPage): Promise<SceneObject[]> {
  const family = await libraryFamily(page, FONT);
  const fonts = page.use(FontRegistry);
  const bold = facesOf(fonts).wear({ fontFamily: family }, { bold: true }, { bold: true });
  await fonts.preload(parseFontStack(bold.fontFamily));
  const records = parts.flatMap((part) => ('d' in part ? [] : recordOf(part, place, family, bold)));
  const made = await CanvasHelper.makeObjects(records);
  return parts.map((part) => ('d' in part ? pathOf(part, place) : made.shift()!));
}
