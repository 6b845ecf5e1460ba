/*
 * Serves a fixed set of Printify's paths on this computer from the mock catalogue and shop
 * products. `routes` builds the table of bodies once for each peer, and the request handler looks
 * paths up in it after checking the bearer token. A test can steer the handler through `answers`,
 * which goes before both the token check and the table, and can read in `asked` what arrived.
 */
import type http from 'node:http';
import { MOCK_CATALOG, MOCK_SHOP_PRODUCTS } from '../host/products/mock-catalogue.table.ts';
import { serveHere } from './local-server.ts';

/** How the peer answers a path instead of what it knows. */
export interface PeerAnswer {
  /**
   * Without it the answer is 200, or 302 when `to` is set.
   */
  status?: number;
  type?: string;
  /**
   * A string is sent as it stands, anything else as JSON; without a body, `{}` is sent.
   */
  body?: unknown;
  /** Where it sends the asker. */
  to?: string;
  /** Ends in the middle of the answer. */
  half?: boolean;
  /** Never answers. */
  silent?: boolean;
}

export interface PrintifyPeer {
  /** Its address on this computer. */
  base: string;
  /** The token that it takes. */
  token: string;
  asked: { method: string; url: string; headers: http.IncomingHttpHeaders }[];
  /** Other answers, by path. */
  answers: Record<string, PeerAnswer>;
  close(): void;
}

const SHOP = { id: 900_900, title: 'Mock shop', sales_channel: 'etsy' };
const cost = (amount: number) => ({ cost: amount, currency: 'USD' });
/**
 * The catalogue's own title moves into `description`, and `title` becomes one of two general names
 * chosen by category.
 */
const blueprints = MOCK_CATALOG.map(({ id, title, brand, model, category }) => ({
  id,
  title: category === 'tshirt' ? 'Unisex Tee' : 'Greeting Cards',
  brand,
  model,
  description: title,
  images: ['https://images.printify.com/one.png'],
}));

/** What Printify would answer, in its own field names, from the invented catalogue. */
function routes(): Map<string, unknown> {
  // Keys are bare paths, because the handler cuts off the query before it looks them up.
  const known = new Map<string, unknown>([
    ['/v1/shops.json', [SHOP]],
    ['/v1/catalog/blueprints.json', blueprints],
    [
      `/v1/shops/${SHOP.id}/products.json`,
      { current_page: 1, last_page: 1, total: 2, data: MOCK_SHOP_PRODUCTS },
    ],
  ]);
  for (const product of MOCK_SHOP_PRODUCTS)
    known.set(`/v1/shops/${SHOP.id}/products/${product.id}.json`, product);
  for (const { id, provider, variants } of MOCK_CATALOG) {
    const { title } = provider;
    const at = `/catalog/blueprints/${id}`;
    const printer = `${at}/print_providers/${provider.id}`;
    // `blueprints` is mapped from the same catalogue, so the entry with this id is always found.
    known.set(
      `/v1${at}.json`,
      blueprints.find((blueprint) => blueprint.id === id),
    );
    known.set(`/v1${at}/print_providers.json`, [
      { id: provider.id, title, location: { city: 'Riga', country: 'LV' } },
    ]);
    known.set(`/v1${printer}/variants.json`, { id: provider.id, title, variants });
    known.set(`/v1${printer}/shipping.json`, {
      handling_time: { value: 4, unit: 'day' },
      profiles: [
        {
          variant_ids: variants.map((variant) => variant.id),
          first_item: cost(450),
          additional_items: cost(100),
          countries: ['US'],
        },
      ],
    });
    // The second entry has just an id, so a reader meets one without `attributes`, too.
    known.set(`/v2${printer}/shipping.json`, {
      data: [{ type: 'shipping_method', id: '1', attributes: { name: 'standard' } }, { id: 'economy' }],
    });
  }
  return known;
}

/** A stand-in for Printify on this computer, which tells what it was asked. */
export async function openPrintifyPeer(token = 'a-token-that-printify-takes'): Promise<PrintifyPeer> {
  const known = routes();
  const asked: PrintifyPeer['asked'] = [];
  // The caller gets this same object, so an entry set or removed later counts from the next
  // request on.
  const answers: PrintifyPeer['answers'] = {};
  const server = await serveHere((request, response) => {
    const { method = '', url = '', headers } = request;
    // Noted before anything is decided, so refused and silent requests are listed as well.
    asked.push({ method, url, headers });
    const path = url.split('?')[0]!;
    const isKnown = headers.authorization === `Bearer ${token}`;
    const usual = known.has(path) ? { body: known.get(path) } : { status: 404 };
    // An entry in `answers` wins even without a token. Otherwise a wrong token gets 401 for any
    // path, and a right one gets 404 for an unknown path.
    const answer: PeerAnswer = answers[path] ?? (isKnown ? usual : { status: 401, body: { code: 10_000 } });
    // The request stays open until the asker gives up or `close` ends all connections.
    if (answer.silent) return;
    const text = typeof answer.body === 'string' ? answer.body : JSON.stringify(answer.body ?? {});
    response.writeHead(answer.status ?? (answer.to ? 302 : 200), {
      'content-type': answer.type ?? 'application/json',
      ...(answer.to && { location: answer.to }),
      ...(answer.half && { 'content-length': text.length }),
    });
    // The full length is announced, but the connection breaks after half: of `{"a":1}`, 7 is
    // promised and 3 characters are sent. Destroying waits for the write's callback, so that the
    // first half is handed on before the end.
    if (answer.half) response.write(text.slice(0, text.length / 2), () => response.destroy());
    else response.end(text);
  });
  return { ...server, token, asked, answers };
}
