import fs from 'node:fs';
import { PICTURE_PIXELS } from '@vantelle/design-format/limits';
import type { PurchaseItem } from '@vantelle/host-bridge';
import { askService } from '../ask-service.ts';
import { GivenPictures } from '../files/given-pictures.ts';
import { refuseHuge } from '../files/huge-picture.ts';
import { MONTH_MS, removeOlderThan } from '../files/made-files.ts';
import { isShopFile } from './web-shop.ts';

const MOST_BYTES = 8 * 1024 * 1024;
const TIME = 15_000;
const TYPES = ['image/png', 'image/jpeg', 'image/webp', 'image/gif'];

/** The pictures of purchases. They stay on this computer with the list, which therefore shows them without a network. */
export class PurchasePictures {
  readonly #folder: string;
  readonly #pictures: GivenPictures;

  constructor(folder: string) {
    this.#folder = folder;
    this.#pictures = new GivenPictures('purchases', folder, fetchPicture);
  }

  /** The purchases as a window gets them. */
  withOwnAddresses(items: readonly PurchaseItem[]): PurchaseItem[] {
    return items.map((item) => ({
      ...item,
      thumbnailUrl: item.thumbnailUrl && this.#pictures.give(item.thumbnailUrl),
    }));
  }

  /** Has them here before anybody scrolls to them, the old ones afresh: the shop gives new pictures new addresses. */
  fetch(items: readonly PurchaseItem[]): void {
    removeOlderThan(this.#folder, MONTH_MS);
    for (const { thumbnailUrl } of this.withOwnAddresses(items))
      if (thumbnailUrl) void this.find(new URL(thumbnailUrl));
  }

  /** The file behind one of these addresses; null for any other, and when the shop doesn't give it. */
  find = (address: URL): Promise<string | null> | null => this.#pictures.find(address);

  forget(): void {
    fs.rmSync(this.#folder, { recursive: true, force: true });
  }
}

/** A purchase whose picture doesn't come shows without one. */
async function fetchPicture(address: string): Promise<Uint8Array> {
  const fail = (): Error => new Error('The picture of a purchase did not come.');
  const answer = await askService(address, {
    patience: { answer: TIME, piece: TIME, whole: TIME },
    isAllowed: isShopFile,
    redirects: 3,
    failures: { offline: fail, elsewhere: fail, tooLarge: fail },
  });
  const isPicture = answer.status === 200 && TYPES.includes(answer.type.split(';')[0]!.trim());
  if (!isPicture) {
    answer.drop();
    throw fail();
  }
  const bytes = await answer.body(MOST_BYTES);
  // The window would stand still whenever it shows the list.
  await refuseHuge(bytes, 'The picture of a purchase', PICTURE_PIXELS.drawnWhole);
  return bytes;
}
