import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { carriesFiles, takeDrop } from '../../services/media/drag-kinds.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { isFull, PICTURE_TYPES, readPictures, withPictures } from './attached-pictures.ts';
import { ChatAccess } from './chat-access.ts';
import { ChatPlace } from './chat-place.ts';
import { Chats } from './chats.ts';
import { Drafts } from './drafts.ts';

/** The host takes no longer message. */
const MOST_CHARACTERS = 8000;

/** The next message about a design, with its pictures. */
@Component({
  selector: 'pellu-chat-form',
  imports: [Icon],
  templateUrl: './chat-form.component.html',
  styleUrl: './chat-form.component.css',
})
export class ChatForm {
  readonly design = input.required<string>();
  readonly example = input.required<string>();
  readonly #chats = inject(Chats);
  readonly #access = inject(ChatAccess);
  readonly #drafts = inject(Drafts);
  private readonly box = viewChild.required<ElementRef<HTMLTextAreaElement>>('box');
  protected readonly types = PICTURE_TYPES;
  protected readonly isOver = signal(false);
  protected readonly draft = computed(() => this.#drafts.of(this.design())());
  protected readonly isFull = computed(() => isFull(this.draft().pictures));
  protected readonly isWorking = computed(() => this.#access.workingOn() !== null);
  protected readonly tooLong = computed(() => this.draft().text.trim().length - MOST_CHARACTERS);
  protected readonly canSend = computed(() => {
    const { text, pictures } = this.draft();
    return !this.isWorking() && this.tooLong() <= 0 && (text.trim() !== '' || pictures.length > 0);
  });

  constructor() {
    const place = inject(ChatPlace);
    afterNextRender(() => {
      if (place.isWanted) this.focus();
      place.isWanted = false;
    });
  }

  focus = (): void => this.box().nativeElement.focus();

  protected write(text: string): void {
    this.#drafts.of(this.design()).update((draft) => ({ ...draft, text }));
  }

  protected key(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    event.preventDefault();
    this.send();
  }

  protected send(): void {
    if (!this.canSend()) return;
    const { text, pictures } = this.draft();
    this.#drafts.clear(this.design());
    this.focus();
    void this.#chats.send(this.design(), text.trim(), pictures);
  }

  protected stop(): void {
    this.#chats.stop();
    this.focus();
  }

  protected chosen(field: HTMLInputElement): void {
    void this.#attach([...(field.files ?? [])]);
    field.value = '';
  }

  /** Words are left to the box. */
  protected pasted(event: ClipboardEvent): void {
    const files = [...(event.clipboardData?.files ?? [])];
    if (files.length === 0) return;
    event.preventDefault();
    void this.#attach(files);
  }

  protected over(event: DragEvent): void {
    if (!carriesFiles(event)) return;
    event.preventDefault();
    event.stopPropagation();
    this.isOver.set(true);
  }

  protected dropped(event: DragEvent): void {
    this.isOver.set(false);
    if (!carriesFiles(event)) return;
    event.preventDefault();
    event.stopPropagation();
    void this.#attach(takeDrop(event).files);
  }

  protected remove(at: number): void {
    this.#drafts
      .of(this.design())
      .update((draft) => ({ ...draft, pictures: draft.pictures.filter((_, index) => index !== at) }));
  }

  async #attach(files: readonly File[]): Promise<void> {
    const draft = this.#drafts.of(this.design());
    const { added, trouble } = await readPictures(files, draft().pictures.length);
    // Others may have come or gone meanwhile, or the message was sent.
    draft.update((now) => ({ ...now, pictures: withPictures(now.pictures, added) }));
    this.#access.notice.set(trouble);
  }
}
