import type { OrEtsyRefusal } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { ProductError } from '../products/product-error.ts';
import { answeringWith, unforeseen } from '../answering.ts';
import { designFacts, safeId, type DesignFacts } from './design-facts.ts';
import { EtsyError, type ToldError } from './errors.ts';
import type { EtsyFolder } from './etsy-folder.ts';
import type { Journal } from './journal.ts';
import type { ListingLinks } from './listing-links.ts';
import type { PhotoCopies } from './photo-copies.ts';
import type { EtsyService } from './service.ts';

/** What the Etsy channels share. */
export interface EtsyServices {
  host: HostContext;
  folder: EtsyFolder;
  copies: PhotoCopies;
  service: EtsyService;
  links: ListingLinks;
  journal: Journal;
}

type Refused = Omit<ToldError, 'code'> & { code: string };

/** A failure in words for the seller; what only we can make sense of goes into the log. */
function refusalOf({ host }: Pick<EtsyServices, 'host'>, failure: unknown): Refused {
  if (failure instanceof EtsyError) {
    if (failure.detail) host.log.write('WARN', `etsy: ${failure.code}, ${failure.detail}`);
    return failure.toJSON();
  }
  if (failure instanceof ProductError) return failure.toJSON();
  return { code: 'UNKNOWN', message: unforeseen(host, 'etsy', failure) };
}

/** Answers what a channel does, or why it was refused. */
export const answering = answeringWith(refusalOf);

/** Does something with a design that a window names; one that can't be sold as a listing is declined. */
export const withDesign = <Answer>(
  services: EtsyServices,
  sentId: unknown,
  work: (id: string, facts: DesignFacts) => Answer | Promise<Answer>,
): Promise<OrEtsyRefusal<Answer | { reason: string }>> =>
  answering(services, () => {
    const id = safeId(sentId);
    const facts = designFacts(services.host, id);
    return facts.refusal === null ? work(id, facts) : { reason: facts.refusal };
  });
