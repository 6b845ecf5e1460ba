import type { Injector } from '@angular/core';
import type { StockHit } from '@vantelle/host-bridge';
import {
  MOCKUP_DRAG_TYPE,
  PICTURE_DRAG_TYPE,
  SHAPE_DRAG_TYPE,
  STOCK_DRAG_TYPE,
  TEMPLATE_DRAG_TYPE,
} from '../../../services/media/drag-kinds.ts';
import type { PagePoint } from '../page/new-elements.ts';
import type { CardKey } from '../sidebar/text/text-templates.ts';
import type { DroppedPictures, StoredPicture } from './dropped-pictures.ts';

/** What a row works with. */
interface DropTools {
  injector: Injector;
  pictures: DroppedPictures;
}

interface DropRow {
  /** The type of what the side panels give a drag. */
  type: string;
  /** What people read before the reason when it can't be added. */
  failed: string;
  /** It is one picture, which a frame takes. */
  isPicture?: true;
  add(tools: DropTools, dragged: string, point: PagePoint | null): Promise<void>;
}

/** What can be dragged from the side panels to the board. */
export const DROPS: readonly DropRow[] = [
  {
    type: SHAPE_DRAG_TYPE,
    failed: 'Could not add that shape',
    add: async ({ injector }, key, point) => {
      const { ShapeLibrary } = await import('../sidebar/shapes/shape-library.ts');
      await injector.get(ShapeLibrary).add(key, point);
    },
  },
  {
    type: MOCKUP_DRAG_TYPE,
    failed: 'Could not add that mockup',
    add: async ({ injector }, id, point) => {
      const { MockupDesigns } = await import('../mockups/mockup-designs.ts');
      await injector.get(MockupDesigns).insertById(id, point);
    },
  },
  {
    type: TEMPLATE_DRAG_TYPE,
    failed: 'Could not add that template',
    add: async ({ injector }, card, point) => {
      const { TextTemplates } = await import('../sidebar/text/text-templates.ts');
      await injector.get(TextTemplates).add(JSON.parse(card) as CardKey, point);
    },
  },
  {
    type: STOCK_DRAG_TYPE,
    failed: 'Could not add the picture',
    isPicture: true,
    add: ({ pictures }, hit, point) => pictures.fetchStock(JSON.parse(hit) as StockHit, point),
  },
  {
    type: PICTURE_DRAG_TYPE,
    failed: 'Could not add the picture',
    isPicture: true,
    add: ({ pictures }, picture, point) => pictures.useStored(JSON.parse(picture) as StoredPicture, point),
  },
];
