// A share service on this computer, for trying links without one: it serves the page behind them from the last build, and
// says how to start the application with it. Its links work as long as it runs.
import fs from 'node:fs';
import path from 'node:path';
import { openSharePeer } from '../app/testing/share-peer.ts';

const ROOT = path.join(import.meta.dirname, '..');
const PORT = 24_100;

const folder = path.join(ROOT, '.cache/share-peer');
fs.rmSync(folder, { recursive: true, force: true });
const { base } = await openSharePeer({ folder, build: path.join(ROOT, 'app/dist'), port: PORT });
console.log(`The share service runs. Start the application with it:\nPELLU_SHARE_API=${base} npm start`);
