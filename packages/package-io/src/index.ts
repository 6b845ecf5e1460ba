export type { FetchAsset, FetchedAsset, ImportFailure } from './asset-downloads.ts';
export { inferExtension, nameAssetsByContent, sha256Hex } from './content-names.ts';
export * from './export-package.ts';
export * from './import-design.ts';
export { findMissingAssets } from './missing-assets.ts';
export {
  assetWithoutNotes,
  documentWithoutNotes,
  forgetShownDesigns,
  packageWithoutNotes,
} from './package-notes.ts';
export * from './package-record.ts';
export { readPackage } from './read-package.ts';
export { storedZip } from './stored-zip.ts';
export { writePackage } from './write-package.ts';
export { zipFiles } from './zip-files.ts';
