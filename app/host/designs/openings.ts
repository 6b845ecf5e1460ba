import { setTimeout as sleep } from 'node:timers/promises';
import { kindOf, record, whole, type ResolvedDocument } from '@vantelle/design-format';
import type { HostContext } from '../../base/context.ts';
import type { CoverRedraw } from './covers.ts';
import { BUSY_MS, doubtOf, setDoubt, tryDrawing, type Doubt } from './doubts.ts';

/**
 * How often the window is asked whether it still answers, and in how many looks it may fail to. Looks are counted, not time:
 * there are none while the computer sleeps, or while the host itself is busy and hears no answer.
 */
const LOOK_MS = 2000;
const SILENT_LOOKS = 3;

/** Whoever opens a design as soon as it has come waits so long for its first drawing, which ends by itself where a page is slow. */
const FIRST_MS = 20_000;

/** What came into the window last. */
interface Shown {
  id: string;
  /** Studios don't tell which page they show. */
  page?: number;
  /** From when on the window has answered; Infinity where that tells nothing. */
  since: number;
  /** What stood against it before the window stood still. */
  before?: Doubt | null;
}

/** Lets designs into the window, and asks the person first where one may keep it from answering. */
export class Openings {
  readonly #host: HostContext;
  readonly #covers: Pick<CoverRedraw, 'refreshCover'>;
  /** By the version of a design that they are for. */
  readonly #answers = new Map<string, Promise<boolean>>();
  #shown: Shown | null = null;
  /** Looks since the window was asked something that it hasn't answered yet; null when it has answered. */
  #unanswered: number | null = null;

  constructor(host: HostContext, covers: Pick<CoverRedraw, 'refreshCover'>) {
    this.#host = host;
    this.#covers = covers;
    host.desktop.onMessage('app:open-designs', (now) => {
      const { active, page } = record(now);
      const since = performance.now();
      this.#show(typeof active === 'string' ? { id: active, page: whole(page, 0), since } : null);
    });
    // Another page has taken the place of one that ended: what is noted of that one stays.
    host.desktop.onMessage('app:ask-ready', () => {
      this.#answers.clear();
      this.#shown = null;
    });
    // Closing a window that has answered again tells as much as going on to something else.
    host.desktop.onLastClosed(() => {
      if (this.#shown && this.#shown.since < Infinity) this.#show(null);
    });
    setInterval(() => void this.#look(), LOOK_MS).unref();
  }

  /** Whether the person wants it open. They are asked once for each page that comes into the window, and each import. */
  mayOpen(id: string): Promise<boolean> {
    const { vault } = this.#host;
    if (!vault.has(id) || !doubtOf(vault, id)) return Promise.resolve(true);
    const version = this.#versionOf(id);
    const answer = this.#answers.get(version) ?? this.#ask(id);
    this.#answers.set(version, answer);
    return answer;
  }

  /** Opens a design; fails when the person would rather leave it closed. */
  async open(id: string, read: () => ResolvedDocument): Promise<ResolvedDocument> {
    if (!(await this.mayOpen(id))) {
      this.#answers.delete(this.#versionOf(id));
      throw new Error(`“${this.#host.vault.rowOf(id)?.name}” stays closed.`);
    }
    const document = read();
    // The editor tells when a design has come to its board.
    this.#show({ id, since: kindOf(document) === 'design' ? Infinity : performance.now() });
    return document;
  }

  #versionOf = (id: string): string => `${id} ${this.#host.vault.rowOf(id)?.imported_at}`;

  async #ask(id: string): Promise<boolean> {
    const { vault, questions } = this.#host;
    await Promise.race([tryDrawing(this.#host, id), sleep(FIRST_MS, null, { ref: false })]);
    if (!doubtOf(vault, id)) return true;
    const { response } = await questions.askInApp({
      type: 'warning',
      message: `Open “${vault.rowOf(id)?.name}”?`,
      detail: 'This design is so full that it may keep the window busy for minutes.',
      buttons: ['Open', 'Leave it closed'],
      defaultId: 1,
      cancelId: 1,
    });
    return response === 0;
  }

  /** The window goes on to something else, and so has got over what it stood still on. */
  #show(next: Shown | null): void {
    const last = this.#shown;
    this.#shown = next;
    if (last?.before === undefined) return;
    if (next?.id === last.id) next.before = last.before;
    else if (this.#isThere(last)) setDoubt(this.#host.vault, last.id, last.before);
  }

  #isThere = ({ id }: Shown): boolean => !this.#host.vault.isClosed && this.#host.vault.has(id);

  async #look(): Promise<void> {
    const { mainWindow } = this.#host;
    const shown = this.#shown;
    if (!shown || !mainWindow?.usable || !this.#isThere(shown)) return;
    if (this.#unanswered !== null) {
      if (++this.#unanswered === SILENT_LOOKS) this.#noteSilence(shown);
      return;
    }
    this.#unanswered = 0;
    const hasAnswered = await mainWindow.call('Boolean', 1).catch(() => false);
    const wasSilent = this.#unanswered >= SILENT_LOOKS;
    this.#unanswered = null;
    if (!hasAnswered || shown !== this.#shown || !this.#isThere(shown)) return;
    const now = performance.now();
    if (wasSilent) shown.since = now;
    if (now - shown.since > BUSY_MS) this.#getOver(shown);
  }

  /** If the window or the application ends before it answers again, this design is asked about. */
  #noteSilence(shown: Shown): void {
    const { vault } = this.#host;
    shown.since = Infinity;
    if (shown.before === undefined) shown.before = doubtOf(vault, shown.id);
    setDoubt(vault, shown.id, { page: shown.page ?? 0, isSlow: true });
  }

  /** A page that was shown for a while without a silence is slow no longer; the next ones are drawn out of sight. */
  #getOver(shown: Shown): void {
    const { vault } = this.#host;
    const { id, before } = shown;
    shown.since = Infinity;
    shown.before = undefined;
    if (before !== undefined) return setDoubt(vault, id, before);
    const doubt = doubtOf(vault, id);
    if (!doubt || (shown.page ?? doubt.page) !== doubt.page) return;
    setDoubt(vault, id, { page: doubt.page + 1, isSlow: false });
    this.#covers.refreshCover(id);
  }
}
