/*
 * Gathers the looks exported by the neighbouring modules into one group and exports it as the
 * default. The type import is there for checking only and leaves nothing at run time.
 */
import type { GroupOfLooks } from '../../group.ts';
import { about } from './about.ts';
import { author } from './author.ts';
import { card } from './card.ts';
import { centred } from './centred.ts';
import { divided } from './divided.ts';
import { emailSignature, markedSignature } from './email-signature.ts';
import { facts } from './facts.ts';
import { initialBlock } from './initial-block.ts';
import { links } from './links.ts';
import { markedName } from './marked-name.ts';
import { monogram } from './monogram.ts';
import { profile } from './profile.ts';
import { signOff } from './sign-off.ts';
import { signature } from './signature.ts';

/**
 * Both spreads flatten into a single list of fifteen entries in the written order. A new look
 * joins the group only once it's imported and named here.
 */
const group: GroupOfLooks = {
  id: 'bios',
  name: 'Bios',
  description: 'Names, roles, signatures and a few words about people.',
  looks: [
    ...[about, card, markedName, signature, links, monogram, markedSignature, emailSignature],
    ...[centred, facts, profile, signOff, divided, initialBlock, author],
  ],
};

export default group;
