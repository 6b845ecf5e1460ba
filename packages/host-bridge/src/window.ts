/** An entry of the page's menu: a line, a thing to do with its keys, or a submenu. */
export type PageMenuItem =
  | { separator: true }
  | { label: string; id: string; enabled: boolean; keys?: string }
  | { label: string; items: PageMenuItem[] };

/** The page's right-click menu, drawn in the window's theme. */
export interface PageMenu {
  items: PageMenuItem[];
  theme: 'light' | 'dark' | 'system';
}

/** The product's own pages outside the application, and whom people write to. */
export interface SiteAddresses {
  home: string;
  /** The guide to opening a design that was bought. */
  help: string;
  support: string;
}

export type WindowChannels = {
  /** The index of the button that the person chose for a question of the host. */
  'app:answer': (question: number, button: number) => null;
  /** The id of the chosen entry, or null when the menu closed without one. */
  'app:menu': (menu: PageMenu) => string | null;
  'dialog:reveal': (path: string) => null;
  /** Saves the log report where the person says; null when they cancel. */
  'log:save': () => string | null;
  'app:addresses': () => SiteAddresses | null;
};

export const windowOperations = {
  answerAsk: 'app:answer',
  showContextMenu: 'app:menu',
  revealFile: 'dialog:reveal',
  saveLog: 'log:save',
  siteAddresses: 'app:addresses',
} as const;
