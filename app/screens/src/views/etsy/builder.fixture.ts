import { TestBed } from '@angular/core/testing';
import { validatePackage } from '@vantelle/selling/listing/buyer-files';
import { createDraft, type ListingDraft, type ListingPhoto } from '@vantelle/selling/listing/draft';
import { LISTING } from '@vantelle/selling/listing/limits';
import type { AiFields, OpenedListing, PlatformBridge, StagedFile, StagedPhoto } from '@vantelle/host-bridge';
import { expect } from 'vitest';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { OpenDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { EtsyBuilder } from './builder.component.ts';
import type { WantedListing } from './wanted-listing.ts';

type Etsy = {
  -readonly [Name in keyof NonNullable<PlatformBridge['etsy']>]: NonNullable<PlatformBridge['etsy']>[Name];
};

export const refusal = (message: string) => ({ error: { code: 'FAILED', message } });

const FILES: StagedFile[] = [
  { kind: 'homePdf', name: 'Card_5x7.pdf', bytes: 400_000 },
  { kind: 'png', name: 'Card_5x7.png', bytes: 900_000 },
  { kind: 'instructions', name: 'Printing_Instructions.pdf', bytes: 30_000 },
];

const rowOf = ({ kind, name }: StagedPhoto, index: number): ListingPhoto => {
  return { kind, name, include: true, rank: index + 1, altText: '' };
};

/** A host that keeps one listing in memory, as it was stored last. Tests may replace its operations. */
export class ListingHost {
  stored: ListingDraft;
  /** The jobs that were asked for, in their order. */
  readonly asked: string[] = [];
  readonly files = [...FILES];
  photos: StagedPhoto[] = ['main', 'size'].map((kind) => {
    return { kind, name: `${kind}.jpg`, label: kind, bytes: 1, thumb: null };
  });
  /** What an AI has replied. */
  readonly aiFields: AiFields = {
    title: 'Written by AI',
    description: '',
    tags: ['ladybug party'],
    materials: [],
    category: '',
    options: [],
    facts: { product: 'Card', theme: 'Ladybug', occasion: '', recipient: '', format: '', keywords: ['red'] },
    attributes: [],
    altTexts: [],
  };
  readonly etsy: Etsy;

  constructor(draft: Partial<ListingDraft> = {}, opened: Partial<OpenedListing> = {}) {
    this.stored = { ...createDraft({ designId: 'card' }), ...draft };
    this.etsy = {
      open: async () => ({ ...this.#opened(), ...opened }),
      saveDraft: async (_id, sent) => {
        this.stored = sent;
        return { saved: true, validation: { issues: [], canCreateDraft: true, canPublish: true } };
      },
      prepareFiles: async (_id, options) => {
        this.asked.push(options ? 'files as new' : 'files');
        const draftFiles = this.files.map(({ kind, name, bytes }) => ({ kind, name, bytes, include: true }));
        return { files: this.files, report: validatePackage(this.files), notes: [], draftFiles };
      },
      prepareImages: async (_id, kinds) => {
        this.asked.push(`photos: ${kinds?.length}`);
        return { images: this.photos, draftImages: this.photos.map(rowOf) };
      },
      planPersonalization: async (_id, variables) => {
        const questions = variables.map(({ label }) => {
          const question_type = 'text_input' as const;
          return { question_text: label, question_type, required: true, instructions: 'As it is written' };
        });
        const none = { kept: [], added: [], updated: [], removed: [], prices: [], issues: [] };
        const facts = { needsMultipleFlag: false, needsConfirmation: false, version: null, currency: null };
        return { questions, ...none, ...facts, ok: true };
      },
      aiRead: async () => ({ ok: true, fields: this.aiFields, notes: [] }),
      savePackage: async () => {
        this.asked.push('folder');
        return { dir: '/folder', files: 3, images: 1, videos: 0, staged: this.photos };
      },
    };
  }

  #opened(): OpenedListing {
    return {
      draft: this.stored,
      isStored: true,
      link: null,
      facts: {
        name: 'Card',
        print: { width: 5, height: 7, unit: 'in' },
        pixels: { width: 1500, height: 2100 },
        pages: 1,
        refusal: null,
      },
      files: null,
      images: [],
      stale: { images: false, files: false },
      enums: { whoMade: LISTING.whoMade, whenMade: LISTING.whenMade },
    };
  }

  /** The builder over this host, with whether it was closed. */
  async show(wanted: Partial<WantedListing> = {}, more: Partial<PlatformBridge> = {}) {
    const dialog = { closed: false };
    const given = { designId: 'card', ...wanted };
    const open = new OpenDialog(given, () => (dialog.closed = true));
    TestBed.configureTestingModule({
      providers: [
        { provide: PLATFORM_BRIDGE, useValue: { etsy: this.etsy, ...more } },
        { provide: OpenDialog, useValue: open },
      ],
    });
    const fixture = TestBed.createComponent(EtsyBuilder);
    fixture.autoDetectChanges();
    const root = fixture.nativeElement as HTMLElement;
    await expect.poll(() => root.querySelector('[data-step]')).not.toBeNull();
    const find = <Found extends HTMLElement = HTMLElement>(selector: string): Found => {
      const found = root.querySelector<Found>(selector);
      if (!found) throw new Error(`There is no ${selector}.`);
      return found;
    };
    return { root, find, dialog, fixture };
  }
}
