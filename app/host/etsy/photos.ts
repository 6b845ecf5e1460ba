import fs from 'node:fs/promises';
import path from 'node:path';
import { list, record } from '@vantelle/design-format';
import { askedIn, type ListingDraft } from '@vantelle/selling/listing/draft';
import {
  KINDS,
  mockupFileName,
  mockupIdOf,
  mockupsFor,
  photoFits,
  suitsListing,
  type CardKind,
  type MockupTemplate,
} from '@vantelle/selling/listing/photo-kinds';
import { alikeRows, inOrder } from '@vantelle/selling/listing/photo-order';
import { CARD_WORDS, mockupIsTrue, type PhotoFacts } from '@vantelle/selling/listing/photo-words';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { showAsNow } from '../mockups/draw-again.ts';
import type { DesignFacts } from './design-facts.ts';
import { drawPhotos, PREVIEW_SIDE, type WantedPhoto } from './drawn-photos.ts';
import { ranked, rowsFor } from './photo-rows.ts';
import { renewOwnFiles } from './photos-of-designs.ts';
import type { EtsyServices } from './services.ts';
import {
  includedFiles,
  notePhotos,
  photosMark,
  stagedFiles,
  stagedImages,
  staleness,
  type MadeFile,
} from './staged.ts';

/** The files that the seller has chosen, before they are made. */
const chosenKinds = ({ packageOptions }: ListingDraft, { print, pages }: DesignFacts): string[] =>
  Object.entries(packageOptions).flatMap(([option, isChosen]) => {
    if (!isChosen || option === 'zipPngs' || (option === 'printPdf' && !print)) return [];
    if (option === 'cutFile') return 'cutZip';
    return option === 'png' && pages > 1 && packageOptions.zipPngs ? 'pngZip' : option;
  });

/** The kinds of the files that buyers get, also by a link. */
function promisedFiles(draft: ListingDraft, facts: DesignFacts, made: readonly MadeFile[]): string[] {
  if (draft.productType === 'physical') return [];
  if (!made.length) return chosenKinds(draft, facts);
  const included = new Set(includedFiles(draft, made));
  const hasLinks = [...included].some(({ kind }) => kind === 'links');
  return made.filter((file) => included.has(file) || (hasLinks && file.link)).map(({ kind }) => kind);
}

/** What photos may say of a listing. */
function photoFacts({ folder }: EtsyServices, draft: ListingDraft, facts: DesignFacts): PhotoFacts {
  const made = stagedFiles(folder, draft.designId)?.files ?? [];
  const labels = askedIn(draft, list(facts.doc.variables)).map((variable) => record(variable).label);
  return {
    productType: draft.productType,
    print: facts.print,
    pixels: facts.pixels,
    pages: facts.pages,
    files: promisedFiles(draft, facts, made),
    questions: labels.flatMap((label) => (typeof label === 'string' && label.trim() ? label.trim() : [])),
  };
}

/** The templates that suit a listing and are true of it. */
const templatesFor = (draft: ListingDraft, known: PhotoFacts): MockupTemplate[] =>
  mockupsFor(draft.productType).filter(({ id }) => mockupIsTrue(id, known));

interface Made {
  cards: readonly CardKind[];
  templates: readonly string[];
}

/** Draws photos and puts them in the place of the earlier ones, which stay until all are drawn. */
async function draw(
  { host, folder }: EtsyServices,
  id: string,
  { doc }: DesignFacts,
  known: PhotoFacts,
  { cards, templates }: Made,
): Promise<void> {
  const wanted: (WantedPhoto & { file: string })[] = [
    ...cards.map(({ kind, file }) => ({ card: kind, file: path.join(folder.place(id, 'images'), file) })),
    ...templates.map((template) => {
      return { template, file: path.join(folder.place(id, 'mockups'), mockupFileName(template)) };
    }),
  ];
  await showAsNow(host, doc, { design: id, film: true });
  const drawn = await drawPhotos(host.desktop, doc, known, wanted);
  for (const [index, { file }] of wanted.entries()) {
    await fs.mkdir(path.dirname(file), { recursive: true });
    writeFileWhole(file, drawn[index]!);
  }
}

/** Takes photos away that show the design, or promise something, as it was before. */
async function removeOthers({ folder }: EtsyServices, id: string, { cards, templates }: Made): Promise<void> {
  const kept = new Set([...cards.map(({ file }) => file), ...templates.map(mockupFileName)]);
  for (const { kind, name, path: file } of stagedImages(folder, id))
    if (kind !== 'own' && !kept.has(name)) await fs.rm(file, { force: true });
}

/** Notes what the photos were made from, as the draft was when they were begun. */
function noteMade({ folder }: EtsyServices, draft: ListingDraft, facts: DesignFacts): void {
  const made = stagedFiles(folder, draft.designId)?.files ?? [];
  notePhotos(folder, draft.designId, photosMark(draft, facts, made));
}

