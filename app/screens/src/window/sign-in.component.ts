import { Component, computed, inject, signal } from '@angular/core';
import { FocusHere } from '../controls/keys-and-pointer/focus-here.ts';
import { Wordmark } from '../controls/icons/wordmark.component.ts';
import { AuthStore } from '../services/host/auth-store.ts';

/** Asks for the name that the window greets its person by. */
@Component({
  selector: 'pellu-sign-in',
  imports: [FocusHere, Wordmark],
  template: `
    <form (submit)="submit($event)">
      <h1><pellu-wordmark [height]="34" /></h1>
      <p>Your design library, on your own machine.</p>
      <label class="field">
        What shall we call you?
        <input
          autocomplete="given-name"
          pelluFocusHere
          placeholder="Such as Robin"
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
      <p class="aside">
        <strong>There is no account and no password.</strong> This is only a name for this computer, and
        nothing is sent anywhere.
      </p>
      <p class="aside">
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
      overflow: hidden;
      padding: var(--space-6);
      background: var(--stage);
    }
    /* The sheet lies on two others, like a stack of fresh prints. */
    form {
      position: relative;
      display: grid;
      gap: var(--space-4);
      width: 400px;
      max-width: 100%;
      padding: 40px;
      transform-style: preserve-3d;
    }
    form,
    form::before,
    form::after {
      border-radius: var(--radius-large);
      background: var(--raised);
      box-shadow: var(--shadow);
    }
    form::before,
    form::after {
      position: absolute;
      inset: 0;
      content: '';
      pointer-events: none;
      transform: translateZ(-1px) rotate(-3deg);
    }
    form::after {
      background: var(--accent);
      transform: translateZ(-2px) rotate(4deg);
    }
    h1 + p {
      margin-top: calc(-1 * var(--space-2));
      color: var(--muted);
      font-size: var(--type-large);
    }
    input,
    .button {
      height: 40px;
      font-size: var(--type-large);
    }
    input {
      padding: 0 var(--space-3);
    }
    .aside {
      color: var(--muted);
    }
    strong {
      color: var(--ink);
      font-weight: 600;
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
