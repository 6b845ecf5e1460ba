import type { AppQuestion } from '../../services/window/app-dialogs.ts';

export type ButtonKind = 'danger' | 'primary' | 'plain';

/** How the labels of actions begin that can't be taken back. */
const DANGEROUS = /^(delete|remove|discard|erase|empty|reclaim)\b/i;

/** How the question's buttons look, in their order. */
export const buttonKinds = ({
  buttons,
  defaultId,
  cancelId,
}: Pick<AppQuestion, 'buttons' | 'defaultId' | 'cancelId'>): ButtonKind[] =>
  buttons.map((label, index) => {
    if (DANGEROUS.test(label)) return 'danger';
    return index === defaultId && index !== cancelId ? 'primary' : 'plain';
  });
