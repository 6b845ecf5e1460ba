import path from 'node:path';

/** The application's folder: the built host with its pages and assets beside it. */
export const APP_FOLDER = import.meta.dirname;
export const EDITOR_HTML = path.join(APP_FOLDER, 'editor', 'index.html');
export const RENDERER_HTML = path.join(APP_FOLDER, 'renderer', 'index.html');
export const APP_ICON = path.join(APP_FOLDER, 'icon.png');
const isBuilt = import.meta.filename.endsWith('.js');
/** Root of `pellu://app/`. Tools run from the sources, where the assets lie with the content. */
export const APP_ASSETS = path.resolve(APP_FOLDER, isBuilt ? 'assets' : '../../content/assets');
/** Gives the editor's page its bridge. */
export const BRIDGE_SCRIPT = path.join(APP_FOLDER, 'bridge.js');
/** Runs the trained networks, in a process of its own. */
export const MODEL_WORKER = path.join(APP_FOLDER, 'model-worker.js');
/** Writes drawings as plain paths, in a process of its own. */
export const DRAWING_WORKER = path.join(APP_FOLDER, 'drawing-worker.js');
/** The program inside the extension for Claude Desktop. */
export const CLAUDE_PROGRAM = path.join(APP_FOLDER, 'claude-proxy.js');
/** Reads long recipes, in a process of its own. */
export const RECIPE_WORKER = path.join(APP_FOLDER, 'recipe-worker.js');
/** Makes private addresses load in every page. */
export const PAGE_SCRIPT = path.join(APP_FOLDER, 'page.js');
