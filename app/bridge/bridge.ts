// The script that gives the editor's page its bridge, `window.pellu`.
import { expose } from '@vantelle/desktop/bridge';
import { makeBridge } from '@vantelle/host-bridge';
import { askAhead } from './ask-ahead.ts';

expose('pellu', (link) => makeBridge(askAhead(link)));
