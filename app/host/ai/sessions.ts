import { randomUUID } from 'node:crypto';

/** One connection of an assistant, from its introduction on. */
export interface Session {
  /** Empty for programs that don't say which connection they call through: they share one. */
  readonly id: string;
  /** The name by which the assistant introduced itself. */
  client: string;
}

const NOBODY = 'AI';
const MOST = 200;
const OURS = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/;

/** The connections of all assistants. Several may be of one program, and are still told apart. */
export class Sessions {
  readonly #all = new Map<string, Session>();
  /** Introductions whose connection wasn't named since: calls that name none are likely theirs. */
  readonly #unnamed = new Set<Session>();
  #last: Session | null = null;

  /** The name of the assistant that introduced itself last. */
  get lastClient(): string {
    return this.#last?.client ?? NOBODY;
  }

  /** An assistant introduces itself. */
  begin(): Session {
    this.#last = this.#keep(randomUUID());
    this.#unnamed.add(this.#last);
    return this.#last;
  }

  /**
   * The connection that a request names; undefined for what was never the name of one. Assistants go on with theirs after
   * the application was started anew, so one that isn't known any more begins again without its name.
   */
  find(id: string | undefined): Session | undefined {
    if (!id) return { id: '', client: [...this.#unnamed].at(-1)?.client ?? NOBODY };
    const session = this.#all.get(id) ?? (OURS.test(id) ? this.#keep(id) : undefined);
    if (!session) return undefined;
    this.#unnamed.delete(session);
    // Whoever calls last is forgotten last.
    this.#all.delete(id);
    this.#all.set(id, session);
    return session;
  }

  #keep(id: string): Session {
    const session = { id, client: NOBODY };
    this.#all.set(id, session);
    const [oldest] = this.#all.values();
    if (oldest && this.#all.size > MOST) {
      this.#all.delete(oldest.id);
      this.#unnamed.delete(oldest);
    }
    return session;
  }
}
