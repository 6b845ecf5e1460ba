import { DestroyRef, inject, signal } from '@angular/core';
import { ShortcutService } from '../../services/shortcuts/shortcut.service.ts';
import { comboFromEvent, comboLabel } from '../../controls/keys-and-pointer/keys.ts';

/** Waits for the keys that a person wants for a command; no other part of the window hears them. */
export class KeyCapture {
  readonly #keys = inject(ShortcutService);
  readonly #waiting = signal<string | null>(null);
  readonly #tried = signal<string | null>(null);
  readonly #message = signal('');

  /** The command that waits for its keys. */
  readonly waiting = this.#waiting.asReadonly();
  /** The command that was last given keys, or was to get some. */
  readonly tried = this.#tried.asReadonly();
  /** How that went. */
  readonly message = this.#message.asReadonly();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.#end());
  }

  start(id: string): void {
    this.#end();
    this.#message.set('');
    this.#tried.set(id);
    this.#waiting.set(id);
    window.addEventListener('keydown', this.#press, { capture: true });
  }

  /** Gives the command its built-in keys back, unless another one has them now. */
  reset(id: string): void {
    this.#end();
    this.#tried.set(id);
    const taken = this.#keys.rebind(id);
    this.#message.set(taken ? clash(taken.keys, taken.label) : '');
  }

  readonly #press = (event: KeyboardEvent): void => {
    event.preventDefault();
    event.stopImmediatePropagation();
    if (event.code === 'Escape') return this.#end();
    const id = this.#waiting()!;
    const combination = comboFromEvent(event);
    if (!combination) return;
    const keys = comboLabel(combination);
    const taken = this.#keys.rebind(id, combination);
    const { label } = this.#keys.list().find((one) => one.id === id)!;
    this.#message.set(taken ? clash(keys, taken.label) : `${label} is now ${keys}.`);
    this.#end();
  };

  #end(): void {
    this.#waiting.set(null);
    window.removeEventListener('keydown', this.#press, { capture: true });
  }
}

const clash = (keys: string, label: string): string =>
  `${keys} is already “${label}”. Pick another, or change that one first.`;
