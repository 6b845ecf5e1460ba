import { setTimeout as sleep } from 'node:timers/promises';
import { kindOf, record, whole, type ResolvedDocument } from '@vantelle/design-format';
import type { HostContext } from '../../base/context.ts';
import type { CoverRedraw } from './covers.ts';
import { watchWork } from '../../exports/pages/within-work.ts';
import { BUSY_MS, doubtOf, setDoubt, tryDrawing, type Doubt } from './doubts.ts';

/**
 * How often the window is asked whether it still answers, and how long it may work without doing so. Only work is counted: it
 * may wait for other programs, or for the host itself, and the computer may sleep.
 */
const LOOK_MS = 2000;
const SILENT_MS = 5000;

/** Whoever opens a design as soon as it has come waits so long for its first drawing, which ends by itself where a page is slow. */
const FIRST_MS = 60_000;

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

/** A question that the window hasn't answered yet. */
interface Silence {
  worked: Promise<() => Promise<number>>;
  isLong: boolean;
}

/** Lets designs into the window, and asks the person first where one may keep it from answering. */
export class Openings {
  readonly #host: HostContext;
  readonly #covers: Pick<CoverRedraw, 'refreshCover'>;
  /** By the version of a design that they are for. */
  readonly #answers = new Map<string, Promise<boolean>>();
  #shown: Shown | null = null;
  #silence: Silence | null = null;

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
    setInterval(() => void this.#look().catch(() => {}), LOOK_MS).unref();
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
    const doubt = doubtOf(vault, id);
    if (!doubt || (doubt.isTried && !doubt.isSlow)) return true;
    const { response } = await questions.askInApp({
      type: 'warning',
      message: `Open “${vault.rowOf(id)?.name}”?`,
      detail: doubt.wasSilent
        ? 'The window stood still while this design was last open, and may do so again.'
        : 'This design is so full that it may keep the window busy for minutes.',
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
    if (this.#silence) return this.#listen(this.#silence, shown);
    const silence = { worked: watchWork(mainWindow), isLong: false };
    this.#silence = silence;
    const hasAnswered = await mainWindow.call('Boolean', 1).catch(() => false);
    this.#silence = null;
    if (!hasAnswered || shown !== this.#shown || !this.#isThere(shown)) return;
    const now = performance.now();
    if (silence.isLong) shown.since = now;
    if (now - shown.since > BUSY_MS) this.#getOver(shown);
  }

  async #listen(silence: Silence, shown: Shown): Promise<void> {
    const worked = await silence.worked;
    if (silence.isLong || (await worked()) < SILENT_MS || silence !== this.#silence) return;
    silence.isLong = true;
    if (shown === this.#shown) this.#noteSilence(shown);
  }

  /**
   * If the window or the application ends before it answers again, this design is tried out of sight before it opens. It may not
   * be to blame, and is asked about only if the window stands still a second time.
   */
  #noteSilence(shown: Shown): void {
    const { vault } = this.#host;
    const known = doubtOf(vault, shown.id);
    shown.since = Infinity;
    if (shown.before === undefined) shown.before = known;
    const isSlow = known !== null && (known.isSlow || known.isTried === true);
    setDoubt(vault, shown.id, { page: shown.page ?? 0, isSlow, wasSilent: true });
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
    if (doubt.wasSilent) return setDoubt(vault, id, null);
    setDoubt(vault, id, { page: doubt.page + 1, isSlow: false });
    this.#covers.refreshCover(id);
  }
}
