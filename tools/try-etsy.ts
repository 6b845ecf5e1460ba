// Tries the way to Etsy once, from connecting a shop to a draft with a photo, a file and a question, for the shop's owner:
//   PELLU_ETSY_API=https://… npx node tools/try-etsy.ts
// PELLU_ETSY_OWNER_KEY opens a relay that only its owner may use, ETSY_SMOKE_TAXONOMY_ID names the draft's category.
// Nothing is published: buyers don't see the draft, it costs nothing, and its address is told for deleting it.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { PDFDocument } from '@cantoo/pdf-lib';
import { createDraft } from '@vantelle/selling/listing/draft';
import { toCreateDraftListing } from '@vantelle/selling/listing/requests';
import { connectShop } from '../app/host/etsy/connect-shop.ts';
import { planPersonalization } from '../app/host/etsy/personalization/plan.ts';
import { createRelayService, type RelayService } from '../app/host/etsy/relay/relay-service.ts';
import type { TaxonomyNode } from '../app/host/etsy/service.ts';
import { etsyServiceConfig } from '../app/host/etsy/service-config.ts';
import { secretInMemory } from '../app/host/sealed-file.ts';
import { systemShell } from '../packages/desktop/src/system/shell.ts';
import { encodePNG } from './style-refs/png.ts';

const TITLE = 'Vantelle live test - delete me';
const QUESTION = { id: 'name', label: 'Which name shall stand there?', type: 'text' } as const;

/** The relay does nothing twice for the same id, so each run has its own. */
const newId = (what: string): string => `try-${what}-${Date.now()}`;

/**
 * Follows the first child at each level until a category has none: from a group 1 with children 5
 * and 6, where 5 has the child 9, it answers 9. An empty list throws, as there is no node to
 * follow.
 */
const firstLeaf = ([node]: readonly TaxonomyNode[]): number =>
  node!.children.length ? firstLeaf(node!.children) : node!.id;

/**
 * Shared by all steps, so that their numbers run on through the whole trial.
 */
let steps = 0;
const ok = (what: string): void => console.log(`   ok  ${what}`);

/**
 * Tells of a failure and notes the exit code, then throws it on, so that the steps that build on
 * this one don't run. Callers may therefore swallow the error without hiding it. `work` has to
 * return a promise: an error thrown before that would pass by the `catch`.
 */
async function step<Answer>(what: string, work: () => Promise<Answer>): Promise<Answer> {
  console.log(`\n${++steps}. ${what}`);
  return work().catch((failure: Error) => {
    console.error(`   FAIL ${failure.message}`);
    process.exitCode = 1;
    throw failure;
  });
}

/**
 * Waits until `connectShop` has an answer; the page for allowing it opens in the system's browser.
 */
async function connect(service: RelayService): Promise<void> {
  console.log('Allow Vantelle in the browser that opens now.');
  const { shopName } = await connectShop({ service, openPage: systemShell.openAddress });
  ok(`${shopName} is connected`);
}

/** Answers the category for the draft. */
async function readShop(service: RelayService): Promise<number> {
  const { connected, mode } = await service.status({ fresh: true });
  if (!connected) throw new Error('The relay knows no connected shop.');
  ok(`the connection (relay: ${mode})`);
  const { shopName, url } = await service.getShop('');
  ok(`${shopName}, ${url}`);
  const tree = await service.getTaxonomy('');
  ok(`${tree.length} groups of categories`);
  // An unset variable or one that isn't a number gives NaN, and 0 counts as unset too; each falls
  // back to the first category without children.
  return Number(process.env.ETSY_SMOKE_TAXONOMY_ID) || firstLeaf(tree);
}

async function makeDraft(
  service: RelayService,
  taxonomyId: number,
): Promise<{ listingId: number; url: string }> {
  const words = { title: TITLE, description: 'A test. Delete it.', price: 5 };
  // The order matters: the words and the category overwrite what an empty draft brings along.
  const listing = toCreateDraftListing({ ...createDraft(), ...words, taxonomyId });
  const draft = { operationId: newId('draft'), designId: newId('design'), listing };
  const made = await service.createDraft('', draft);
  ok(`draft ${made.listingId}`);
  return made;
}

