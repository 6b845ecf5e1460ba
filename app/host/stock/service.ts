import { askService, type Answer, type Patience } from '../ask-service.ts';
import { isThisComputer } from '../this-computer.ts';
import { StockError } from './stock-error.ts';

const SITE = 'pixabay.com';

/** A long clip over a slow line takes some minutes. */
export const PATIENCE: Patience = { answer: 12_000, piece: 30_000, whole: 600_000 };

/** A server for tests. The person's own key travels in the address, so it goes unsealed to this computer only. */
function testServer(): URL | null {
  const url = URL.parse(process.env.PELLU_PIXABAY_BASE ?? '');
  const isSafe = url?.protocol === 'https:' || isThisComputer(url?.hostname ?? '');
  return isSafe ? url : null;
}

/** Where the service answers searches, without a slash at its end. */
export const photoService = (): string => testServer()?.href.replace(/\/+$/, '') ?? `https://${SITE}`;

/** The page of a maker on the service. */
export const makerPage = (name: string, id: number): string =>
  `https://${SITE}/users/${encodeURIComponent(name || 'user')}-${id}/`;

/** Whether an address lies with the service: nothing else is ever downloaded, whatever a window sends. */
export function isOfService(address: string): boolean {
  const url = URL.parse(address);
  if (!url) return false;
  if (url.host === testServer()?.host) return true;
  return url.protocol === 'https:' && (url.hostname === SITE || url.hostname.endsWith(`.${SITE}`));
}

/** Asks the service once. No answer, or one that stops in the middle, fails as being offline. */
export const ask = (address: string, patience: Patience = PATIENCE): Promise<Answer> =>
  askService(address, {
    patience,
    isAllowed: isOfService,
    redirects: 5,
    failures: {
      offline: (cause) =>
        new StockError(
          'offline',
          'Pixabay could not be reached. Check the internet connection and try again.',
          { cause },
        ),
      elsewhere: () => new StockError('host', 'That file is not from Pixabay.'),
      tooLarge: () => new StockError('size', 'That file is too large to add.'),
    },
  });
