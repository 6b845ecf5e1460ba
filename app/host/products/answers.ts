import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { ProductRefusal } from '@vantelle/host-bridge';
import { ProductTypeError } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { idOf } from '../../base/read-arguments.ts';
import { answeringWith } from '../answering.ts';
import { ConnectionError, MESSAGES, ProductError } from './product-error.ts';

/** An id that a window sent: whatever has another form names no product. */
export function safeId(value: unknown): string {
  const id = idOf(value);
  if (!DESIGN_ID.test(id)) throw new ProductError('PRODUCT_NOT_FOUND');
  return id;
}

/** Runs a change that the stores may refuse: then the product isn't ready for it. */
export function orNotReady<Answer>(change: () => Answer): Answer {
  try {
    return change();
  } catch (failure) {
    const isOfDisk = failure instanceof Error && 'syscall' in failure;
    throw isOfDisk ? failure : new ProductError('NOT_READY', { detail: failure });
  }
}

type Told = Pick<HostContext, 'vault' | 'log'>;

/** A failure in words for the seller; what only we can make sense of goes into the log. */
function refusalOf({ vault, log }: Told, failure: unknown): ProductRefusal['error'] {
  if (failure instanceof ProductError && failure.detail)
    log.write('WARN', `products: ${failure.code}, ${failure.detail}`);
  const isKnown = KNOWN.some((kind) => failure instanceof kind);
  if (isKnown) {
    const { code, message, issues } = failure as ProductError | ProductTypeError;
    return { code, message, ...(issues && { issues }) };
  }
  const told = tellDiskTrouble(failure, vault.root);
  if (told !== failure && told instanceof Error) return { code: 'UNKNOWN', message: told.message };
  log.write('ERROR', 'products:', failure);
  return { code: 'UNKNOWN', message: MESSAGES.UNKNOWN };
}

const KNOWN = [ProductError, ProductTypeError, ConnectionError];

const answering = answeringWith(refusalOf);

/** Answers what a channel of this host does, or why it was refused. */
export const refusing =
  (host: Told) =>
  <Answer>(work: () => Answer | Promise<Answer>) =>
    answering(host, work);

export type Refusing = ReturnType<typeof refusing>;
