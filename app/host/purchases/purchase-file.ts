import fs from 'node:fs';
import path from 'node:path';
import { isRecord, listOf, numeric, record, text, type UnknownRecord } from '@vantelle/design-format';
import type { PurchaseItem } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { jsonOrNull } from '../json-or-null.ts';

const ENTITLEMENT = /^ent_[\w-]{32}$/;

/** Whether a text can name a purchase. */
export const isEntitlement = (id: string): boolean => ENTITLEMENT.test(id);

const short = (value: unknown, most: number): string | null =>
  typeof value === 'string' ? value.slice(0, most) : null;

/** A purchase with what is shown of it, and nothing else that the shop knows of the customer. */
function purchaseIn(value: unknown): PurchaseItem | null {
  const { entitlementId, templateId, title, thumbnailUrl, purchasedAt, updatedAt } = record(value);
  const id = text(entitlementId);
  if (!isEntitlement(id)) return null;
  const thumbnail = short(thumbnailUrl, 1000);
  return {
    entitlementId: id,
    templateId: short(templateId, 40),
    title: short(title, 200) || 'Design',
    thumbnailUrl: thumbnail && /^https?:\/\//.test(thumbnail) ? thumbnail : null,
    purchasedAt: short(purchasedAt, 40),
    updatedAt: short(updatedAt, 40),
  };
}

export interface PurchasePage {
  items: PurchaseItem[];
  /** Stands for the next page. */
  nextCursor: string | null;
}

/** A page of purchases, from the shop or from the disk. */
export const pageIn = ({ items, nextCursor }: UnknownRecord): PurchasePage => ({
  items: listOf(items, purchaseIn),
  nextCursor: text(nextCursor) || null,
});

/** The list as it was fetched last, with the account that it belongs to. */
export interface KeptPurchases extends PurchasePage {
  accountId: string | null;
  fetchedAt: number;
  /** The designs that purchases have become, by the purchases' ids. */
  imported: Record<string, string>;
}

const importedIn = (value: unknown): Record<string, string> =>
  Object.fromEntries(
    Object.entries(record(value)).flatMap(([id, design]) =>
      isEntitlement(id) && typeof design === 'string' ? [[id, design]] : [],
    ),
  );

/** Keeps the list of purchases in a file. One that is missing or damaged counts as no list. */
export class PurchaseFile {
  readonly #file: string;

  constructor(file: string) {
    this.#file = file;
  }

  read(): KeptPurchases | null {
    const found = fs.existsSync(this.#file) ? jsonOrNull(fs.readFileSync(this.#file, 'utf8')) : null;
    if (!isRecord(found) || !Array.isArray(found.items)) return null;
    const { accountId, fetchedAt, imported } = found;
    return {
      ...pageIn(found),
      accountId: short(accountId, 200),
      fetchedAt: numeric(fetchedAt) ?? 0,
      imported: importedIn(imported),
    };
  }

  write(kept: KeptPurchases): void {
    fs.mkdirSync(path.dirname(this.#file), { recursive: true });
    writeFileWhole(this.#file, JSON.stringify(kept));
  }

  delete(): void {
    fs.rmSync(this.#file, { force: true });
  }
}
