import { createHash, randomBytes } from 'node:crypto';
import type { UnknownRecord } from '@vantelle/design-format';
import { deviceLabel } from './device-label.ts';
import { ShopError } from './shop-error.ts';
import { openSignInPage } from './sign-in-page.ts';
import { askShop, shopAddress } from './web-shop.ts';

/** Where tokens are granted. */
export const TOKEN = '/api/vantelle/token';
/** The customer's page on the shop: it signs them in, and lists the connected computers. */
export const CUSTOMER = '/customer/vantelle';

const WAIT = 10 * 60_000;

const cancelled = (): ShopError => new ShopError('cancelled', 'Vantelle wasn’t connected.');

interface Wishes {
  /** Shows the customer the shop's page. */
  sendOut(address: string): Promise<void>;
  /** Ends the wait. */
  stop: AbortSignal;
  /** Stores what the shop has granted; the browser says that it is connected only after that. */
  keep(told: UnknownRecord): void;
}

const stopped = (stop: AbortSignal): Promise<null> =>
  new Promise((resolve) => {
    if (stop.aborted) resolve(null);
    stop.addEventListener('abort', () => resolve(null));
  });

/** Lets the customer sign in on the shop's own page in their browser. Only this computer can use the code that comes back. */
export async function signIn({ sendOut, stop, keep }: Wishes): Promise<void> {
  const page = await openSignInPage();
  const { state, redirect: redirect_uri } = page;
  let isConnected = false;
  try {
    const verifier = randomBytes(32).toString('base64url');
    const challenge = createHash('sha256').update(verifier).digest('base64url');
    const query = new URLSearchParams({ challenge, state, redirect_uri });
    await sendOut(`${shopAddress()}${CUSTOMER}?${query}`);
    const code = await Promise.race([page.code, stopped(AbortSignal.any([stop, AbortSignal.timeout(WAIT)]))]);
    if (!code) throw cancelled();
    const proof = { code, code_verifier: verifier, redirect_uri };
    const told = await askShop('POST', TOKEN, {
      json: { grant_type: 'authorization_code', ...proof, device_label: deviceLabel() },
    });
    if (stop.aborted) throw cancelled();
    keep(told);
    isConnected = true;
  } finally {
    page.end(isConnected);
  }
}
