// The editor stands on the canvas engine. What the window shows at first reaches it through `LazyEditor` or `import()`.
export { DesignSaving } from './design-saving.ts';
export { DesignTabs } from './design-tabs.ts';
export { boardRoom, fittedZoom } from './fitted-zoom.ts';
export { MissingPictures } from './missing-pictures.ts';
export { SaveAs } from './save-as.ts';
export { Workspace } from './workspace.component.ts';
