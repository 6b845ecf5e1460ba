/** The look of a menu. An application that names its colours and font in these properties gets its menus in them. */
export const MENU_STYLE = `
:host { all: initial; position: fixed; inset: 0 auto auto 0; width: 0; height: 0; overflow: visible; }
.menu { position: fixed; box-sizing: border-box; min-width: 180px; max-height: calc(100vh - 16px); overflow-y: auto;
  padding: 4px; border: 1px solid var(--line, light-dark(#0002, #fff2)); border-radius: var(--radius-large, 9px);
  background: var(--raised, light-dark(#fff, #2b2b2f)); color: var(--ink, light-dark(#1d1d20, #ececf0));
  box-shadow: var(--shadow, 0 10px 30px #0004); font: var(--type, 13px) / 1.3 var(--font, system-ui, sans-serif);
  cursor: default; user-select: none; outline: none; }
.row { display: flex; align-items: center; gap: 24px; min-height: 28px; padding: 0 8px; white-space: nowrap;
  border-radius: var(--radius, 5px); outline: none; }
.row span { margin-left: auto; color: var(--muted, light-dark(#5c5c5c, #ababab)); font-size: var(--type-small, 11px); }
.row .more { font-size: inherit; }
.row[aria-disabled=true], .row[aria-disabled=true] span { color: var(--faint, light-dark(#9b9b9b, #6b6b6b)); }
.row.active:not([aria-disabled=true]) { background: var(--hover, light-dark(#e4e4ea, #46464e)); }
.line { height: 1px; margin: 4px -4px; background: var(--line, light-dark(#0002, #fff2)); }
@media (forced-colors: active) {
  .row[aria-disabled=true], .row[aria-disabled=true] span { color: GrayText; }
  .row.active { outline: 1px solid GrayText; }
  .row.active:not([aria-disabled=true]) { forced-color-adjust: none; background: Highlight; color: HighlightText; }
  .row.active:not([aria-disabled=true]) span { color: inherit; }
  .line { background: CanvasText; }
}
`;
