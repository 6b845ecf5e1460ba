/*
 * Gives the pictures of a provider's catalogue addresses of the application's own and fetches each
 * original when it is wanted. `withOwnAddress` hands an address to `GivenPictures`, `find` looks
 * one up again, and `fetchPicture` does the download under limits on host, time, type and size.
 */
import { PRINTIFY_DOMAIN, type BlueprintSummary } from '@vantelle/host-bridge';
import { askService } from '../ask-service.ts';
import { GivenPictures } from '../files/given-pictures.ts';
import { MONTH_MS, removeOlderThan } from '../files/made-files.ts';
import { ProductError } from './product-error.ts';

const MOST_BYTES = 3 * 1024 * 1024;
const TYPES = ['image/png', 'image/jpeg', 'image/webp', 'image/gif'];

/** Whether an address lies with Printify: a catalogue's answer could name any other. */
export function isPrintifyPicture(address: string): boolean {
  // `URL.parse` gives null for text that is no address; the optional chaining below then turns
  // that into false instead of throwing.
  const url = URL.parse(address);
  if (url?.protocol !== 'https:' || url.username || url.password) return false;
  // The dot before the domain matters: without it, a longer name that merely ends in the same
  // letters would pass.
  return url.hostname === PRINTIFY_DOMAIN || url.hostname.endsWith(`.${PRINTIFY_DOMAIN}`);
}

/** The pictures of a provider's catalogue, each fetched when a page first shows it. */
export class ProviderPictures {
  readonly #pictures: GivenPictures;

  constructor(folder: string, isAllowed = isPrintifyPicture) {
    removeOlderThan(folder, MONTH_MS);
    this.#pictures = new GivenPictures('product-pictures', folder, (address) =>
      fetchPicture(address, isAllowed),
    );
  }

  /** A base product as a window gets it. */
  withOwnAddress = <Product extends BlueprintSummary>(product: Product): Product => ({
    ...product,
    image: product.image && this.#pictures.give(product.image),
  });

  find = (address: URL): Promise<string | null> | null => this.#pictures.find(address);
}

async function fetchPicture(address: string, isAllowed: (address: string) => boolean): Promise<Uint8Array> {
  // Returns a function, so an error is only built when the failure really happens.
  const fail = (code: 'UNKNOWN' | 'NETWORK' | 'PROVIDER_ERROR', detail: string) => (): ProductError =>
    new ProductError(code, { detail: `picture: ${detail}` });
  const answer = await askService(address, {
    patience: { answer: 15_000, piece: 15_000, whole: 15_000 },
    isAllowed,
    redirects: 0,
    failures: {
      offline: fail('NETWORK', 'no answer'),
      elsewhere: fail('UNKNOWN', 'not from Printify'),
      tooLarge: fail('UNKNOWN', 'too large'),
    },
  });
  // Drops parameters: `image/png; charset=binary` becomes `image/png`.
  const type = answer.type.split(';')[0]!.trim();
  const isFine = answer.status >= 200 && answer.status < 300;
  if (isFine && TYPES.includes(type)) return answer.body(MOST_BYTES);
  // The body is not going to be read, so the answer is let go before throwing. A 404 then reports
  // `HTTP 404`, and a 200 with `text/html` reports its type.
  answer.drop();
  throw isFine
    ? fail('UNKNOWN', `type ${type || 'none'}`)()
    : fail('PROVIDER_ERROR', `HTTP ${answer.status}`)();
}
