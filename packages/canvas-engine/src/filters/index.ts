import { classRegistry } from '../scene.ts';
import { ColourPop } from './colour-pop.ts';
import { CutOut } from './cut-out.ts';
import { ImageStroke } from './image-stroke.ts';
import { Painted } from './painted.ts';
import { Stylize } from './stylize.ts';

/** What pictures can wear beside the scene library's own filters. A new filter is a file and a row here. */
const FILTERS = [ColourPop, CutOut, ImageStroke, Painted, Stylize];

export const registerFilters = (): void => {
  for (const filter of FILTERS) classRegistry.setClass(filter);
};
export { ColourPop, CutOut, ImageStroke, Painted, Stylize };
