import { spawn } from 'node:child_process';
import type { Handlers, UpdateChannels } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { lookAtStart, looksAtStart } from './look-at-start.ts';
import { feedAddress } from './update-feed.ts';
import { onReplaced } from './on-replaced.ts';
import { Updater, type UpdatePlace } from './updater.ts';

/** The window opens first. */
const LOOK_AFTER_MS = 3000;

/** The setup waits until this program has ended, whose files it replaces. */
function runSetup(file: string, thenStart: boolean): void {
  const setup = spawn(file, ['/S', ...(thenStart ? ['/start'] : [])], { detached: true, stdio: 'ignore' });
  setup.on('error', (failure) => console.warn('update: the setup did not start:', failure));
  setup.unref();
}

function startAgain(): void {
  const [, main = ''] = process.argv;
  process.once('exit', () =>
    spawn(process.execPath, [main], { detached: true, stdio: 'ignore' })
      .on('error', () => {})
      .unref(),
  );
}

/** Only an installed copy has something to update. */
function thisCopy({ desktop }: HostContext): UpdatePlace {
  const { platform } = process;
  const system = platform === 'win32' || platform === 'darwin' ? platform : 'linux';
  const mayLook = desktop.packaged && !process.env.PELLU_NO_UPDATE;
  return { feed: mayLook ? feedAddress() : null, system, runSetup, startAgain };
}

/** The channels of updates; the first look comes by itself, unless the person has switched that off. */
export function updateHandlers(host: HostContext, place = thisCopy(host)): Handlers<UpdateChannels> {
  const { userData } = host.desktop.folders;
  const updater = new Updater(host, place);
  if (host.desktop.packaged)
    onReplaced((version) => {
      updater.wasReplaced(version).catch((failure) => console.warn('update:', failure));
    });
  if (place.feed && looksAtStart(userData))
    setTimeout(() => void updater.check('once, at start'), LOOK_AFTER_MS).unref();
  else if (place.feed) console.log('update: not looking at start (Auto check for updates is off)');
  return {
    'update:state': () => updater.state,
    'update:check': () => updater.check('asked from the sidebar'),
    'update:start': () => updater.start(),
    'update:install': () => updater.install(),
    'update:auto-get': () => (place.feed ? looksAtStart(userData) : null),
    'update:auto-set': (on) => (place.feed ? lookAtStart(userData, on === true) : null),
  };
}
