import type {
  ConnectionChannels,
  Handlers,
  MerchizeStatus,
  ProviderStatus,
  ShopSummary,
} from '@vantelle/host-bridge';
import { textOf } from '../../base/read-arguments.ts';
import { keepingTrouble, type SecretPlace } from '../sealed-file.ts';
import type { Refusing } from './answers.ts';
import { MERCHIZE_TOKEN, storeAddress } from './merchize-credential.ts';
import { PRINTIFY_TOKEN } from './printify-token.ts';
import { ConnectionError, ProductError } from './product-error.ts';
import type { ProductServices } from './services.ts';
import { tokenIn, type TokenRules } from './token-facts.ts';

type Connected = ProviderStatus & { shops: ShopSummary[] };

const PASTED: TokenRules = {
  form: PRINTIFY_TOKEN,
  missing: 'Paste your Printify personal access token. Printify makes it under My Profile → Connections.',
  renew: 'Make a new one in Printify (My Profile → Connections) and paste that.',
};
const COPIED: TokenRules = {
  ...PASTED,
  missing:
    'Copy your Printify personal access token first (Printify → My Profile → Connections), then click Connect.',
};
const MERCHIZE: TokenRules = {
  form: MERCHIZE_TOKEN,
  missing: 'Paste the Access Token from Merchize → Integrations → API (the Access Token tab, not API Key).',
  renew: 'Copy a fresh Access Token from Merchize → Integrations → API. Nothing was saved.',
};

function checkPlace(place: SecretPlace): void {
  const says = keepingTrouble(place, 'token');
  if (says) throw new ProductError('UNKNOWN', { says });
}

/** Keeps a token once Printify has taken it. */
async function connectPrintify(
  { provider, printify }: ProductServices,
  pasted: string,
  rules: TokenRules,
): Promise<Connected> {
  if (!provider.verifyToken) throw new ProductError('PROVIDER_UNAVAILABLE');
  checkPlace(printify.place);
  const token = tokenIn(pasted, rules);
  const shops = await provider.verifyToken(token).catch((failure: unknown) => {
    if (!(failure instanceof ProductError) || failure.code !== 'NOT_CONNECTED') throw failure;
    const message = 'Printify refused this token: it is wrong, revoked or expired. Nothing was saved.';
    throw new ConnectionError('TOKEN_REFUSED', message);
  });
  printify.set(token);
  return { shops, ...(await provider.status()) };
}

/** Connects with what the person has copied, and takes it off the clipboard when it is still there. */
async function connectFromClipboard(services: ProductServices): Promise<Connected> {
  const { clipboard } = services;
  const copied = await clipboard.readText();
  const connected = await connectPrintify(services, copied, COPIED);
  if ((await clipboard.readText()).trim() === copied.trim()) await clipboard.clear();
  return connected;
}

/** Keeps what was pasted; nothing is asked of Merchize. */
function saveMerchize({ merchize }: ProductServices, typed: string, pasted: string): MerchizeStatus {
  checkPlace(merchize.place);
  const address = storeAddress(typed);
  if (!address)
    throw new ConnectionError(
      'BAD_URL',
      'Paste the Base URL from Merchize → Integrations → API, like https://your-store.merchize.store/bo-api.',
    );
  merchize.set(address, tokenIn(pasted, MERCHIZE));
  return { available: true, saved: merchize.facts() };
}

/** The channels that keep a seller's access to print partners. No answer and no refusal holds any of it. */
export const connectionHandlers = (
  services: ProductServices,
  refusing: Refusing,
): Handlers<ConnectionChannels> => ({
  'products:printify:connectWithToken': (token) =>
    refusing(() => connectPrintify(services, textOf(token), PASTED)),
  'products:printify:connectFromClipboard': () => refusing(() => connectFromClipboard(services)),
  'products:printify:disconnect': () =>
    refusing(() => {
      services.printify.delete();
      return { disconnected: true as const };
    }),
  'products:merchize:status': () => refusing(() => ({ available: true, saved: services.merchize.facts() })),
  'products:merchize:save': (address, token) =>
    refusing(() => saveMerchize(services, textOf(address), textOf(token))),
  'products:merchize:remove': () =>
    refusing(() => {
      services.merchize.delete();
      return { removed: true as const };
    }),
});
