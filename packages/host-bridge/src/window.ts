/** What the canvas menu may offer for the spot that was right-clicked. */
export interface CanvasMenuState {
  /** A locked element was hit; the state then carries only this, `canPaste` and `theme`. */
  lockedHit?: boolean;
  canLock?: boolean;
  hasSelection?: boolean;
  canPaste?: boolean;
  canPasteStyle?: boolean;
  canFitText?: boolean;
  canSaveTemplate?: boolean;
  canUngroup?: boolean;
  canGroup?: boolean;
  canClip?: boolean;
  canReleaseClip?: boolean;
  canSameFill?: boolean;
  canMarkAll?: boolean;
  canApplyAll?: boolean;
  textFullControl?: boolean;
  textLink?: string;
  theme?: string;
}

export type WindowChannels = {
  /** The index of the button that the person chose for a question of the host. */
  'app:answer': (question: number, button: number) => null;
  /** The chosen action, or null when the menu closed without one. */
  'app:menu': (state: CanvasMenuState) => string | null;
  'dialog:reveal': (path: string) => null;
  /** Saves the log report where the person says; null when they cancel. */
  'log:save': () => string | null;
};

export const windowOperations = {
  answerAsk: 'app:answer',
  showContextMenu: 'app:menu',
  revealFile: 'dialog:reveal',
  saveLog: 'log:save',
} as const;
