import type { Type } from '@angular/core';
import { Choosing } from './groups/choosing.ts';
import { GuideLines } from './groups/guides.ts';
import { ElementEffects } from './groups/effects.ts';
import { BorderLooks } from './groups/border-looks.ts';
import { Corners } from './groups/corners.ts';
import { Lines } from './groups/lines.ts';
import { LineArtDrawing } from './groups/line-art.ts';
import { TableWords } from './groups/table-words.ts';
import { PatternFills } from './groups/pattern-fills.ts';
import { Patterns } from './groups/patterns.ts';
import { ShapeLooks } from './groups/shape-looks.ts';
import { GroupColours } from './groups/group-colours.ts';
import { Words } from './groups/words.ts';
import { TextStyles } from './groups/text-style.ts';
import { TextSizes } from './groups/text-size.ts';
import { Lists } from './groups/lists.ts';
import { TextLooks } from './groups/text-looks.ts';
import { TextBoxes } from './groups/text-boxes.ts';
import { Following } from './groups/following.ts';
import { PictureAdjustments } from './groups/adjustments.ts';
import { PhotoFilters } from './groups/photo-filters.ts';
import { PictureStyles } from './groups/picture-styles.ts';
import { Recolouring } from './groups/recolouring.ts';
import { Masks } from './groups/masks.ts';
import { Pairs } from './groups/pairs.ts';
import { OpenGroups } from './groups/isolation.ts';
import { FrameDrops } from './groups/frame-drops.ts';
import { Frames } from './groups/masks-frames.ts';
import { Collages } from './groups/collages.ts';
import { PageBackgrounds } from './groups/background.ts';
import { Drawings } from './groups/drawings.ts';
import { ElementMotion } from './groups/motion.ts';
import type { PagePart } from './page-part.ts';

/** The services that take part in the page's own work, in the order in which they hear of it. */
export const PAGE_PARTS: readonly Type<PagePart>[] = [
  Choosing,
  GuideLines,
  ElementEffects,
  BorderLooks,
  Corners,
  Lines,
  LineArtDrawing,
  TableWords,
  PatternFills,
  Patterns,
  ShapeLooks,
  GroupColours,
  Words,
  TextStyles,
  TextSizes,
  Lists,
  TextLooks,
  TextBoxes,
  Following,
  PictureAdjustments,
  PhotoFilters,
  PictureStyles,
  Recolouring,
  Masks,
  Pairs,
  OpenGroups,
  FrameDrops,
  Frames,
  Collages,
  PageBackgrounds,
  Drawings,
  ElementMotion,
];
