import { inject, Injectable, signal } from '@angular/core';
import type { SupplierRecord } from '@vantelle/selling/listing/supplier-record';
import type { SupplierDetails, SupplierOptions } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Listing } from '../listing.ts';
import { outcomeOf } from '../outcome.ts';

/** A partner's variants as the seller types or pastes them. */
export interface PartnerTable extends Required<Omit<SupplierDetails, 'source' | 'currency'>> {
  text: string;
}

const NO_TABLE: PartnerTable = { text: '', partner: '', url: '', title: '', description: '' };
const NAMES = { printify: 'Printify', merchize: 'Merchize', other: 'your print partner' };

export const partnerName = ({ partner, source }: SupplierRecord): string => partner || NAMES[source];

/** Whoever prints the item: the listing's options, prices and SKUs can be taken from there. */
@Injectable()
export class PrintPartner {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  readonly #listing = inject(Listing);

  readonly canCatalogue = this.#etsy?.supplierPrintifyCatalog !== undefined;
  readonly canTable = this.#etsy?.supplierTable !== undefined;
  /** The way in that is open. */
  readonly panel = signal<'printify' | 'table' | null>(null);
  readonly table = signal(NO_TABLE);
  readonly isBusy = signal(false);
  readonly trouble = signal('');
  /** What was left out or guessed the last time. */
  readonly notes = signal<readonly string[]>([]);

  open(panel: 'printify' | 'table' | null): void {
    this.trouble.set('');
    this.panel.set(panel);
  }

  edit(changes: Partial<PartnerTable>): void {
    this.table.update((table) => ({ ...table, ...changes }));
  }

  /** The variants aren't kept: they are pasted again. */
  editAgain(record: SupplierRecord): void {
    const { url, title, description } = record;
    const partner = record.partner || (record.source === 'other' ? '' : partnerName(record));
    this.table.set({ text: '', partner, url, title, description });
    this.open('table');
  }

  /** Reads a table of variants; true once its options are the listing's. */
  async add({ text, ...details }: PartnerTable): Promise<boolean> {
    if (this.isBusy()) return false;
    this.isBusy.set(true);
    this.trouble.set('');
    const { currency } = this.#listing.draft();
    const reading = this.#etsy?.supplierTable?.(text, { source: 'other', ...details, currency });
    const { answer, trouble } = await outcomeOf(reading);
    this.isBusy.set(false);
    this.trouble.set(trouble);
    if (answer) this.#take(answer);
    return answer !== null;
  }

  /** The partner's options replace the listing's; a price of the seller's own stays. */
  #take({ currency, options, optionRows, supplier, notes, ...more }: SupplierOptions): void {
    if (currency) this.#listing.nameCurrency(currency);
    const { price, unreadPrice = '' } = more;
    const before = this.#listing.draft();
    const hadOwn = before.options.length > 0 && !before.supplier;
    const hasPrice = before.price !== null || before.unreadPrice !== '';
    const own = hasPrice ? {} : { price, unreadPrice };
    this.#listing.patch({ options, optionRows, supplier, ...own });
    this.notes.set(notes);
    this.panel.set(null);
    this.table.set(NO_TABLE);
    const what = options.map(({ name }) => name).join(' and ') || 'the price';
    const instead = hadOwn ? ', in place of the options you had' : '';
    this.#listing.message.set(
      `Took ${what} from ${partnerName(supplier)}${instead}. Read them through below.`,
    );
  }

  /** The options stay: they are the seller's own from now on. */
  unlink(): void {
    this.#listing.patch({ supplier: null });
    this.notes.set([]);
  }

  async openLink(url: string): Promise<void> {
    await this.#listing.ask((etsy) => etsy.supplierOpenLink(url));
  }
}