/** The templates of which the listing has photos, or had them while they were true. */
const templatesOf = ({ folder }: EtsyServices, draft: ListingDraft): Set<string> =>
  new Set(
    [...stagedImages(folder, draft.designId), ...draft.images].flatMap(({ name }) => mockupIdOf(name) ?? []),
  );

/** Draws the cards of these kinds, and every template's photo; the draft stays as it is. */
async function redraw(
  services: EtsyServices,
  draft: ListingDraft,
  facts: DesignFacts,
  wants: (kind: string) => boolean,
): Promise<void> {
  const { designId: id } = draft;
  const known = photoFacts(services, draft, facts);
  const had = templatesOf(services, draft);
  const cards = KINDS.filter(({ kind }) => wants(kind) && photoFits(draft, kind) && CARD_WORDS[kind](known));
  const templates = templatesFor(draft, known).flatMap((template) =>
    had.has(template.id) ? template.id : [],
  );
  await draw(services, id, facts, known, { cards, templates });
  await removeOthers(services, id, { cards, templates });
  noteMade(services, draft, facts);
}

/**
 * Makes the photos with cards of these kinds, or of all. With `keepsChoices`, the seller's order stays, and so does what is
 * left out. It has to run in the design's turn.
 */
export async function preparePhotos(
  services: EtsyServices,
  id: string,
  facts: DesignFacts,
  kinds: readonly unknown[] | null,
  keepsChoices: boolean,
): Promise<ListingDraft> {
  const draft = services.folder.loadDraft(id, facts);
  await redraw(services, draft, facts, (kind) => !kinds || kinds.includes(kind));
  return services.folder.changeDraft(id, facts, (now) => {
    const rows = rowsFor(stagedImages(services.folder, id), now.images);
    const drawn = new Set(rows.map(({ name }) => name));
    // One that is of no use for the kind of listing that they were drawn for keeps its place for another.
    const waiting = now.images.filter(
      (row) => !drawn.has(row.name) && !(row.include && suitsListing(draft, row)),
    );
    return { images: keepsChoices ? alikeRows([...rows, ...waiting], now.images) : rows };
  });
}

/**
 * Makes photos and films anew that show an older design, or promise other files than buyers get. The seller's order and
 * choices stay. Whoever sends or saves photos asks here first, in the design's turn.
 */
export async function refreshPhotos(services: EtsyServices, id: string, facts: DesignFacts): Promise<void> {
  await refreshDrawn(services, id, facts);
  await renewOwnFiles(services, id, facts);
}

async function refreshDrawn(services: EtsyServices, id: string, facts: DesignFacts): Promise<void> {
  const draft = services.folder.loadDraft(id, facts);
  if (!staleness(services.folder, draft, facts).images) return;
  const shown = new Set([...draft.images, ...stagedImages(services.folder, id)].map(({ kind }) => kind));
  await redraw(services, draft, facts, (kind) => shown.has(kind));
}

/** Makes photos of templates, which become the listing's first ones; null when it is offered none of them. It has to run in the design's turn. */
export async function makeMockups(
  services: EtsyServices,
  id: string,
  facts: DesignFacts,
  wanted: readonly unknown[],
): Promise<ListingDraft | null> {
  const draft = services.folder.loadDraft(id, facts);
  const known = photoFacts(services, draft, facts);
  const offered = new Set<unknown>(templatesFor(draft, known).map((template) => template.id));
  const templates = [...new Set(wanted)].filter((template) => offered.has(template)) as string[];
  if (!templates.length) return null;
  const isFirst = !stagedImages(services.folder, id).some(({ kind }) => kind !== 'own');
  await draw(services, id, facts, known, { cards: [], templates });
  if (isFirst) noteMade(services, draft, facts);
  const names = templates.map(mockupFileName);
  return services.folder.changeDraft(id, facts, (now) => {
    const altTexts = new Map(now.images.map((row) => [row.name, row.altText]));
    const first = names.map((name) => {
      return { kind: 'mockup', name, include: true, rank: 0, altText: altTexts.get(name) ?? '' };
    });
    return { images: ranked(first, inOrder(now.images.filter(({ name }) => !names.includes(name)))) };
  });
}

/** The templates that a listing is offered, each with the design in it. */
export async function offeredMockups(services: EtsyServices, id: string, facts: DesignFacts) {
  const draft = services.folder.loadDraft(id, facts);
  const known = photoFacts(services, draft, facts);
  const offered = templatesFor(draft, known);
  const wanted = offered.map((template) => ({ template: template.id }));
  const drawn = await drawPhotos(services.host.desktop, facts.doc, known, wanted, { size: PREVIEW_SIDE });
  const staged = new Set(stagedImages(services.folder, id).map(({ name }) => name));
  return offered.map(({ id: template, name, group }, index) => {
    const url = `data:image/jpeg;base64,${Buffer.from(drawn[index]!).toString('base64')}`;
    return { id: template, name, group, made: staged.has(mockupFileName(template)), url };
  });
}
