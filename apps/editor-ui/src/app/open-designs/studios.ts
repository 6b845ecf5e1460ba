import type { ProviderToken } from '@angular/core';
import type { ResolvedDocument } from '@vantelle/design-format';

/** Opens designs of its own kind, and shows itself in place of the editor. */
export interface Studio {
  /** `restored`: the document holds changes that were never saved. */
  open(id: string, document: ResolvedDocument, restored: boolean): Promise<void>;
}

/** Which designs a studio takes, and how its service is loaded. */
interface StudioRow {
  takes(document: ResolvedDocument): boolean;
  load(): Promise<ProviderToken<Studio>>;
}

/** Each studio is a row here. A design that none takes opens in the editor. */
export const STUDIOS: readonly StudioRow[] = [];
