import type { ElementRecord } from '@vantelle/canvas-engine';
import { wholeStyles } from '@vantelle/canvas-engine/hooks/text-styles-hook';
import type { TextStyleDeclaration as Look } from '@vantelle/canvas-engine/scene';
import { readFace } from '@vantelle/recipes/font-faces';
import type { FontRegistry } from '../../../../services/media/font-registry.ts';
import { looksInFont } from '../../page/marked-letters.ts';

/** The looks of single letters, which are stored line by line or as runs. */
function looksIn(styles: unknown): Look[] {
  const whole = wholeStyles(styles);
  return Array.isArray(whole)
    ? whole.map((run: { style: Look }) => run.style)
    : Object.values(whole).flatMap((line) => Object.values(line));
}

/**
 * A text that has got the marked one's font, with its letters that are bold or italic by a font of its former family in the
 * new one. Letters from another family keep theirs, and so do those in a font that letters of the marked text have.
 */
export function withFontAlong(
  text: ElementRecord,
  before: ElementRecord,
  now: ElementRecord,
  fonts: FontRegistry,
): ElementRecord {
  if (text.fontFamily === before.fontFamily || !text['styles']) return text;
  const former = readFace(fonts.label(String(before.fontFamily)));
  const kept = new Set(looksIn(now['styles']).map(({ fontFamily }) => fontFamily));
  const lookFor = looksInFont(text.fontFamily, fonts);
  const styles = structuredClone(text['styles']);
  for (const look of new Set(looksIn(styles))) {
    if (!look.fontFamily || kept.has(look.fontFamily)) continue;
    const { family, weight, italic } = readFace(fonts.label(look.fontFamily));
    if (family !== former.family) continue;
    delete look.fontFamily;
    const wanted = {
      ...(weight !== former.weight && { weight }),
      ...(italic !== former.italic && { italic }),
    };
    Object.assign(look, lookFor(wanted));
  }
  return { ...text, styles };
}
