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

/** What the words of all combos are set in. */
interface ComboFaces {
  plain: string;
  bold: FaceLook;
}

/** Reads the fonts of all combos, so that their words are measured in them. */
export async function comboFaces(page: OpenPage): Promise<ComboFaces> {
  const plain = await libraryFamily(page, FONT);
  const fonts = page.use(FontRegistry);
  const bold = facesOf(fonts).wear({ fontFamily: plain }, { bold: true }, { bold: true });
  await fonts.preload(parseFontStack(bold.fontFamily));
  return { plain, bold };
}

function recordOf(
  part: TemplateElement & { bold?: true },
  place: Placement,
  faces: ComboFaces,
): ElementRecord {
  const [record] = templateToObjects(
    { elements: [{ align: 'center', ...part }] },
    { ...place, newId: mongoObjectId, family: () => faces.plain },
  );
  if (part.kind !== 'text') return { ...record!, qtvName: SHAPE_NAMES.get(part.kind) ?? 'Shape' };
  return { ...record!, ...(part.bold && faces.bold) };
}

/** Live elements of a combo's parts, in their order. */
export async function comboParts(
  { parts }: Combo,
  place: Placement,
  faces: ComboFaces,
): Promise<SceneObject[]> {
  const records = parts.flatMap((part) => ('d' in part ? [] : recordOf(part, place, faces)));
  const made = await CanvasHelper.makeObjects(records);
  return parts.map((part) => ('d' in part ? pathOf(part, place) : made.shift()!));
}
