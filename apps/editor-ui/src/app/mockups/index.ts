export { DESIGN_CHOOSER } from './choosers.ts';
export { MockupsPage } from './mockups-page.component.ts';
export { fit, loadPicture } from './pictures.ts';
