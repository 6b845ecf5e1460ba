import type { Theme } from '../types.ts';

/** Tells each theme that the page takes: it says so itself, with `data-theme` on its root element. */
export function followTheme(tell: (theme: Theme) => void): void {
  const look = (): void => tell((document.documentElement.dataset['theme'] as Theme | undefined) ?? 'system');
  // The root element is yet to come.
  new MutationObserver(look).observe(document, { subtree: true, attributeFilter: ['data-theme'] });
}
