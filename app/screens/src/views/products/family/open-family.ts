/*
 * Shows one stored family out of the shared SoldList and sends changes of it to the host. It keeps
 * no copy of its own: the family and its roles are computed from the list, so a change shows once
 * the list has been read again. Changes pass through one private method that queues them by family
 * id, reads the list, sends, sets the message, and reads again after a success. The constructor
 * starts the first read, and a change needs the family to have been found before it.
 */
import { computed, inject, signal } from '@angular/core';
import type { FamilyMember } from '@vantelle/selling/products/index';
import { ipcMessage, refused, type WindowFamily } from '@vantelle/host-bridge';
import { SaveQueue } from '../../../services/open-work/save-queue.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { SoldList } from '../home/sold-list.ts';

/** A family as it is stored, and the changes to it. */
export class OpenFamily {
  readonly #products = inject(PLATFORM_BRIDGE).products ?? {};
  readonly #queue = inject(SaveQueue);
  readonly #sold = inject(SoldList);
  readonly id: string;
  /** Null for one that is gone, or not read yet. */
  readonly family = computed(
    () => this.#sold.list()?.families.find((family) => family.id === this.id) ?? null,
  );
  /**
   * Joins each member with its product's card; product is undefined where none was made or the
   * list doesn't have it.
   */
  readonly roles = computed(() =>
    (this.family()?.members ?? []).map((member) => ({
      ...member,
      product: this.#sold.list()?.products.find(({ id }) => id === member.productId),
    })),
  );
  readonly isRead = signal(false);
  /** What the last change has led to. */
  readonly message = signal('');
  readonly isRefused = signal(false);

  constructor(id: string) {
    this.id = id;
    // SoldList.read keeps a failure to itself instead of rejecting, so isRead turns true after a
    // failed read as well. It says that the reading is over, not that the family was found.
    void this.#sold.read().then(() => this.isRead.set(true));
  }

  /** Stores the family with some of it changed, and tells whether it was. */
  save(edit: (family: WindowFamily) => Partial<WindowFamily>, said: string): Promise<boolean> {
    // The edit gets the family as just read and is laid over the whole of it, so fields it doesn't
    // name are sent unchanged.
    return this.#change((family) => this.#products.saveFamily?.({ ...family, ...edit(family) }), said);
  }

  addRole(role: string, designId: string): Promise<boolean> {
    const member = { role: role.trim(), designId, designName: null, cover: null };
    return this.save(({ members }) => ({ members: [...members, member] }), `Added ${member.role}.`);
  }

  removeRole(role: string): Promise<boolean> {
    const others = ({ members }: WindowFamily) => members.filter((member) => member.role !== role);
    return this.save((family) => ({ members: others(family) }), `Removed ${role}.`);
  }

  makeProduct(role: string): Promise<boolean> {
    const make = () => this.#products.createFamilyProduct?.(this.id, role, 'tshirt');
    return this.#change(make, `The product for ${role} is made.`);
  }

  /** Gives a role another design, also where its product prints the earlier one. */
  async setDesign({ role, designId: earlier, productId }: FamilyMember, designId: string): Promise<void> {
    // Serves members and artwork alike. With earlier 'a' and designId 'b', { position: 'front',
    // designId: 'a' } gets 'b', while a placement with 'own' passes through untouched.
    const swap = <Placed extends { designId: string }>(placed: Placed): Placed =>
      placed.designId === earlier ? { ...placed, designId } : placed;
    const change = async () => {
      const product = productId ? await this.#products.get?.(productId) : undefined;
      // A refusal is handed on as the answer, so #change shows its message and nothing is saved.
      if (!product || refused(product)) return product;
      return this.#products.save?.({ ...product, artwork: product.artwork.map(swap) });
    };
    const isSaved = await this.save(
      ({ members }) => ({ members: members.map((member) => (member.role === role ? swap(member) : member)) }),
      `${role} has another design.`,
    );
    // Looked up after the save, because a successful one has read the list again and this card
    // then shows what the product prints now.
    const printed = this.roles().find((member) => member.role === role)?.product?.designs;
    if (!isSaved || !printed) return;
    if (printed.some((placed) => placed.designId === earlier))
      await this.#change(change, `${role} has another design, and so has its product.`);
    else if (!printed.some((placed) => placed.designId === designId))
      this.message.set(`${role} has another design. Its product keeps the artwork that was chosen for it.`);
  }

  /** Tells whether the family is gone. Its products stay. */
  remove(): Promise<boolean> {
    return this.#change(() => this.#products.removeFamily?.(this.id), '');
  }

  #change(send: (family: WindowFamily) => Promise<unknown> | undefined, said: string): Promise<boolean> {
    return this.#queue.run(this.id, async () => {
      // Taken before the read, which can turn family() null. The host then still gets a whole
      // family to answer for.
      const known = this.family()!;
      // Another computer may have changed it since. One that is gone is refused by the host.
      await this.#sold.read();
      // A call that rejects is given the shape of a refusal, so the lines below treat both alike.
      const answer = await send(this.family() ?? known)?.catch((failure) => ({
        error: { code: 'UNKNOWN', message: ipcMessage(failure) },
      }));
      this.message.set(refused(answer) ? answer.error.message : said);
      this.isRefused.set(refused(answer));
      if (!refused(answer)) await this.#sold.read();
      return !refused(answer);
    });
  }
}
