import { createHash } from 'node:crypto';
import { numeric, record, text } from '@vantelle/design-format';
import { askService } from '../ask-service.ts';
import { offline, ShopError } from './shop-error.ts';
import { isShopFile } from './web-shop.ts';

export const MOST_PACKAGE_BYTES = 300 * 1024 * 1024;
const PATIENCE = { answer: 30_000, piece: 30_000, whole: 30 * 60_000 };

const failed = (): ShopError =>
  new ShopError('download_failed', 'The design could not be downloaded. Try importing it again.');
const notWhole = (): ShopError =>
  new ShopError('download_failed', 'The design did not arrive whole. Try importing it again.');

/** Fetches the package that the shop has named, and hands it on only when it is the very one. The customer's token stays here. */
export async function downloadPackage(named: unknown): Promise<Buffer> {
  const { url, size, sha256 } = record(named);
  const expected = numeric(size) || null;
  const answer = await askService(text(url), {
    patience: PATIENCE,
    isAllowed: isShopFile,
    redirects: 3,
    failures: { offline, elsewhere: failed, tooLarge: notWhole },
  });
  if (answer.status < 200 || answer.status > 299) {
    answer.drop();
    throw failed();
  }
  const bytes = await answer.body(Math.min(expected ?? MOST_PACKAGE_BYTES, MOST_PACKAGE_BYTES));
  const isWhole = expected === null || bytes.length === expected;
  const isSame = !text(sha256) || createHash('sha256').update(bytes).digest('hex') === sha256;
  if (isWhole && isSame) return bytes;
  throw notWhole();
}
