/** " — " begins the explanation in a control's title; a shortcut stands in brackets at its end. */
const nameIn = (title: string): string => title.split(' — ')[0]!.replace(/\s*\([^()]*\)$/, '');

const watch = new MutationObserver((records) => {
  for (const { target } of records) rename(target as HTMLElement);
});

// A title that is gone may only be held back by the tooltip that shows it: the name stays.
const rename = (button: HTMLElement): void => {
  if (button.title) button.ariaLabel = nameIn(button.title);
};

/**
 * Gives a button that holds nothing but an icon its title as the accessible name, and keeps it up to date: while a
 * tooltip is shown the button has no title. Returns how to take the name back, for when the icon goes.
 */
export const nameIconButton = (icon: Element): (() => void) => {
  const button = icon.closest<HTMLElement>('button, a, [role=button]');
  if (!button?.title || button.hasAttribute('aria-label') || button.textContent.trim()) return () => {};
  rename(button);
  watch.observe(button, { attributeFilter: ['title'] });
  return () => button.removeAttribute('aria-label');
};
