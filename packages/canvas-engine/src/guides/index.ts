export { getControlIconBase, setControlIconBase } from './control-icons.ts';
export { layGuides, type PageGuides } from './page-guides.ts';
export { paintOverPage } from './page-painters.ts';
export { SELECTION_BORDER } from './selection-look.ts';
export * from './snapped-axes.ts';
