import { DOCUMENT } from '@angular/common';
import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { ChatEvent, ChatPicture } from '@vantelle/host-bridge';
import { ToolCalls } from '../../services/tool-calls/tool-calls.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { answerOf, ChatAccess } from './chat-access.ts';
import type { AttachedPicture } from './attached-pictures.ts';
import { withEvent, type Lines } from './conversation.ts';

/** How long new lines may wait to be saved: an answer that is being written comes in hundreds of pieces. */
const SAVE_AFTER_MS = 400;

/** The conversations of all designs. They go on and are kept whatever the window shows. */
@Injectable({ providedIn: 'root' })
export class Chats {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #chat = this.#platform.chat;
  readonly #access = inject(ChatAccess);
  readonly #calls = inject(ToolCalls);
  readonly #all = signal<ReadonlyMap<string, Lines>>(new Map());
  readonly #reading = new Map<string, Promise<void>>();
  readonly #saving = new Map<string, ReturnType<typeof setTimeout>>();

  constructor() {
    const window = inject(DOCUMENT).defaultView!;
    const closing = (): void => this.#saving.forEach((_timer, design) => this.#save(design));
    window.addEventListener('beforeunload', closing);
    inject(DestroyRef).onDestroy(() => window.removeEventListener('beforeunload', closing));
    this.#platform.onChatEvent?.((event) => this.#hear(event));
  }

  /** A design's conversation; undefined until it has been read. */
  linesOf = (design: string): Lines | undefined => this.#all().get(design);

  /** Reads what was kept of a design's conversation, once. */
  read(design: string): Promise<void> {
    const reading = this.#reading.get(design) ?? this.#read(design);
    this.#reading.set(design, reading);
    return reading;
  }

  async send(design: string, text: string, pictures: readonly AttachedPicture[]): Promise<void> {
    const { notice, workingOn } = this.#access;
    notice.set('');
    workingOn.set(design);
    const pics = pictures.map(({ small }) => small);
    this.#change(design, (lines) => [...lines, { kind: 'you', text, ...(pics.length > 0 && { pics }) }]);
    const whole = pictures.map(({ url }) => url);
    await this.#calls.personAsks();
    const answer = await answerOf(this.#chat?.send?.(text, whole, design));
    if (answer.ok) return;
    workingOn.set(null);
    // The program may be gone, or the person signed out.
    await this.#access.check();
    notice.set(answer.message);
  }

  stop = (): void => void this.#chat?.stop?.();

  /** Forgets a design's conversation. */
  async startAnew(design: string): Promise<void> {
    this.#forgetSaving(design);
    const answer = await answerOf(this.#chat?.startAnew?.(design));
    if (answer.ok) this.#set(design, []);
    else this.#access.notice.set(answer.message);
  }

  /** Puts a picture of the conversation on the page. */
  async place(design: string, picture: ChatPicture): Promise<void> {
    if (!picture.path) return;
    const answer = await answerOf(this.#chat?.placePicture?.(design, picture.path));
    if (!answer.ok) return this.#access.notice.set(answer.message);
    this.#change(design, (lines) =>
      lines.map((line) =>
        line.kind === 'picture' && line.id === picture.id ? { ...line, added: true } : line,
      ),
    );
  }

  async #read(design: string): Promise<void> {
    const kept = await this.#chat?.history?.(design).catch(() => null);
    this.#set(design, kept?.lines ?? []);
  }

  #set(design: string, lines: Lines): void {
    this.#all.update((all) => new Map(all).set(design, lines));
  }

  /** What was kept goes before what is new, however late it is read. */
  #change(design: string, change: (lines: Lines) => Lines): void {
    const before = this.linesOf(design);
    if (!before) return void this.read(design).then(() => this.#change(design, change));
    const after = change(before);
    if (after === before) return;
    this.#set(design, after);
    if (!this.#saving.has(design))
      this.#saving.set(
        design,
        setTimeout(() => this.#save(design), SAVE_AFTER_MS),
      );
  }

  #forgetSaving(design: string): void {
    clearTimeout(this.#saving.get(design));
    this.#saving.delete(design);
  }

  #save(design: string): void {
    this.#forgetSaving(design);
    this.#chat?.saveHistory?.(design, [...(this.linesOf(design) ?? [])]).catch(() => {
      // The next line is saved with these.
    });
  }

  #hear(event: ChatEvent): void {
    const { workingOn } = this.#access;
    if ('design' in event) {
      if (event.kind === 'done') workingOn.set(null);
      this.#change(event.design, (lines) => withEvent(lines, event));
    } else if (event.kind === 'exit') {
      const design = workingOn();
      workingOn.set(null);
      const text = 'ChatGPT stopped. Send again to start it.';
      if (design !== null) this.#change(design, (lines) => [...lines, { kind: 'note', text }]);
    }
  }
}
