import { ContextQuestions } from '../../asked-dialogs.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import type { MenuRow } from './menu-row.ts';

export const TEXTS: readonly MenuRow[] = [
  {
    id: 'text:link',
    label: (get) => (get(CanvasBridge).textLink() ? 'Edit Link…' : 'Add Link…'),
    can: (get) => (get(CanvasBridge).textLink() === null ? undefined : true),
    run: (get) => get(ContextQuestions).linkAsk.set(get(CanvasBridge).textLink()),
  },
  {
    id: 'text:fit',
    label: 'Fit Box to Text',
    can: (get) => get(CanvasBridge).canFitTextBox() || undefined,
    run: (get) => get(CanvasBridge).fitTextBox(),
  },
  {
    id: 'text:my-template',
    label: 'Save as My Template…',
    can: (get) => {
      const { platform } = get(CanvasBridge);
      return (platform.myTemplates && get(CanvasBridge).canKeepSelection()) || undefined;
    },
    run: (get) => get(ContextQuestions).templateName.set({ card: null }),
  },
  {
    id: 'text:full-control',
    label: (get) =>
      get(CanvasBridge).textFullControl() ? 'Hide Top and Bottom Handles' : 'Show Top and Bottom Handles',
    can: (get) => (get(CanvasBridge).textFullControl() === null ? undefined : true),
    run: (get) => get(CanvasBridge).setTextFullControl(!get(CanvasBridge).textFullControl()),
  },
];
