import { oneOf } from '@vantelle/design-format';
import type { PurchaseDecision, PurchaseImport } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { importPackageBytes } from '../design-packages/design-import.ts';
import type { ShopAccount } from './account.ts';
import { downloadPackage } from './download-package.ts';
import { isEntitlement } from './purchase-file.ts';
import { ShopError } from './shop-error.ts';

const CHOICES: readonly PurchaseDecision[] = ['update', 'cancel'];
/** How long a package waits for the customer's answer. */
const HELD = 10 * 60_000;

/** Brings purchases into the library. From then on they are designs like any other, and the shop isn't asked about them. */
export class PurchaseImports {
  readonly #host: HostContext;
  readonly #account: ShopAccount;
  /** Packages by their purchases: downloads under way, and those that wait for an answer. */
  readonly #held = new Map<string, Promise<Buffer>>();

  constructor(host: HostContext, account: ShopAccount) {
    this.#host = host;
    this.#account = account;
  }

  /** A design that the library has already is asked about, never overwritten. */
  async import(entitlementId: string, wanted: unknown): Promise<PurchaseImport> {
    if (!isEntitlement(entitlementId)) throw new ShopError('not_found', 'That purchase isn’t available.');
    const decision = oneOf(wanted, CHOICES, undefined);
    if (decision === 'cancel') {
      this.#held.delete(entitlementId);
      return { ok: false, cancelled: true };
    }
    const bytes = await this.#package(entitlementId);
    let isAsking = false;
    try {
      const answer = await importPackageBytes(this.#host, bytes, { decision, originSource: 'quorrin' });
      if (!('collision' in answer)) return answer;
      isAsking = true;
      return { ok: false, collision: { ...answer.collision, choices: [...CHOICES] } };
    } finally {
      if (!isAsking) this.#held.delete(entitlementId);
    }
  }

  forget(): void {
    this.#held.clear();
  }

  /** The purchase's package, downloaded once for all who wait for it. */
  #package(entitlementId: string): Promise<Buffer> {
    const held = this.#held.get(entitlementId);
    if (held) return held;
    const coming = this.#download(entitlementId);
    this.#held.set(entitlementId, coming);
    const drop = (): void => {
      if (this.#held.get(entitlementId) === coming) this.#held.delete(entitlementId);
    };
    coming.then(() => setTimeout(drop, HELD).unref(), drop);
    return coming;
  }

  async #download(entitlementId: string): Promise<Buffer> {
    const { download } = await this.#account.ask('POST', `/api/vantelle/purchases/${entitlementId}/import`);
    return downloadPackage(download);
  }
}
