import { productUrl } from '@vantelle/selling/listing/supplier-record';
import { EtsyError } from '../errors.ts';

/** The address of a partner's product, or nothing where none was typed; refuses what is no web address. */
export function checkedLink(typed: string): string {
  const url = productUrl(typed);
  if (typed.trim() && !url)
    throw new EtsyError('INVALID_LISTING', {
      says: 'The product link should be a web address, such as https://example.com/products/mug…',
    });
  return url;
}

/** A partner's name as its address has it; empty without one. */
export function partnerFromUrl(url: string): string {
  const labels = (URL.parse(url)?.hostname ?? '').replace(/^www\./, '').split('.');
  const name = labels.at(-2) ?? labels[0]!;
  return name.charAt(0).toUpperCase() + name.slice(1);
}
