import { Component, DestroyRef, inject, signal } from '@angular/core';
import { ipcMessage, type UpdateState } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

const NOTE_MS = 3000;

/** The running version, and the way to the next one. */
@Component({
  selector: 'pellu-update-chip',
  template: `
    @if (state(); as update) {
      @switch (update.status) {
        @case ('ready') {
          <button
            type="button"
            class="button small primary"
            [title]="'Ready: restart Vantelle to finish updating to v' + update.version"
            (click)="install()"
          >
            Ready — restart to update to v{{ update.version }}
          </button>
        }
        @case ('available') {
          <span>v{{ update.current }}</span>
          <button type="button" class="button small" [title]="tip(update)" (click)="start()">Update</button>
        }
        @case ('downloading') {
          <span>Downloading v{{ update.version }}… {{ update.progress ?? 0 }}%</span>
          <progress
            max="100"
            [value]="update.progress ?? 0"
            aria-label="Download of the new version"
          ></progress>
        }
        @case ('failed') {
          <span role="status">
            Update to v{{ update.version }} failed{{ update.error ? ': ' + update.error : '' }}.
          </span>
          <button type="button" class="button small" (click)="start()">Try again</button>
        }
        @default {
          @if (!update.hasFeed) {
            <span title="This copy doesn't look for new versions.">v{{ update.current }}</span>
          } @else if (lookFailed()) {
            <span role="status">Could not check: no connection.</span>
            <button type="button" class="button small" (click)="check()">Try again</button>
          } @else {
            <button
              type="button"
              class="button small quiet"
              title="Look for a new version"
              [disabled]="checking()"
              (click)="check()"
            >
              {{ checking() ? 'Checking…' : note() || 'v' + update.current }}
            </button>
          }
        }
      }
    }
  `,
  styleUrl: './update-chip.component.css',
})
export class UpdateChip {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #window = inject(WindowState);
  readonly #works = inject(OpenWorks);
  protected readonly state = signal<UpdateState | null>(null);
  protected readonly checking = signal(false);
  protected readonly lookFailed = signal(false);
  protected readonly note = signal('');

  constructor() {
    const off = this.#host.onUpdateState?.((state) => this.state.set(state));
    inject(DestroyRef).onDestroy(() => off?.());
    void this.#host.updateState?.().then((state) => this.state.set(state));
  }

  protected tip({ current, version, canInstall }: UpdateState): string {
    const way = canInstall ? 'Download' : 'Download in your browser';
    return `${way}: Vantelle ${version}. You have ${current}.`;
  }

  protected async check(): Promise<void> {
    if (!this.#host.checkForUpdate) return;
    this.checking.set(true);
    this.lookFailed.set(false);
    try {
      const { checkFailed, ...state } = await this.#host.checkForUpdate();
      this.state.set(state);
      if (checkFailed) this.lookFailed.set(true);
      else if (state.status === 'idle') this.#flash("You're on the latest version");
    } catch {
      this.lookFailed.set(true);
    } finally {
      this.checking.set(false);
    }
  }

  protected async start(): Promise<void> {
    try {
      await this.#host.startUpdate?.();
    } catch (failure) {
      this.#window.say(ipcMessage(failure), 'error');
    }
  }

  /** Whoever keeps the window open because of unsaved changes doesn't want to start anew any more. */
  protected async install(): Promise<void> {
    if (!(await this.#works.mayClose())) return;
    const isReady = await this.#host.installUpdate?.().catch(() => false);
    if (isReady) window.close();
    else this.#window.say('Could not restart. Close Vantelle and start it again.', 'error');
  }

  #flash(words: string): void {
    this.note.set(words);
    setTimeout(() => this.note.set(''), NOTE_MS);
  }
}
