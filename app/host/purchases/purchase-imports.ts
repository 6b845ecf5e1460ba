import { oneOf } from '@vantelle/design-format';
import type { ImportedDesign, PurchaseDecision, PurchaseImport } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { importPackageBytes, type PackageImport } from '../design-packages/design-import.ts';
import type { ShopAccount } from './account.ts';
import { downloadPackage } from './download-package.ts';
import { isEntitlement } from './purchase-file.ts';
import { ShopError } from './shop-error.ts';

const CHOICES: readonly PurchaseDecision[] = ['update', 'copy', 'cancel'];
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

  /**
   * A purchase that the library has already is asked about, never overwritten; a design of the person's own that has its id is
   * left alone, and the purchase comes beside it. `known` is the design that this purchase has become before.
   */
  async import(entitlementId: string, wanted: unknown, known?: string): Promise<PurchaseImport> {
    if (!isEntitlement(entitlementId)) throw new ShopError('not_found', 'That purchase isn’t available.');
    const decision = oneOf(wanted, CHOICES, undefined);
    if (decision === 'cancel') {
      this.#held.delete(entitlementId);
      return { ok: false, cancelled: true };
    }
    const bytes = await this.#package(entitlementId);
    let isAsking = false;
    try {
      const answer = await this.#bringIn(bytes, decision, known);
      isAsking = 'collision' in answer;
      return answer;
    } finally {
      if (!isAsking) this.#held.delete(entitlementId);
    }
  }

  async #bringIn(bytes: Buffer, decision?: PurchaseDecision, known?: string): Promise<PurchaseImport> {
    const { vault } = this.#host;
    const take = (how: PackageImport) =>
      importPackageBytes(this.#host, bytes, { ...how, originSource: 'quorrin' });
    const decided = (how: PackageImport) => take(how) as Promise<ImportedDesign>;
    const answer = await take({});
    if (!('collision' in answer)) return answer;
    const { id, name } = answer.collision;
    const there = [id, known]
      .map((one) => (one ? vault.rowOf(one) : null))
      .find((row) => row?.origin_source === 'quorrin');
    if (!there || decision === 'copy') return decided({ decision: 'copy' });
    if (decision === 'update') return decided({ replaceId: there.id });
    return { ok: false, collision: { id: there.id, name, existingName: there.name, choices: [...CHOICES] } };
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
