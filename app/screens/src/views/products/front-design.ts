import { isVideoDesign } from '@vantelle/design-format';
import type { BuyerField } from '@vantelle/selling/products/index';
import type { PlatformBridge } from '@vantelle/host-bridge';

/** What a product has to know of the design on its front. */
export interface FrontDesign {
  /** What a buyer can fill in. */
  fields: readonly BuyerField[];
  /** An animated design can't be printed. */
  isMoving: boolean;
}

export const NO_FRONT: FrontDesign = { fields: [], isMoving: false };

/** Reads the front design; null when it can't be read. */
export async function readFrontDesign(host: PlatformBridge, id: string): Promise<FrontDesign | null> {
  const design = await host.readDesign?.(id).catch(() => null);
  return design ? { fields: design.variables ?? [], isMoving: isVideoDesign(design) } : null;
}
