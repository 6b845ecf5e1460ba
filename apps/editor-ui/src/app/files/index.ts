export { PickImageDialog } from './pick-image.dialog.ts';
export { PickImage, type PickedPicture } from './pick-image.ts';
