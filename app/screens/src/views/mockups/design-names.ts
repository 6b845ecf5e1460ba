import type { Size } from '@vantelle/design-format';

const slug = (name: string): string =>
  name
    .toLowerCase()
    .normalize('NFKD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '') || 'mockup';

/** What a design made of mockups is called: "mockup-tote-bag-and-2-more-2000x2000". */
export function mockupDesignName(mockups: readonly { name: string }[], { width, height }: Size): string {
  const more = mockups.length > 1 ? `-and-${mockups.length - 1}-more` : '';
  return `mockup-${slug(mockups[0]!.name)}${more}-${Math.round(width)}x${Math.round(height)}`;
}

/** A file's name without its extension. */
export const plainName = (name: string): string => name.replace(/\.[^.]+$/, '') || name;
