import { inject, Injectable, signal } from '@angular/core';
import type {
  CreatedShare,
  ListedShare,
  NewShare,
  OrShareRefusal,
  PlatformBridge,
  ShareAccess,
  ShareCandidates,
  ShareRefusal,
} from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import type { Shared } from './open-sharing.ts';
import { outcomeOf, troubleOf, type Trouble } from './outcome.ts';

/** A code that was made just now: nobody can read it again once the dialog has closed. */
export interface FreshCode {
  shareId: string;
  label: string;
  code: string;
  /** What the list of links calls it; unknown until that is read anew. */
  accessId?: string;
}

/** Tells which access of the list each code belongs to: codes are made one by one, and the newest access stands last. */
function named(codes: readonly FreshCode[], links: readonly ListedShare[]): FreshCode[] {
  const taken = new Set(codes.map(({ accessId }) => accessId));
  return codes
    .toReversed()
    .map((fresh) => {
      const isMeant = ({ id, label }: ShareAccess): boolean => label === fresh.label && !taken.has(id);
      const accessId =
        fresh.accessId ?? links.find(({ id }) => id === fresh.shareId)?.access.findLast(isMeant)?.id;
      taken.add(accessId);
      return { ...fresh, accessId };
    })
    .toReversed();
}

type Host = NonNullable<PlatformBridge['share']>;
type Call<Answer> = (host: Host) => Promise<OrShareRefusal<Answer>> | undefined;

const NOT_STORED: ShareRefusal = {
  error: {
    code: 'unsaved',
    message: 'The design could not be saved, so the link would lack your latest changes. Try again.',
  },
};

/** The links of what the dialog was opened for, and all that changes them. */
@Injectable()
export class ShareLinks {
  readonly #host = inject(PLATFORM_BRIDGE).share ?? {};
  readonly #works = inject(OpenWorks);
  readonly #shared = thisDialog<Shared>().given;
  readonly #codes = signal<readonly FreshCode[]>([]);
  readonly #everCopied = new Set<string>();
  readonly #copied = signal('');
  /** The last wish to read the links: only its answer counts. */
  #reading = {};

