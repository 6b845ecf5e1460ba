/** A text's box is as tall as its words: after these it is measured anew. */
const RESHAPES = new Set([
  'text',
  'size',
  'font',
  'width',
  'weight',
  'italic',
  'letterSpacing',
  'lineHeight',
]);

/** A change of a text, with its box as tall as the words then are, about the same middle. */
export function fittedText<Text extends { y: number; height: number }, Patch extends object>(
  text: Text,
  patch: Patch,
  heightOf: (text: Text) => number | null,
): Patch {
  if (!Object.keys(patch).some((field) => RESHAPES.has(field))) return patch;
  const next = { ...text, ...patch };
  const height = heightOf(next);
  if (height === null || Math.abs(height - next.height) < 0.5) return patch;
  const rounded = Math.round(height);
  return { ...patch, height: rounded, y: next.y + Math.round((next.height - rounded) / 2) };
}
