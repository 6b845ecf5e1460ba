import type { PrintArea } from './catalogue-choice.ts';
import type { ProductRecord } from './product-record.ts';
import { artworkPositionsFor } from './sides.ts';

/** What the comparison needs of a design; its size in pixels. */
interface DesignSize {
  name: string;
  width: number;
  height: number;
  pageCount: number;
}

/** One side of a product beside the provider's print area for it. */
export interface ArtworkMatch {
  position: string;
  label: string;
  isFine: boolean;
  note: string;
  design: string;
  area: string;
}

/** A difference in shape that nobody sees in print. */
const SAME_SHAPE = 0.02;

/** How the product's artwork sits on the print areas of a provider's variant; `designOf` gives null for one that is gone. */
export function artworkMap(
  product: ProductRecord,
  areas: readonly PrintArea[],
  designOf: (id: string) => DesignSize | null,
): ArtworkMatch[] {
  return artworkPositionsFor(product).map(({ position, label }) => {
    const area = areas.find((entry) => entry.position === position);
    const placed = product.artwork.find((entry) => entry.position === position);
    const design = placed ? designOf(placed.designId) : null;
    const page = design && design.pageCount > 1 ? `, page ${placed?.page ?? 1}` : '';
    return {
      position,
      label,
      ...verdict(label, placed !== undefined, design, area),
      design: placed ? (design?.name ?? 'missing design') + page : '—',
      area: area ? `${area.width} × ${area.height} px` : '—',
    };
  });
}

function verdict(
  label: string,
  isPrinted: boolean,
  design: DesignSize | null,
  area: PrintArea | undefined,
): Pick<ArtworkMatch, 'isFine' | 'note'> {
  if (!isPrinted) return { isFine: true, note: area ? 'Nothing printed here' : '' };
  if (!area) return { isFine: false, note: `No ${label.toLowerCase()} print area on this product` };
  if (!design) return { isFine: true, note: '' };
  const wanted = area.width / area.height;
  const isSame = Math.abs(design.width / design.height - wanted) / wanted <= SAME_SHAPE;
  return isSame
    ? { isFine: true, note: 'Same shape' }
    : { isFine: false, note: 'Different shape: the design needs resizing for this print area' };
}