  /** The name of the next link, and of what the dialog is about. */
  readonly title = signal(this.#shared.name);
  /** What a link would show; null until the host has said that there can be one. */
  readonly subject = signal<ShareCandidates | null>(null);
  readonly list = signal<readonly ListedShare[]>([]);
  readonly made = signal<CreatedShare | null>(null);
  /** The links whose design has changed since. */
  readonly outdated = signal<ReadonlySet<string>>(new Set());
  readonly codes = this.#codes.asReadonly();
  /** What was copied last. */
  readonly copied = this.#copied.asReadonly();

  /** One change at a time. */
  readonly busy = signal(false);
  /** The change under way packs the design, which may take long. */
  readonly packing = signal(false);
  readonly trouble = signal<Trouble | null>(null);
  readonly unread = signal<Trouble | null>(null);
  readonly news = signal('');

  async open(): Promise<void> {
    const call = this.#host.candidates?.(this.#shared.source);
    const { answer, trouble } = await outcomeOf(call, 'Shares could not be opened. Try again.');
    this.trouble.set(trouble ?? null);
    if (!answer) return;
    this.title.set(answer.title);
    this.subject.set(answer);
    await this.read();
  }

  async read(): Promise<void> {
    const mine = (this.#reading = {});
    const call = this.#host.list?.(this.#shared.source);
    const { answer, trouble } = await outcomeOf(call, 'The links could not be read. Try again.');
    if (mine !== this.#reading) return;
    this.unread.set(trouble ?? null);
    if (!answer) return;
    this.list.set(answer.shares);
    this.#codes.update((codes) => named(codes, answer.shares));
    const outdated = await this.#outdated(answer.shares);
    if (mine === this.#reading) this.outdated.set(outdated);
  }

  /** Makes a link to the design as it is now. */
  async create(wanted: Omit<NewShare, 'source'>): Promise<void> {
    const made = await this.#change((host) => host.create?.({ ...wanted, source: this.#shared.source }), {
      packs: true,
      otherwise: 'The link could not be made. Try again.',
    });
    if (!made) return;
    this.made.set(made);
    this.#keepCode(made);
  }

  /** Shows the design as it is now behind a link. */
  async update({ id }: ListedShare): Promise<void> {
    const updated = await this.#change((host) => host.update?.({ shareId: id }), { packs: true });
    const notes = updated?.report.notes ?? [];
    if (updated) this.news.set(['The link shows the design as it is now.', ...notes].join(' '));
  }

  /** False when there is no new code. */
  async addCode({ id }: ListedShare, label: string): Promise<boolean> {
    const wanted = { shareId: id, label, expiresAt: null };
    const made = await this.#change((host) => host.createAccess?.(wanted));
    if (made?.code) {
      this.#keepCode({ shareId: id, codeLabel: label, code: made.code });
      this.news.set(`New code for ${label}. It is shown only now.`);
    } else if (made) this.trouble.set(troubleOf('The share service has made no code. Try again.'));
    return Boolean(made?.code);
  }

  /** Any other change; the sentence is told once it is done. */
  async change(call: Call<object>, done: string): Promise<boolean> {
    const isDone = (await this.#change(call)) !== undefined;
    if (isDone) this.news.set(done);
    return isDone;
  }

  /** A link that is gone has no codes. */
  async remove({ id }: ListedShare, done: string): Promise<void> {
    if (!(await this.change((host) => host.remove?.(id), done))) return;
    this.list.update((links) => links.filter((link) => link.id !== id));
    this.#codes.update((codes) => codes.filter(({ shareId }) => shareId !== id));
    if (this.made()?.shareId === id) this.made.set(null);
  }

  /** A code that opens nothing any more goes. */
  async revoke({ id: shareId }: ListedShare, { id: accessId, label }: ShareAccess): Promise<void> {
    const done = `The code for ${label} no longer opens the link.`;
    if (!(await this.change((host) => host.revokeAccess?.({ shareId, accessId }), done))) return;
    this.#codes.update((codes) => codes.filter((one) => one.accessId !== accessId));
  }

  /** The person has taken a link or a code along. */
  noteCopied(text: string): void {
    this.#everCopied.add(text);
    this.#copied.set(text);
  }

  wasCopied(text: string): boolean {
    return this.#everCopied.has(text);
  }

  #keepCode({ shareId, codeLabel, code }: Pick<CreatedShare, 'shareId' | 'codeLabel' | 'code'>): void {
    this.#codes.update((codes) => [...codes, { shareId, label: codeLabel, code }]);
  }

  /** Answers at once, so that a new code is there whatever becomes of the list, which is read again behind it. */
  async #change<Answer extends object>(
    call: Call<Answer>,
    { packs = false, otherwise = 'That did not work. Try again.' } = {},
  ): Promise<Answer | undefined> {
    if (this.busy()) return undefined;
    this.busy.set(true);
    this.packing.set(packs);
    this.trouble.set(null);
    this.news.set('');
    const work = packs ? this.#withStored(call) : call(this.#host);
    const { answer, trouble } = await outcomeOf(work, otherwise);
    this.trouble.set(trouble ?? null);
    this.busy.set(false);
    void this.read();
    return answer;
  }

  /** What is packed comes from the library. */
  async #withStored<Answer>(call: Call<Answer>): Promise<OrShareRefusal<Answer> | undefined> {
    return (await this.#isStored()) ? call(this.#host) : NOT_STORED;
  }

  /** Whether the library has the design as it is now. */
  async #isStored(): Promise<boolean> {
    const { designId } = this.subject()!;
    return this.#works.bringDesignUpToDate(designId);
  }

  async #outdated(links: readonly ListedShare[]): Promise<ReadonlySet<string>> {
    const known = links.filter(({ canUpdate }) => canUpdate);
    if (known.length) await this.#isStored();
    const ages = await Promise.all(known.map(({ id }) => outcomeOf(this.#host.stale?.(id), '')));
    const isOld = ({ answer }: (typeof ages)[number]): boolean => answer?.known === true && answer.outOfDate;
    return new Set(known.filter((_, index) => isOld(ages[index]!)).map(({ id }) => id));
  }
}
