/*
 * Sets out the listing builder's steps as plain data, one row for each screen. The order of the
 * rows is the order of the steps, and each row names the draft fields that belong to its screen;
 * those with none have an empty list. The spread arrays of the listing step only group its names
 * and end up as one flat list.
 */
import type { BuilderStep } from './builder-step.ts';
import { FilesStep } from './files/files-step.component.ts';
import { PhotosStep } from './photos/photos-step.component.ts';
import { ProductStep } from './product/product-step.component.ts';
import { QuestionsStep } from './questions/questions-step.component.ts';
import { ReviewStep } from './review/review-step.component.ts';
import { TextStep } from './text/text-step.component.ts';

/** What the seller is led through, in order. A new step is its screen and a row here. */
export const STEPS: readonly BuilderStep[] = [
  { id: 'product', label: 'Product', screen: ProductStep, fields: [] },
  {
    id: 'listing',
    label: 'Listing',
    screen: TextStep,
    fields: [
      ...['title', 'description', 'price', 'quantity', 'tags', 'materials', 'whoMade', 'whenMade'],
      ...['options', 'sku', 'itemWeight', 'itemSize'],
      ...['taxonomyId', 'shippingProfileId', 'returnPolicyId', 'readinessStateId'],
    ],
  },
  { id: 'images', label: 'Photos', screen: PhotosStep, fields: ['images', 'videos'] },
  {
    id: 'files',
    label: 'Files',
    screen: FilesStep,
    fields: ['files'],
    // Asks for anything but 'physical', so every other product type keeps this step.
    isFor: ({ productType }) => productType !== 'physical',
  },
  { id: 'personalization', label: 'Personalization', screen: QuestionsStep, fields: [] },
  { id: 'review', label: 'Review', screen: ReviewStep, fields: [] },
];
