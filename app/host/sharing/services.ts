import type { ShareRefusal } from '@vantelle/host-bridge';
import type { ProductStore } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { answeringWith, unforeseen } from '../answering.ts';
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

/** Answers what a channel does, or why it was refused. */
export const answering = answeringWith((host: HostContext, failure): ShareRefusal['error'] =>
  failure instanceof ShareError
    ? failure.toJSON()
    : { code: 'unknown', message: unforeseen(host, 'share', failure) },
);
