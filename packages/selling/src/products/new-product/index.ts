export * from './artwork.ts';
export * from './new-product.ts';
export * from './price-rows.ts';
export * from './review.ts';
export * from './steps.ts';
export * from './stored-product.ts';
