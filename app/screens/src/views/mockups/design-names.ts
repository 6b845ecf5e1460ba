import type { Size } from '@vantelle/design-format';

/** What a design made of mockups is called: "Tote bag and 2 more, mockup 2000 × 2000". */
export function mockupDesignName(mockups: readonly { name: string }[], { width, height }: Size): string {
  const more = mockups.length > 1 ? ` and ${mockups.length - 1} more` : '';
  return `${mockups[0]!.name.trim()}${more}, mockup ${Math.round(width)} × ${Math.round(height)}`;
}

/** A file's name without its extension. */
export const plainName = (name: string): string => name.replace(/\.[^.]+$/, '') || name;
