// Pictures that were made of designs, wherever they are shown since.
export { ChangedDesigns } from './changed-designs.component.ts';
export { MadePictures } from './made-pictures.ts';
