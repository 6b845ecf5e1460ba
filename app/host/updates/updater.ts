import fs from 'node:fs/promises';
import path from 'node:path';
import type { UpdateState } from '@vantelle/host-bridge';
import { tell, type HostContext } from '../../base/context.ts';
import { fetchChecked } from '../fetch-checked.ts';
import { isNewer, newestVersion, type Offer, type System } from './update-feed.ts';

/** What a test sets in place of this computer. */
export interface UpdatePlace {
  /** Null for a copy that never looks. */
  feed: string | null;
  system: System;
  /** Starts the program that puts the new version in place. */
  runSetup(file: string, thenStart: boolean): void;
  /** Starts the application anew as soon as this run has ended. */
  startAgain(): void;
}

const NO_CONNECTION = /ENOTFOUND|ECONNRE|ETIMEDOUT|EAI_AGAIN|UND_ERR|network|socket|offline|stopped coming/i;

function shortReason(failure: Error): string {
  const { code } = (failure.cause ?? {}) as NodeJS.ErrnoException;
  return NO_CONNECTION.test(`${failure.message} ${code}`) ? 'No connection' : 'Could not download';
}

/** Finds, downloads and installs new versions, each only when it is asked to. */
export class Updater {
  readonly #host: HostContext;
  readonly #place: UpdatePlace;
  #state: UpdateState;
  #offer?: Offer;
  /** The downloaded setup. */
  #setup?: string;
  #startsAgain = false;

  constructor(host: HostContext, place: UpdatePlace) {
    this.#host = host;
    this.#place = place;
    this.#state = { status: 'idle', current: host.version, hasFeed: place.feed !== null };
    // Until then the person may still be asked about unsaved changes, and keep the window.
    host.desktop.onLastClosed(() => {
      if (this.#setup) place.runSetup(this.#setup, this.#startsAgain);
      else if (this.#startsAgain) place.startAgain();
    });
  }

  get state(): UpdateState {
    return this.#state;
  }

  /** Looks for a new version, unless one is known or being looked for. The log says why. */
  async check(why: string): Promise<UpdateState & { checkFailed?: boolean }> {
    const { feed, system } = this.#place;
    if (!feed || this.#state.status !== 'idle') return this.#state;
    console.log(`update: looking for a new version (${why})`);
    this.#change({ status: 'checking' });
    try {
      const offer = await newestVersion(feed, system);
      if (isNewer(offer.version, this.#state.current)) this.#offerIt(offer);
      else await this.#isUpToDate();
      return this.#state;
    } catch (failure) {
      console.warn('update:', failure);
      this.#change({ status: 'idle' });
      return { ...this.#state, checkFailed: true };
    }
  }

  /** Downloads the new version without keeping the caller waiting, or lets the browser do it. */
  async start(): Promise<UpdateState> {
    const offer = this.#offer;
    if (!offer || !['available', 'failed'].includes(this.#state.status)) return this.#state;
    if (this.#state.canInstall) {
      this.#change({ status: 'downloading', progress: 0, error: '' });
      void this.#download(offer);
    } else await this.#host.desktop.shell.openAddress(offer.address);
    return this.#state;
  }

  /** Has the application start again after the new version was installed, which happens when the last window has closed. */
  install(): boolean {
    this.#startsAgain = this.#state.status === 'ready';
    return this.#startsAgain;
  }

  /** The system's own installer has put this version in the place of the running one. */
  async wasReplaced(version: string): Promise<void> {
    this.#change({ status: 'ready', version });
    await this.#host.questions.askInApp({
      type: 'info',
      title: 'Vantelle was updated',
      message: `Vantelle ${version} was installed while this window was open.`,
      detail:
        'Save your work, then close Vantelle and start it again. Until then, some exports may not work.',
      buttons: ['OK'],
      isQuiet: true,
    });
  }

  get #folder(): string {
    return path.join(this.#host.desktop.folders.userData, 'updates');
  }

  #change(news: Partial<UpdateState>): void {
    const isNews = news.status && news.status !== this.#state.status;
    this.#state = { ...this.#state, ...news };
    if (isNews) console.log(`update: ${[news.status, this.#state.version].filter(Boolean).join(' ')}`);
    tell(this.#host, 'update:state', this.#state);
  }

  #offerIt(offer: Offer): void {
    this.#offer = offer;
    this.#change({
      status: 'available',
      version: offer.version,
      canInstall: this.#place.system === 'win32',
    });
  }

  /** The setup of this very version may still be there. */
  async #isUpToDate(): Promise<void> {
    await fs.rm(this.#folder, { recursive: true, force: true }).catch(() => {});
    this.#change({ status: 'idle' });
  }

  async #download(offer: Offer): Promise<void> {
    const file = path.join(this.#folder, offer.name);
    const part = `${file}.${process.pid}.part`;
    try {
      await fs.mkdir(this.#folder, { recursive: true });
      await fetchChecked(offer.address, part, offer, ({ received }) =>
        this.#change({ progress: Math.min(100, Math.round((received / offer.bytes) * 100)) }),
      );
      await fs.rename(part, file);
      this.#setup = file;
      this.#change({ status: 'ready', progress: 100 });
    } catch (failure) {
      console.warn('update:', failure);
      await fs.rm(part, { force: true }).catch(() => {});
      this.#change({ status: 'failed', error: shortReason(failure as Error) });
    }
  }
}
