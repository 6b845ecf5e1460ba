/*
 * Answers the channels of the chat by joining the saved history with one `HostChat` and its
 * driver. A message goes from its checks to the driver together with the kept conversation id, and
 * the id that comes back is saved for the next run. Channels wrapped in `tried` answer a failure
 * as a sentence; the others let it through as an error.
 */
import path from 'node:path';
import type { ChatAnswer, ChatChannels, ChatLine, Handlers } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { idOf, textOf } from '../../base/read-arguments.ts';
import { saveAttachments } from './attachments.ts';
import { HostChat, type CallInDesign } from './host-chat.ts';
import { chatsOf } from './history.ts';

const MOST_CHARACTERS = 8000;

/** What a piece of work answers, or why it failed, as a sentence. */
async function tried<Given>(work: () => Promise<Given> | Given): Promise<ChatAnswer<Given>> {
  try {
    // Awaited inside the `try`, so that a rejected promise is caught like a direct throw. Work
    // that returns nothing spreads to nothing and answers just `{ ok: true }`.
    return { ok: true, ...(await work()) };
  } catch (failure) {
    return { ok: false, message: failure instanceof Error ? failure.message : String(failure) };
  }
}

/** The channels of the chat beside the open document. */
export function chatHandlers(host: HostContext, call: CallInDesign): Handlers<ChatChannels> {
  const history = chatsOf(host);
  const chat = new HostChat(host, history, call);
  const { driver } = chat;

  const send = async (text: string, pictures: unknown, design: string): Promise<void> => {
    const words = text.trim();
    // Comes before the check for an empty message, since pictures without words are a message too.
    const files = saveAttachments(pictures, path.join(chat.folders.work, 'attached'));
    if (!words && files.length === 0) throw new Error('Write a message first.');
    if (words.length > MOST_CHARACTERS)
      throw new Error('That message is too long. Send it in parts of at most 8,000 characters.');
    const { threadId: saved } = history.read(design);
    const threadId = await driver.send({ design, words, files, saved });
    // Written only after the driver has accepted the message, and only for a new id. The lines and
    // pictures of the chat stay as they are.
    if (threadId !== saved) history.write(design, { threadId });
  };

  return {
    'chat:available': () => chat.available(),
    'chat:status': () => tried(() => driver.status()),
    'chat:sign-in': () => tried(async () => ({ account: await driver.signIn(chat.openSignIn) })),
    'chat:cancel-sign-in': () => driver.cancelSignIn(),
    'chat:sign-out': () => tried(() => driver.signOut()),
    'chat:send': (text, pictures, id) => tried(() => send(textOf(text), pictures, idOf(id))),
    'chat:stop': () => driver.stop(),
    'chat:new': (id) =>
      tried(() => {
        const design = idOf(id);
        // Needs the saved id, so it has to run before the history is removed.
        driver.startAnew(design, history.read(design).threadId);
        history.remove(design);
      }),
    'chat:history': (id) => {
      const { lines, pictures } = history.read(idOf(id));
      // The set of usable pictures starts empty in each run. Without this, pictures made in an
      // earlier run could not be placed on the page.
      pictures.forEach(chat.pictures.add);
      return { lines };
    },
    'chat:save-history': (id, lines) => history.write(idOf(id), { lines: lines as ChatLine[] }),
    'chat:picture': (id, file) => tried(() => chat.placePicture(idOf(id), textOf(file))),
    'chat:install': () => tried(() => chat.install()),
  };
}
