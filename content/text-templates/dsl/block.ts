import type { Size } from '@vantelle/design-format/print/print';
import type { TemplateElement } from '@vantelle/design-format/templates/text-template';

/** A text or shape of a layout. Texts know how many lines they were laid out in. */
export interface LaidOutElement extends TemplateElement {
  weight?: number;
  lines?: number;
}

/**
 * Texts and shapes that are laid out as one. Its size is that of the visible ink: a text's own box, a shadow or a turned
 * corner may reach beyond it.
 */
export interface Block extends Size {
  elements: LaidOutElement[];
  /** The base line of a text's last line, from the top. */
  base?: number;
}

/** A block and where its top left corner goes. */
export type Placed = [block: Block, x: number, y: number];

/** A block's elements, moved. */
export const moved = ({ elements }: Block, x: number, y: number): LaidOutElement[] =>
  elements.map((element) => ({ ...element, x: element.x + x, y: element.y + y }));

/** A block whose shapes come to the page as one group; a template has one such drawing. */
export const drawing = (block: Block): Block => ({
  ...block,
  elements: block.elements.map((each) =>
    each.kind === 'text' ? each : { ...each, inDrawing: true as const },
  ),
});

/** Room that shows nothing. */
export const gap = (width: number, height = 0): Block => ({ width, height, elements: [] });
