import { inject, Injectable, signal } from '@angular/core';
import type { Alignment, SceneObject } from '@vantelle/canvas-engine';
import type { CanvasMenuState } from '@vantelle/host-bridge';
import type { SameBy } from './groups/choosing.ts';
import type { StackOrder } from './groups/stack.ts';
import { CanvasBridge } from './canvas-bridge.ts';
import { EditorPrefs } from '../editor-prefs.ts';
import { MediaLibrary } from '../media-library.ts';
import { PLATFORM_BRIDGE } from '../platform.ts';

/** What the menu may offer now. A fact that isn't here takes its item out of the menu. */
function factsOf(bridge: CanvasBridge): CanvasMenuState {
  const [first] = bridge.eachTarget();
  const textFullControl = bridge.textFullControl();
  return {
    canLock: !!first && !first.locked && !bridge.isEditingText(),
    hasSelection: !!first,
    canPaste: bridge.canPaste(),
    canFitText: bridge.canFitTextBox(),
    canUngroup: bridge.canUngroup(),
    canGroup: bridge.canGroup(),
    canSameFill: bridge.fillOf(first) !== null,
    ...(textFullControl !== null && { textFullControl }),
  };
}

/** What each answer of the menu does; the part after a colon is handed on. */
const ANSWERS: Readonly<
  Record<string, (bridge: CanvasBridge, choice: string, media: MediaLibrary) => unknown>
> = {
  'align:': (bridge, position) => bridge.alignToPage(position as Alignment),
  'same:': (bridge, by) => bridge.selectSame(by as SameBy),
  'text:fit': (bridge) => bridge.fitTextBox(),
  'text:full-control': (bridge) => bridge.setTextFullControl(!bridge.textFullControl()),
  lock: (bridge) => bridge.toggleSelectedLock(),
  copy: (bridge) => bridge.copy(),
  cut: (bridge) => bridge.cut(),
  paste: (_bridge, _choice, media) => media.paste(),
  duplicate: (bridge) => bridge.duplicate(),
  delete: (bridge) => bridge.deleteSelected(),
  group: (bridge) => bridge.group(),
  ungroup: (bridge) => bridge.ungroup(),
  ...Object.fromEntries(
    (['bring_to_front', 'bring_forward', 'bring_backward', 'send_to_back'] satisfies StackOrder[]).map(
      (move) => [move, (bridge: CanvasBridge) => bridge.order(move)],
    ),
  ),
};

/** The page's right-click menu: what it offers, and what its answers do. */
@Injectable({ providedIn: 'root' })
export class ContextActions {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #bridge = inject(CanvasBridge);
  readonly #media = inject(MediaLibrary);
  readonly #prefs = inject(EditorPrefs);
  readonly #lockedHit = signal<SceneObject | null>(null);

  /** Whether there is a menu at all. */
  readonly available = this.#platform.showContextMenu !== undefined;
  /** The locked element that the open menu is for. */
  readonly lockedHit = this.#lockedHit.asReadonly();

  /** Shows the menu for what is chosen, or for a locked element, and does what the person picks. */
  async open(locked: SceneObject | null = null): Promise<void> {
    if (!this.#platform.showContextMenu) return;
    this.#lockedHit.set(locked);
    const answer = await this.#platform
      .showContextMenu(this.state())
      .finally(() => this.#lockedHit.set(null));
    if (answer === 'unlock' && locked) this.#bridge.unlockObject(locked);
    else if (answer) await this.run(answer);
  }

  state(): CanvasMenuState {
    const theme = this.#prefs.theme();
    if (this.#lockedHit()) return { lockedHit: true, canPaste: this.#bridge.canPaste(), theme };
    return { ...factsOf(this.#bridge), theme };
  }

  /** Carries out one answer of the menu; an unknown one does nothing. */
  async run(answer: string): Promise<void> {
    const name = answer.replace(/^(align:|same:).*/, '$1');
    const choice = answer.slice(name.length);
    if (Object.hasOwn(ANSWERS, name)) await ANSWERS[name]!(this.#bridge, choice, this.#media);
  }
}
