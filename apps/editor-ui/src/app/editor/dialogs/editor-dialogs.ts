import type { Type } from '@angular/core';
import { ShortcutService } from '../../shortcuts/index.ts';
import { AddTools, ContextQuestions } from '../../state/asked-dialogs.ts';
import { PreviewState } from '../../state/preview-state.ts';
import type { Services } from '../../state/services.ts';

/** A dialog of the editor: when it shows, and how its component is loaded. */
interface EditorDialog {
  isShown(get: Services): boolean;
  load(): Promise<Type<unknown>>;
}

/** Each dialog is a file and a row here. */
export const EDITOR_DIALOGS: readonly EditorDialog[] = [
  {
    isShown: (get) => get(ShortcutService).helpOpen(),
    load: async () => (await import('./shortcuts-help.component.ts')).ShortcutsHelp,
  },
  {
    isShown: (get) => get(ContextQuestions).linkAsk() !== null,
    load: async () => (await import('./link.dialog.ts')).LinkDialog,
  },
  {
    isShown: (get) => get(ContextQuestions).templateName() !== null,
    load: async () => (await import('../sidebar/text/my-template-dialog.component.ts')).MyTemplateDialog,
  },
  {
    isShown: (get) => get(ContextQuestions).quickExport(),
    load: async () => (await import('./quick-export/quick-export.dialog.ts')).QuickExport,
  },
  {
    isShown: (get) => get(ContextQuestions).allPages() !== null,
    load: async () => (await import('./all-pages/all-pages.dialog.ts')).AllPagesDialog,
  },
  {
    isShown: (get) => get(AddTools).pagesOpen(),
    load: async () => (await import('./page-sheet.dialog.ts')).PageSheet,
  },
  {
    isShown: (get) => get(AddTools).qrOpen(),
    load: async () => (await import('./qr/qr.dialog.ts')).QrDialog,
  },
  {
    isShown: (get) => get(PreviewState).open(),
    load: async () => (await import('./video-preview/video-preview.dialog.ts')).VideoPreview,
  },
];
