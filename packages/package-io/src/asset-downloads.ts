import { inferExtension, sha256Hex } from './content-names.ts';
import { PACKAGE_LIMITS, PelluFormatError, TOO_LARGE } from './package-record.ts';
import { pool } from './pool.ts';

export interface FetchedAsset {
  bytes: Uint8Array;
  contentType?: string | null;
}

/**
 * Downloads one `http:` or `https:` address; fails with an error that says why in a few words. It tells `take` of every
 * piece that arrives, and lets through what that throws.
 */
export type FetchAsset = (address: string, take: (bytes: number) => void) => Promise<FetchedAsset>;

export interface ImportFailure {
  /** The address or reference. */
  url: string;
  error: string;
}

interface NamedFile {
  bytes: Uint8Array;
  hash: string;
  extension: string;
}

/** The files of a package in the making: downloaded, named by their content, and kept once each. */
export class AssetDownloads {
  readonly assets = new Map<string, Uint8Array>();
  readonly failures: ImportFailure[] = [];
  /** Downloads whose bytes were there already. */
  deduped = 0;
  /** What all files together hold in memory, those that are still arriving included. */
  private bytes = 0;
  private isTooMuch = false;
  private readonly entryOfHash = new Map<string, string>();
  private readonly fetchAsset: FetchAsset;
  private readonly concurrency: number;

  constructor(fetchAsset: FetchAsset, concurrency: number) {
    this.fetchAsset = fetchAsset;
    this.concurrency = concurrency;
  }

  /** Downloads the address of every key; gives the package entries of those that came, by key. */
  async fetchAll(
    addresses: ReadonlyMap<string, string>,
    folder: 'images' | 'fonts',
    onFetched: (address: string) => void = () => {},
  ): Promise<Map<string, string>> {
    const outcomes = await pool([...addresses], this.concurrency, async ([, address]) => {
      const file = await this.download(address);
      onFetched(address);
      return file;
    });
    this.take(0);
    const entries = new Map<string, string>();
    for (const outcome of outcomes) {
      const [key, address] = outcome.item;
      if ('error' in outcome) this.failures.push({ url: address, error: reasonOf(outcome.error) });
      else entries.set(key, this.keep(outcome.value, folder));
    }
    return entries;
  }

  private async download(address: string): Promise<NamedFile> {
    let taken = 0;
    try {
      return await this.fetchFile(address, (bytes) => {
        taken += bytes;
        this.take(bytes);
      });
    } catch (error) {
      this.bytes -= taken;
      throw error;
    }
  }

  private async fetchFile(address: string, take: (bytes: number) => void): Promise<NamedFile> {
    const target = address.startsWith('//') ? `https:${address}` : address;
    // A design from a stranger must not carry the person's own files away with it.
    if (!/^https?:\/\//i.test(target)) throw new Error('not a file on the web');
    this.take(0);
    const { bytes, contentType } = await this.fetchAsset(target, take);
    if (bytes.length > PACKAGE_LIMITS.entryBytes) throw new Error('too large');
    return { bytes, hash: await sha256Hex(bytes), extension: inferExtension(address, contentType) };
  }

  /** Fails once the files are more than a package may hold: then nothing more is downloaded. */
  private take(bytes: number): void {
    this.bytes += bytes;
    this.isTooMuch ||= this.bytes > PACKAGE_LIMITS.totalBytes;
    if (this.isTooMuch) throw new PelluFormatError(TOO_LARGE);
  }

  private keep({ bytes, hash, extension }: NamedFile, folder: string): string {
    const known = this.entryOfHash.get(hash);
    if (known) {
      this.deduped++;
      return known;
    }
    const entry = `assets/${folder}/${hash}.${extension}`;
    this.entryOfHash.set(hash, entry);
    this.assets.set(entry, bytes);
    return entry;
  }
}

const reasonOf = (error: unknown): string => (error instanceof Error && error.message) || 'unknown error';
