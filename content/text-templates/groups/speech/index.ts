/*
 * Gathers the looks of both modules into the one group this folder exports by default. A new look
 * has to be imported and added to the list to belong to it.
 */
import type { GroupOfLooks } from '../../group.ts';
import { bubble, cloud, oval, shout, thought, whisper } from './bubbles.ts';
import { caption, chat, exchange, fromBelow, message, reaction } from './chats.ts';

const group: GroupOfLooks = {
  id: 'speech',
  name: 'Speech Bubbles',
  description:
    'Said, thought, shouted and texted: round and comic bubbles, thought clouds, bursts and chat messages.',
  looks: [
    bubble,
    thought,
    shout,
    chat,
    cloud,
    exchange,
    reaction,
    oval,
    message,
    caption,
    whisper,
    fromBelow,
  ],
};

export default group;
