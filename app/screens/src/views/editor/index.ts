// The editor stands on the canvas engine. What the window shows at first reaches it through `LazyEditor` or `import()`.
export { Workspace } from './workspace.component.ts';
export { workOnSite } from './on-site.ts';
