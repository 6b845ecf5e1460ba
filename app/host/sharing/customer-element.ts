import { fade } from '@vantelle/canvas-engine/maths';
import {
  isRecord,
  list,
  number,
  record,
  text,
  walkProperties,
  type ElementRecord,
  type UnknownRecord,
} from '@vantelle/design-format';
import { FILTER_TYPES } from '@vantelle/design-format/share/share-elements';
import type { PlannedFonts } from './plan-fonts.ts';

export const isKnownFilter = (filter: unknown): filter is UnknownRecord =>
  FILTER_TYPES.includes(text(record(filter).type));

/** An element's first outline and shadow have their opacity in its looks record, which stays here. */
function foldOpacity(element: UnknownRecord): void {
  const { strokeColor, strokeOpacity, shadowColor, shadowOpacity } = record(element.qtvStyles);
  const { stroke, shadow } = element;
  if (typeof stroke === 'string' && stroke === strokeColor)
    element.stroke = fade(stroke, number(strokeOpacity, 1));
  if (isRecord(shadow) && typeof shadow.color === 'string' && shadow.color === shadowColor)
    shadow.color = fade(shadow.color, number(shadowOpacity, 1));
}

/** A copy of an element that looks the same and holds no link, no filter that is unknown there, and no foreign font. */
export function customerElement(
  element: ElementRecord,
  fonts: Pick<PlannedFonts, 'familyFor'>,
): ElementRecord {
  const { qtvElementId: _own, ...copy } = structuredClone(element);
  walkProperties({ copy }, (owner, key, value) => {
    if (key === 'qtvLink') delete owner[key];
    if (key === 'fontFamily') owner[key] = fonts.familyFor(value);
    if (key === 'filters') owner[key] = list(value).filter(isKnownFilter);
    if (key === 'qtvStyles') foldOpacity(owner);
    // A mask cuts by its outline, whatever fills that.
    if (key === 'clipPath' && isRecord(value) && isRecord(value.fill)) value.fill = '#000000';
  });
  return copy as ElementRecord;
}
