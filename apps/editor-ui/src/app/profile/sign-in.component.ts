import { Component, computed, inject, signal } from '@angular/core';
import { Wordmark } from '../ui/wordmark.component.ts';
import { AuthStore } from './auth-store.ts';

/** Asks for the name that the window greets its person by. */
@Component({
  selector: 'pellu-sign-in',
  imports: [Wordmark],
  template: `
    <form (submit)="submit($event)">
      <h1><pellu-wordmark [height]="34" /></h1>
      <p class="muted">Your design library, on your own machine.</p>
      <label class="field">
        What shall we call you?
        <input
          class="large"
          autocomplete="given-name"
          autofocus
          placeholder="e.g. Robin"
          [value]="name()"
          (input)="name.set($any($event.target).value)"
        />
      </label>
      <button class="button primary large btn-block" [disabled]="auth.busy() || !trimmed()">
        {{ auth.busy() ? 'Just a moment…' : 'Continue' }}
      </button>
      @if (auth.error()) {
        <p class="trouble" role="alert">{{ auth.error() }}</p>
      }
      <p class="small">
        <strong>There is no account and no password.</strong> This is only a name for this computer, and
        nothing is sent anywhere.
      </p>
      <p class="small">
        Bought a design on quorrin? Choose <strong>Export</strong> there, then drag the file onto your library
        here. It stays yours, and it costs nothing.
      </p>
    </form>
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: 100%;
      padding: var(--space-5);
      background: var(--stage);
    }
    form {
      display: grid;
      gap: var(--space-4);
      width: 320px;
      max-width: 100%;
    }
  `,
})
export class SignIn {
  protected readonly auth = inject(AuthStore);
  protected readonly name = signal('');
  protected readonly trimmed = computed(() => this.name().trim());

  protected submit(event: Event): void {
    event.preventDefault();
    if (this.trimmed() && !this.auth.busy()) void this.auth.signIn(this.trimmed());
  }
}
