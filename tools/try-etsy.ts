// Tries the way to Etsy once, from connecting a shop to a draft with a photo, a file and a question, for the shop's owner:
//   PELLU_ETSY_API=https://… npx node tools/try-etsy.ts
// PELLU_ETSY_OWNER_KEY opens a relay that only its owner may use, ETSY_SMOKE_TAXONOMY_ID names the draft's category.
// Nothing is published: buyers don't see the draft, it costs nothing, and its address is told for deleting it.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { createDraft } from '@vantelle/selling/listing/draft';
import { toCreateDraftListing } from '@vantelle/selling/listing/requests';
import sharp from 'sharp';
import { connectShop } from '../app/host/etsy/connect-shop.ts';
import { createRelayService, type RelayService } from '../app/host/etsy/relay/relay-service.ts';
import type { TaxonomyNode } from '../app/host/etsy/service.ts';
import { etsyServiceConfig } from '../app/host/etsy/service-config.ts';
import { secretInMemory } from '../app/host/sealed-file.ts';
import { systemShell } from '../packages/desktop/src/system/shell.ts';

const QUESTION = {
  question_text: 'Which name shall stand there?',
  question_type: 'text_input',
  required: false,
} as const;

/** The relay does nothing twice for the same id, so each run has its own. */
const newId = (what: string): string => `try-${what}-${Date.now()}`;

const firstLeaf = ([node]: readonly TaxonomyNode[]): number =>
  node!.children.length ? firstLeaf(node!.children) : node!.id;

/** Tells of one step, and what came of it. */
async function step<Answer>(
  what: string,
  work: () => Promise<Answer>,
  words: (answer: Answer) => string,
): Promise<Answer> {
  process.stdout.write(`${what} … `);
  const answer = await work();
  console.log(words(answer));
  return answer;
}

async function makeDraft(service: RelayService): Promise<number> {
  const tree = await step(
    'Reading the categories',
    () => service.getTaxonomy(''),
    ({ length }) => `${length} groups`,
  );
  const taxonomyId = Number(process.env.ETSY_SMOKE_TAXONOMY_ID) || firstLeaf(tree);
  const words = { title: 'Vantelle live test - delete me', description: 'A test. Delete it.', price: 5 };
  const listing = toCreateDraftListing({ ...createDraft(), ...words, taxonomyId });
  const draft = { operationId: newId('draft'), designId: newId('design'), listing };
  const told = await step(
    'Making a draft',
    () => service.createDraft('', draft),
    ({ url }) => url,
  );
  return told.listingId;
}

async function fillDraft(service: RelayService, listingId: number, folder: string): Promise<void> {
  const file = path.join(folder, 'try.png');
  await sharp({ create: { width: 2000, height: 2000, channels: 3, background: '#0b7765' } }).toFile(file);
  const upload = { listingId, path: file, name: 'try.png', rank: 1 };
  const photo = { ...upload, operationId: newId('photo'), altText: 'A green square' };
  await step(
    'Sending a photo',
    () => service.uploadImage('', photo),
    () => 'done',
  );
  await step(
    'Sending a file for buyers',
    () => service.uploadFile('', { ...upload, operationId: newId('file') }),
    ({ bytes }) => `${bytes} bytes`,
  );
  const { version } = await service.getPersonalization('', listingId);
  const write = { listingId, questions: [QUESTION], expectedVersion: version };
  await service.updatePersonalization('', write);
  await step(
    'Asking buyers a question',
    () => service.getPersonalization('', listingId),
    ({ questions }) => {
      if (questions[0]?.question_text !== QUESTION.question_text)
        throw new Error('Etsy has another question.');
      return 'Etsy has it';
    },
  );
}

async function tryEtsy(service: RelayService): Promise<void> {
  console.log('Allow Vantelle in the browser that opens now.');
  await step(
    'Connecting the shop',
    () => connectShop({ service, openPage: systemShell.openAddress }),
    ({ shopName }) => shopName,
  );
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'try-etsy-'));
  try {
    await fillDraft(service, await makeDraft(service), folder);
  } finally {
    // The credential goes with this run: nobody could take the shop off the relay afterwards.
    await step(
      'Disconnecting the shop',
      () => service.disconnect(''),
      ({ note }) => note ?? 'done',
    );
    fs.rmSync(folder, { recursive: true, force: true });
  }
}

const { baseUrl, ownerKey } = etsyServiceConfig();
if (baseUrl) {
  const credential = secretInMemory();
  await tryEtsy(createRelayService({ baseUrl, ownerKey, credential, version: 'try' })).catch(
    (failure: Error) => {
      console.error(`failed\n${failure.message}`);
      process.exitCode = 1;
    },
  );
} else {
  console.error('Set PELLU_ETSY_API, and PELLU_ETSY_OWNER_KEY for a relay that only its owner may use.');
  process.exitCode = 2;
}
