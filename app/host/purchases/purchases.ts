import path from 'node:path';
import type { Handlers, QuorrinChannels, QuorrinConnection, Refusal } from '@vantelle/host-bridge';
import { tell, type HostContext } from '../../base/context.ts';
import type { CoverRedraw } from '../designs/covers.ts';
import { idOf, optionsOf } from '../../base/read-arguments.ts';
import { answeringWith, unforeseen } from '../answering.ts';
import { sealedFile } from '../sealed-file.ts';
import { ShopAccount } from './account.ts';
import { PurchaseImports } from './purchase-imports.ts';
import { Purchases } from './purchase-list.ts';
import { PurchasePictures } from './purchase-pictures.ts';
import { PurchaseFile } from './purchase-file.ts';
import { ShopError } from './shop-error.ts';
import { CUSTOMER } from './sign-in.ts';
import { shopAddress } from './web-shop.ts';

export interface PurchaseServices {
  account: ShopAccount;
  list: Purchases;
  imports: PurchaseImports;
  pictures: PurchasePictures;
}

/** What buying on the web shop needs during a run. */
export function purchaseServices(host: HostContext): PurchaseServices {
  const { folders, secrets, shell } = host.desktop;
  const inFolder = (name: string): string => path.join(folders.userData, name);
  const place = sealedFile(secrets, inFolder('quorrin-account.bin'));
  const account = new ShopAccount(place, (address) => shell.openAddress(address));
  account.onSigningIn = () => tell(host, 'quorrin:signing-in', account.status());
  const pictures = new PurchasePictures(inFolder('purchase-pictures'));
  const file = new PurchaseFile(inFolder('quorrin-purchases.json'));
  return {
    account,
    pictures,
    list: new Purchases(account, file, pictures, (id) => host.vault.has(id)),
    imports: new PurchaseImports(host, account),
  };
}

const refusalOf = (host: HostContext, failure: unknown): Refusal['error'] =>
  failure instanceof ShopError
    ? failure.toJSON()
    : { code: 'unavailable', message: unforeseen(host, 'purchases', failure) };

const orRefusal = answeringWith(refusalOf);

/** Answers what a channel does, or why it was refused: without a shop, all are. */
const answering = <Answer>(
  host: HostContext,
  work: () => Answer | Promise<Answer>,
): Promise<Answer | Refusal> =>
  orRefusal(host, () => {
    shopAddress();
    return work();
  });

/** Another customer finds nothing of the last one's. */
function forget({ list, imports }: PurchaseServices): void {
  list.forget();
  imports.forget();
}

async function connect(host: HostContext, services: PurchaseServices): Promise<QuorrinConnection> {
  try {
    const connected = await services.account.connect();
    forget(services);
    return connected;
  } catch (failure) {
    return { ok: false, ...refusalOf(host, failure) };
  }
}

async function logout(services: PurchaseServices): Promise<{ ok: true }> {
  await services.account.logout();
  forget(services);
  return { ok: true };
}

/** The channels of the customer's account on the web shop, and of the designs bought there. */
export function purchaseHandlers(
  host: HostContext,
  services: PurchaseServices,
  covers: Pick<CoverRedraw, 'refreshCover'>,
): Handlers<QuorrinChannels> {
  const { account, list, imports } = services;
  return {
    'quorrin:status': () => account.status(),
    'quorrin:connect': () => connect(host, services),
    'quorrin:cancel': () => {
      account.cancelConnect();
      return true;
    },
    'quorrin:logout': () => answering(host, () => logout(services)),
    'quorrin:purchases': () => answering(host, () => list.kept()),
    'quorrin:refresh': () => answering(host, () => list.refresh()),
    'quorrin:more': () => answering(host, () => list.more()),
    'quorrin:import': (entitlementId, options) =>
      answering(host, async () => {
        const id = idOf(entitlementId);
        const answer = await imports.import(id, optionsOf(options).decision, list.kept().imported[id]);
        const there = answer.ok ? answer : 'collision' in answer ? answer.collision : null;
        if (there) list.noteImported(id, there.id);
        if (answer.ok) covers.refreshCover(answer.id);
        return answer;
      }),
    'quorrin:manage': () =>
      answering(host, async (): Promise<true> => {
        await host.desktop.shell.openAddress(shopAddress() + CUSTOMER);
        return true;
      }),
  };
}
