// The script that gives the editor's page its bridge, `window.pellu`.
import { expose } from '@vantelle/desktop/bridge';
import { makeBridge } from '@vantelle/host-bridge';

expose('pellu', makeBridge);