/** A picture of one colour. */
const solidPng = (width: number, height: number, colour: readonly number[]): Buffer =>
  encodePNG(
    width,
    height,
    new Uint8Array(width * height * 3).map((_, at) => colour[at % 3]!),
  );

/**
 * Both files are written to a folder of their own first, because the service is given paths and
 * not bytes.
 */
async function upload(service: RelayService, listingId: number): Promise<void> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'try-etsy-'));
  try {
    const [photo, pdf] = ['try.png', 'try.pdf'].map((name) => ({ name, path: path.join(folder, name) }));
    fs.writeFileSync(photo!.path, solidPng(2000, 2000, [11, 119, 101]));
    // Shared by both calls, which add their own name, path and operation id. The rank of 1 goes
    // along with the PDF as well.
    const sent = { listingId, rank: 1 };
    await service.uploadImage('', {
      ...sent,
      ...photo!,
      operationId: newId('photo'),
      altText: 'A green square',
    });
    ok('a photo');
    const document = await PDFDocument.create();
    // One empty page of 200 by 200 points is enough for a PDF that can be sent.
    document.addPage([200, 200]);
    fs.writeFileSync(pdf!.path, await document.save());
    const { bytes } = await service.uploadFile('', { ...sent, ...pdf!, operationId: newId('file') });
    ok(`a PDF of ${bytes} bytes`);
  } finally {
    // Also reached when sending fails, so no run leaves its files behind.
    fs.rmSync(folder, { recursive: true, force: true });
  }
}

async function askBuyers(service: RelayService, listingId: number): Promise<void> {
  // Has to come before the update: the plan is made against the questions already listed, and the
  // version read here goes back as `expectedVersion`.
  const { questions: listed, version } = await service.getPersonalization('', listingId);
  const { questions } = planPersonalization([QUESTION], listed);
  await service.updatePersonalization('', { listingId, questions, expectedVersion: version });
  // Reads the listing again rather than taking the update's word. Only the first question is
  // compared, by its text.
  const [found] = (await service.getPersonalization('', listingId)).questions;
  if (found?.question_text !== QUESTION.label) throw new Error('Etsy has another question.');
  ok('Etsy has the question');
}

async function disconnect(service: RelayService): Promise<void> {
  const { note } = await service.disconnect('');
  ok(note ?? 'the relay has forgotten the shop');
}

/**
 * Connecting stands outside the `try`: if it fails, there is no shop to disconnect and no draft to
 * name. Everything after it ends in the `finally`, whichever step fails.
 */
async function tryEtsy(service: RelayService): Promise<void> {
  await step('Connect the shop', () => connect(service));
  let url = '';
  try {
    const taxonomyId = await step('Read the connection, the shop and the categories', () =>
      readShop(service),
    );
    const draft = await step('Make a draft', () => makeDraft(service, taxonomyId));
    // Kept at once, before anything is sent to the draft, so that the address is still told when a
    // later step fails.
    url = draft.url;
    await step('Send a photo and a PDF', () => upload(service, draft.listingId));
    await step('Ask buyers a question', () => askBuyers(service, draft.listingId));
  } finally {
    // The credential goes with this run: nobody could take the shop off the relay afterwards.
    await step('Disconnect the shop', () => disconnect(service)).catch(() => {});
    // Reached even when disconnecting fails, since that error is caught above after its step has
    // set the exit code. The address is empty when no draft was made.
    if (url) console.log(`\nDelete the draft on Etsy: ${url}`);
  }
}

const { baseUrl, ownerKey } = etsyServiceConfig();
if (baseUrl) {
  // Lives only as long as the process, so connecting and disconnecting have to happen in the same
  // run.
  const credential = secretInMemory();
  // What went wrong is told by its step.
  await tryEtsy(createRelayService({ baseUrl, ownerKey, credential, version: 'try' })).catch(() => {});
} else {
  console.error('Set PELLU_ETSY_API (and PELLU_ETSY_OWNER_KEY while the service is in owner mode).');
  // Tells a missing setting apart from a failed step, which ends with 1.
  process.exitCode = 2;
}
