// Only the window's way to a listing loads this.
export { EtsyBuilder } from './builder.component.ts';
export type { SoldAs, WantedListing } from './wanted-listing.ts';
