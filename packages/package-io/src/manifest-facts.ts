import { positive, text } from '@vantelle/design-format';
import type { DesignPackage, PackageManifest } from './package-record.ts';

/** The manifest with the facts that it repeats as the document has them: a design's own name and size count. */
export function manifestOf({
  manifest,
  document,
}: Pick<DesignPackage, 'manifest' | 'document'>): PackageManifest {
  return {
    ...manifest,
    name: text(document.name) || manifest.name,
    width: positive(document.width) ?? manifest.width,
    height: positive(document.height) ?? manifest.height,
    unit: text(document.unit) || manifest.unit,
    dpi: positive(document.dpi) ?? manifest.dpi,
    pageCount: document.pages.length,
  };
}
