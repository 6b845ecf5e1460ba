import {
  afterNextRender,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  signal,
  untracked,
} from '@angular/core';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { lasting } from '../../controls/timing/lasting.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import { LinkCard } from './link-card.component.ts';
import { NewLink } from './new-link.component.ts';
import { Sharing, type Shared } from './open-sharing.ts';
import { SendFile } from './send-file.component.ts';
import { ShareLinks, type FreshCode } from './share-links.ts';
import { TroubleNote } from './trouble-note.component.ts';

/** Makes links to a design, and changes those that it has. */
@Component({
  selector: 'pellu-share-dialog',
  imports: [ArrowKeys, LinkCard, NewLink, SendFile, Sheet, TroubleNote],
  providers: [ShareLinks],
  templateUrl: './share-dialog.component.html',
  styles: `
    .segmented {
      justify-self: start;
    }
    section {
      display: grid;
      gap: var(--space-3);
    }
    fieldset {
      min-width: 0;
      margin: 0;
      padding: 0;
      border: 0;
    }
    /* Its line is kept: what lies below doesn't jump when there is news. */
    [role='status'] {
      min-height: 20px;
    }
    pellu-trouble-note + [role='status'] {
      min-height: 0;
    }
  `,
})
export class ShareDialog {
  readonly dialog = thisDialog<Shared>();
  protected readonly links = inject(ShareLinks);
  readonly #questions = inject(AppDialogs);
  readonly #injector = inject(Injector);
  readonly #page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly kind = this.dialog.given.source.kind;
  protected readonly tab = signal<'new' | 'list'>('new');
  /** The person wanted to close the dialog while it was at work. */
  readonly #isWaitedFor = signal(false);

  protected readonly heading = computed(() => `Share “${this.links.title().trim() || 'design'}”`);
  /** The last change's, else why the links can't be shown. */
  protected readonly trouble = computed(() => {
    const unread = this.tab() === 'list' ? this.links.unread() : null;
    return this.links.trouble() ?? unread;
  });
  protected readonly isAsking = computed(
    () => this.links.subject() !== null && this.tab() === 'new' && !this.links.made(),
  );
  /** A change that is over at once would only make the controls blink. */
  protected readonly isSlow = lasting(this.links.busy);
  protected readonly said = computed(() => {
    if (!this.links.busy()) return this.links.news();
    const what = this.links.packing() ? 'Packing the design and uploading…' : '';
    return this.#isWaitedFor() ? `${what} This stays open until it is done, so that nothing is lost.` : what;
  });

  constructor() {
    void this.links.open();
    inject(Sharing).keepOpen({
      isNeeded: () => this.links.busy() || this.#uncopied().length > 0,
      leave: () => this.leave(),
    });
    let cameFrom: Element | null = null;
    effect(() => {
      if (this.links.busy()) cameFrom = document.activeElement;
      else untracked(() => this.#goOn(cameFrom));
    });
  }

  /** What was told of one side says nothing about the other. */
  protected show(tab: 'new' | 'list'): void {
    this.links.trouble.set(null);
    this.links.news.set('');
    this.tab.set(tab);
  }

  /** A code that nobody has copied goes only when the person says so. */
  protected async leave(): Promise<boolean> {
    this.#isWaitedFor.set(this.links.busy());
    if (this.links.busy()) return false;
    const lost = this.#uncopied();
    const mayClose = !lost.length || (await this.#mayLose(lost));
    if (mayClose) this.dialog.close();
    return mayClose;
  }

  #uncopied(): FreshCode[] {
    return this.links.codes().filter(({ code }) => !this.links.wasCopied(code));
  }

  #mayLose(codes: readonly FreshCode[]): Promise<boolean> {
    const names = codes.map(({ label }) => label).join(', ');
    return this.#questions.confirm({
      title: 'Close without the code?',
      message: `You have not copied the code for ${names}.`,
      detail: 'It can’t be shown again. You can make a new one at any time.',
      ok: 'Close',
      cancel: 'Go back',
      danger: true,
    });
  }

  /** Controls that were switched off have lost the keyboard: it goes back there, or to what has come in their place. */
  #goOn(cameFrom: Element | null): void {
    this.#isWaitedFor.set(false);
    const focus = (): void => {
      if (!cameFrom || document.activeElement !== document.body) return;
      const isThere = cameFrom.isConnected && !cameFrom.matches(':disabled');
      const next = isThere ? cameFrom : this.#page.querySelector('section:not([hidden]) input');
      (next as HTMLElement | null)?.focus();
    };
    afterNextRender({ read: focus }, { injector: this.#injector });
  }
}
