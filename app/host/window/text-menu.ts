import type { MenuItem, TextClick } from '@vantelle/desktop';

/** The menu for a right-click on a text field or on selected text; null for none. */
export function textContextMenu(click: TextClick): MenuItem[] | null {
  if (click.editable) {
    return [
      { role: 'cut', label: 'Cut', enabled: click.canCut },
      { role: 'copy', label: 'Copy', enabled: click.canCopy },
      { role: 'paste', label: 'Paste', enabled: click.canPaste },
      { separator: true },
      { role: 'selectAll', label: 'Select All', enabled: click.canSelectAll !== false },
    ];
  }
  if (!click.selectedText.trim()) return null;
  return [{ role: 'copy', label: 'Copy' }, { separator: true }, { role: 'selectAll', label: 'Select All' }];
}
