import {
  collectAssetRefs,
  collectFontIds,
  isRemote,
  PELLU_FORMAT_VERSION,
  remoteAssetUrls,
  repairCorruptStyleFills,
  repairEmptyAssetRefs,
  rewriteAssetRefs,
  type AssetAction,
  type DesignDocument,
  type StyleFillEntry,
} from '@vantelle/design-format';
import { AssetDownloads, type FetchAsset, type ImportFailure } from './asset-downloads.ts';
import {
  GENERATOR,
  type DesignPackage,
  type FontRight,
  type LicenseNote,
  type PackageManifest,
  type PackageOrigin,
} from './package-record.ts';

export interface ImportOptions {
  document: DesignDocument;
  fetchAsset: FetchAsset;
  /** Managed font id to the address of its file. */
  fontUrls?: Record<string, string>;
  /** Downloads at once; 6 when absent. */
  concurrency?: number;
  /** The new package's design id. */
  id?: string;
  origin?: PackageOrigin;
  license?: LicenseNote;
  onProgress?: (finished: number, total: number, address: string) => void;
}

export interface ImportReport {
  /** Distinct remote addresses that the document named. */
  urls: number;
  /** Files in the package. */
  fetched: number;
  /** Downloads whose bytes were there already. */
  deduped: number;
  /** The size of every file taken in. */
  bytes: number;
  /** Document properties that now name a file of the package. */
  refsRewritten: number;
  fontsPackaged: number;
  /** Managed font ids left without a file. */
  fontsMissing: string[];
  failures: ImportFailure[];
  repaired: AssetAction[];
  styleFills: StyleFillEntry[];
  /** Whether the design needs nothing from outside any more. */
  selfContained: boolean;
}

/** Turns a document whose files lie on the web into a package that holds them; the one given stays as it is. */
export async function importDesign(
  options: ImportOptions,
): Promise<{ pkg: DesignPackage; report: ImportReport }> {
  const document = structuredClone(options.document);
  const repaired = repairEmptyAssetRefs(document);
  const styleFills = repairCorruptStyleFills(document);
  const downloads = new AssetDownloads(options.fetchAsset, options.concurrency ?? 6);
  const { urls, refsRewritten } = await fetchPictures(document, downloads, options);
  const { fontsMissing, fontRedistribution } = await fetchFonts(document, downloads, options);
  const { assets, failures, deduped } = downloads;
  failures.push(...looseReferences(document, downloads));
  const pkg: DesignPackage = {
    manifest: manifestFor(document, options),
    document,
    license: { ...(options.license ?? { resale: 'unspecified' }), fontRedistribution },
    assets,
    thumbnails: new Map(),
  };
  const report: ImportReport = {
    urls,
    fetched: assets.size,
    deduped,
    bytes: [...assets.values()].reduce((sum, { length }) => sum + length, 0),
    refsRewritten,
    fontsPackaged: Object.keys(document.fonts ?? {}).length,
    fontsMissing,
    failures,
    repaired,
    styleFills,
    selfContained: failures.length === 0 && remoteAssetUrls(document).length === 0,
  };
  return { pkg, report };
}

async function fetchPictures(
  document: DesignDocument,
  downloads: AssetDownloads,
  { onProgress }: ImportOptions,
): Promise<Pick<ImportReport, 'urls' | 'refsRewritten'>> {
  const addresses = remoteAssetUrls(document);
  let finished = 0;
  const entries = await downloads.fetchAll(
    new Map(addresses.map((address) => [address, address])),
    'images',
    (address) => onProgress?.(++finished, addresses.length, address),
  );
  return { urls: addresses.length, refsRewritten: rewriteAssetRefs(document, entries) };
}

/** The hosts of the font service whose fonts may all be passed on. */
const FREE_FONT_HOSTS = ['fonts.gstatic.com', 'fonts.googleapis.com'];

async function fetchFonts(
  document: DesignDocument,
  downloads: AssetDownloads,
  { fontUrls = {} }: ImportOptions,
): Promise<Pick<ImportReport, 'fontsMissing'> & Pick<LicenseNote, 'fontRedistribution'>> {
  const ids = collectFontIds(document);
  const addresses = new Map(
    ids.flatMap((id) => (Object.hasOwn(fontUrls, id) && fontUrls[id] ? [[id, fontUrls[id]]] : [])),
  );
  const entries = await downloads.fetchAll(addresses, 'fonts');
  document.fonts = Object.fromEntries(entries);
  const rightOf = (id: string): FontRight => {
    const host = URL.parse(addresses.get(id)!)?.hostname ?? '';
    return FREE_FONT_HOSTS.includes(host) ? 'allowed' : 'unknown';
  };
  const withoutAddress = ids.filter((id) => !addresses.has(id));
  const failed = [...addresses.keys()].filter((id) => !entries.has(id));
  return {
    fontsMissing: [...withoutAddress, ...failed],
    fontRedistribution: Object.fromEntries([...entries.keys()].map((id) => [id, rightOf(id)])),
  };
}

/** References that lead nowhere: neither into the package nor to the web. */
function looseReferences(document: DesignDocument, { assets, failures }: AssetDownloads): ImportFailure[] {
  const known = new Set(failures.map(({ url }) => url));
  const loose = collectAssetRefs(document)
    .map(({ value }) => value)
    .filter((value) => !isRemote(value) && !assets.has(value) && !known.has(value));
  return [...new Set(loose)].map((url) => ({ url, error: 'relative reference; nothing to fetch' }));
}

function manifestFor(document: DesignDocument, { id, origin }: ImportOptions): PackageManifest {
  const now = new Date();
  const { name, width, height, unit, dpi, pages } = document;
  return {
    format: 'pellu',
    formatVersion: PELLU_FORMAT_VERSION,
    id: id ?? `pellu_${now.getTime().toString(36)}`,
    name,
    width,
    height,
    unit,
    dpi,
    pageCount: pages.length,
    createdAt: now.toISOString(),
    modifiedAt: now.toISOString(),
    generator: `${GENERATOR} importer (format v${PELLU_FORMAT_VERSION})`,
    ...(origin && { origin }),
  };
}
