export { ShortcutService, type HelpGroup, type Shortcut } from './shortcut.service.ts';
