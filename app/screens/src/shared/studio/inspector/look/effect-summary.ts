const EFFECTS = [
  ['stroke', 'Outline'],
  ['shadow', 'Shadow'],
  ['glow', 'Glow'],
  ['gradient', 'Gradient'],
  ['background', 'Background'],
] as const;

/** The effects that a text or a shape has. */
export const effectSummary = (item: object): string =>
  EFFECTS.filter(([field]) => Boolean((item as Record<string, unknown>)[field]))
    .map(([, name]) => name)
    .join(' · ');
