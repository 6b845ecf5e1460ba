import { ContextQuestions } from '../../asked-dialogs.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import type { MenuRow } from './menu-row.ts';

export const ALL_PAGES: readonly MenuRow[] = [
  {
    id: 'all:mark',
    label: 'Mark for All Pages…',
    can: (get) => get(CanvasBridge).eachTarget().length === 1,
    run: (get) => get(ContextQuestions).allPages.set('mark'),
  },
  {
    id: 'all:apply',
    label: 'Apply to All Pages…',
    can: (get) => get(CanvasBridge).elementMark() !== null,
    run: (get) => get(ContextQuestions).allPages.set('apply'),
  },
];
