// What other features use of the mockups.
export { DESIGN_CHOOSER } from './choosers.ts';
export type { ChosenDesign } from './design-chooser.dialog.ts';
export { MockupDrawer } from './mockup-drawer.ts';
export { MockupPicture } from './mockup-picture.component.ts';
export { MockupStudio, type MockupSource, type ShownSource } from './mockup-studio.ts';
export { MockupsPage } from './mockups-page.component.ts';
export { bytesOf, fit, loadPicture } from './pictures.ts';
export { storeSource, type StoredSource } from './store-source.ts';
export { Subjects } from './subjects.ts';
