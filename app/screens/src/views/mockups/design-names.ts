import type { Size } from '@vantelle/design-format';
import { foldText } from '@vantelle/design-format/fold-text';

const slug = (name: string): string =>
  foldText(name)
    .replace(/[^\p{L}\p{M}\p{N}]+/gu, '-')
    .replace(/^-|-$/g, '') || 'mockup';

/** What a design made of mockups is called: "mockup-tote-bag-and-2-more-2000x2000". */
export function mockupDesignName(mockups: readonly { name: string }[], { width, height }: Size): string {
  const more = mockups.length > 1 ? `-and-${mockups.length - 1}-more` : '';
  return `mockup-${slug(mockups[0]!.name)}${more}-${Math.round(width)}x${Math.round(height)}`;
}

/** A file's name without its extension. */
export const plainName = (name: string): string => name.replace(/\.[^.]+$/, '') || name;
