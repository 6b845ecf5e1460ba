/** A font that comes with the application: one row of `content/assets/fonts/manifest.json`. */
export interface IncludedFont {
  /** What templates call it, such as "oswald-700". */
  key: string;
  name: string;
  family: string;
  weight: number;
  style: 'normal' | 'italic';
  /** A plain TrueType file, beside the manifest. */
  file: string;
  /** The package and version that it was taken from. */
  source: string;
  licence: string;
  licenceFile: string;
  bytes: number;
  sha256: string;
  /** The same of the package's own file, where this one was made of it: libraries know the font by that. */
  original?: string;
}
