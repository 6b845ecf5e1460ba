const WHO_MADE: Readonly<Record<string, string>> = {
  i_did: 'I did',
  someone_else: 'Another company or person',
  collective: 'A member of my shop',
};

export const whoLabel = (value: string): string => WHO_MADE[value] ?? value;

/** Etsy's range of years as people write it: "2010–2019", "Before 2007", "1990s". */
export function whenLabel(value: string): string {
  if (value === 'made_to_order') return 'Made to order';
  return value.replace(/^before_/, 'Before ').replace('_', '–');
}
