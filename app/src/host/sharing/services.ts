import type { OrShareRefusal, ShareRefusal } from '@vantelle/host-bridge';
import type { ProductStore } from '@vantelle/vault';
import type { HostContext } from '../context.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import type { ShareClient } from './client.ts';
import { ShareError } from './share-error.ts';
import type { ShareRecords } from './share-records.ts';

/** What the channels of links share. */
export interface SharingServices {
  host: HostContext;
  products: Pick<ProductStore, 'get'>;
  client: ShareClient;
  records: ShareRecords;
  /** The links that this run is making now. */
  making: Set<string>;
}

function refusalOf({ vault, log }: HostContext, failure: unknown): ShareRefusal['error'] {
  if (failure instanceof ShareError) return failure.toJSON();
  log.write('ERROR', 'share:', failure);
  const told = tellDiskTrouble(failure, vault.root);
  return { code: 'unknown', message: (told instanceof Error ? told.message : String(told)).slice(0, 300) };
}

/** Answers every failure as a refusal: these channels never fail towards the window. */
export async function answering<Answer>(
  host: HostContext,
  work: () => Answer | Promise<Answer>,
): Promise<OrShareRefusal<Answer>> {
  try {
    return await work();
  } catch (failure) {
    return { error: refusalOf(host, failure) };
  }
}
