import { inject, Injectable, Injector, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { PageMenu } from '@vantelle/host-bridge';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { MediaLibrary } from '../page/incoming/media-library.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { Services } from '../../../services/host/services.ts';
import { OpenPage } from '../page/open-page.ts';
import { Locks } from '../page/arranging/locks.ts';
import { pageMenu, rowOf } from './page-menu.ts';

/** The page's right-click menu: what it offers, and what its answers do. */
@Injectable({ providedIn: 'root' })
export class ContextActions {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #locks = inject(Locks);
  readonly #prefs = inject(EditorPrefs);
  readonly #injector = inject(Injector);
  readonly #lockedHit = signal<SceneObject | null>(null);
  readonly #get: Services = (type) => this.#injector.get(type);

  /** Names the keys of a command; the shortcuts say how. */
  keysOf: (command: string) => string = () => '';
  /** Whether there is a menu at all. */
  readonly available = this.#platform.showContextMenu !== undefined;
  /** The locked element that the open menu is for. */
  readonly lockedHit = this.#lockedHit.asReadonly();

  /** Shows the menu for what is chosen, or for a locked element, and does what the person picks. */
  async open(locked: SceneObject | null = null): Promise<void> {
    if (!this.#platform.showContextMenu) return;
    await this.#get(MediaLibrary).lookAtClipboard();
    this.#lockedHit.set(locked);
    const answer = await this.#platform
      .showContextMenu(this.state())
      .finally(() => this.#lockedHit.set(null));
    if (answer === 'unlock' && locked) this.#locks.unlockObject(locked);
    else if (answer) await this.run(answer);
  }

  state(): PageMenu {
    const theme = this.#prefs.theme();
    const items = pageMenu(this.#get, this.keysOf);
    if (!this.#lockedHit()) return { items, theme };
    const own = (id: string) => items.filter((item) => 'id' in item && item.id === id);
    const unlock = { id: 'unlock', label: 'Unlock', enabled: true };
    const isOneOfMany = this.#page.pageElements().filter(({ locked }) => locked).length > 1;
    const all = isOneOfMany ? own('unlock:all') : [];
    const paste = own('paste');
    const line = paste.length ? [{ separator: true } as const] : [];
    return { items: [unlock, ...all, ...line, ...paste], theme };
  }

  /** Carries out one entry of the menu; an unknown one does nothing. */
  async run(id: string): Promise<void> {
    await rowOf(id)?.run(this.#get);
  }
}
