import { line } from '@vantelle/design-format/record-fields';
import { isRecord, list, oneOf } from '@vantelle/design-format/records';
import { plainText } from './plain-text.ts';

/** Where item options came from. */
export const SOURCES = ['printify', 'merchize', 'other'] as const;
export type SupplierSource = (typeof SOURCES)[number];

/** The print partner's product behind a physical item. It is shown to the seller and never sent to Etsy. */
export interface SupplierRecord {
  source: SupplierSource;
  /** Who makes the item; empty for Printify. */
  partner: string;
  /** The partner's page of the product, or empty. */
  url: string;
  productId: string;
  shopId: string;
  title: string;
  description: string;
  tags: string[];
  variantCount: number;
  /** ISO 8601. */
  linkedAt: string;
}

/** The most characters of each field. */
export const SUPPLIER_LIMITS = { title: 200, description: 2500, tags: 30, tag: 60, partner: 60, url: 500 };

/** A partner's address that may be kept and opened, as browsers write it; empty for anything else. */
export function productUrl(value: unknown): string {
  const typed = typeof value === 'string' ? value.trim() : '';
  if (!typed || typed.length > SUPPLIER_LIMITS.url || /\s/.test(typed)) return '';
  const url = URL.parse(/^[a-z][a-z\d+.-]*:/i.test(typed) ? typed : `https://${typed}`);
  if (!url || !['https:', 'http:'].includes(url.protocol)) return '';
  return url.username || url.password || !url.hostname.includes('.') ? '' : url.href;
}

/** The record made from anything; null when it names no known source. */
export function normaliseSupplier(value: unknown): SupplierRecord | null {
  if (!isRecord(value)) return null;
  const source = oneOf(value.source, SOURCES, null);
  if (!source) return null;
  const { variantCount } = value;
  return {
    source,
    partner: source === 'printify' ? '' : line(value.partner, SUPPLIER_LIMITS.partner),
    url: productUrl(value.url),
    productId: line(value.productId, 60),
    shopId: line(value.shopId, 40),
    title: line(value.title, SUPPLIER_LIMITS.title),
    description: plainText(value.description, SUPPLIER_LIMITS.description),
    tags: list(value.tags)
      .map((tag) => line(tag, SUPPLIER_LIMITS.tag))
      .filter(Boolean)
      .slice(0, SUPPLIER_LIMITS.tags),
    variantCount: Number.isSafeInteger(variantCount) && Number(variantCount) >= 0 ? Number(variantCount) : 0,
    linkedAt: line(value.linkedAt, 40),
  };
}
