import { oneOf } from '@vantelle/design-format';
import { PRODUCT_TYPES } from '@vantelle/selling/listing/draft';
import type { EtsyAiChannels, Handlers } from '@vantelle/host-bridge';
import { textOf } from '../../base/read-arguments.ts';
import { copyPicture } from './ai-fill/copy-picture.ts';
import { promptFacts } from './ai-fill/prompt-facts.ts';
import { buildPrompt } from './ai-fill/prompt.ts';
import { readAnswer } from './ai-fill/read-answer.ts';
import { safeId } from './design-facts.ts';
import { answering, withDesign, type EtsyServices } from './services.ts';

/** Lets an AI of the seller's choice write a listing. Nothing of its reply is kept here: the seller takes what they like. */
export const aiHandlers = (services: EtsyServices): Handlers<EtsyAiChannels> => ({
  'etsy:ai:prompt': (id, words, extras) =>
    answering(services, () => ({ prompt: buildPrompt(promptFacts(services, safeId(id), words, extras)) })),
  'etsy:ai:read': (reply, kind) =>
    answering(services, () => readAnswer(textOf(reply), oneOf(kind, PRODUCT_TYPES, 'instant_download'))),
  'etsy:ai:picture': (sentId) =>
    withDesign(services, sentId, (_id, facts) => copyPicture(services.host.desktop, facts)),
});
