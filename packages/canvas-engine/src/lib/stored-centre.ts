import type { FabricObject } from '../scene.ts';

/**
 * Keeps a bent text where its record has it. Its box is measured from its letters, so another machine's fonts, or another
 * program, may have stored a larger or smaller one: what stays in place is its centre.
 */
export function keepStoredCentre<Text extends FabricObject>(
  text: Text,
  stored: { width?: number; height?: number },
): Text {
  const { width = text.width, height = text.height } = stored;
  if (Math.abs(width - text.width) < 0.01 && Math.abs(height - text.height) < 0.01) return text;
  const measured = { width: text.width, height: text.height };
  Object.assign(text, { width, height });
  const centre = text.getRelativeCenterPoint();
  Object.assign(text, measured);
  text.setPositionByOrigin(centre, 'center', 'center');
  text.setCoords();
  return text;
}
