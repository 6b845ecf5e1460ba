/** A plain text of a usual size. */
export interface BasicText {
  key: string;
  label: string;
  text: string;
  /** As the library names the font. */
  font: string;
  /** The font size as a share of the page's shorter side. */
  size: number;
  /** What can be read on paper, however small the page is, in points. */
  least: number;
  /** A box as wide as a share of the page, in which lines wrap. */
  paragraph?: { width: number; lineHeight: number };
}

export const BASIC_TEXTS: readonly BasicText[] = [
  { key: 'heading', label: 'Add a heading', text: 'Your heading', font: 'Inter Bold', size: 0.09, least: 14 },
  {
    key: 'subheading',
    label: 'Add a subheading',
    text: 'Your subheading',
    font: 'Inter Bold',
    size: 0.045,
    least: 11,
  },
  {
    key: 'body',
    label: 'Add body text',
    font: 'Inter',
    size: 0.026,
    least: 9,
    text: 'Write what people should know here.',
    paragraph: { width: 0.6, lineHeight: 1.4 },
  },
];

/** A font with the spacing in which it looks best. */
export interface TypographyStyle {
  key: string;
  name: string;
  font: string;
  /** Thousandths of the font size. */
  charSpacing: number;
  lineHeight?: number;
  /** In capitals. */
  upper?: true;
}

export const TYPOGRAPHY_STYLES: readonly TypographyStyle[] = [
  { key: 'classic', name: 'Classic', font: 'DM Serif Display', charSpacing: 0, lineHeight: 1.05 },
  { key: 'poster', name: 'Poster', font: 'Anton', charSpacing: 10, lineHeight: 1, upper: true },
  { key: 'modern', name: 'Modern', font: 'Poppins Medium', charSpacing: -10, lineHeight: 1.1 },
  { key: 'elegant', name: 'Elegant', font: 'Cormorant Italic', charSpacing: 10, lineHeight: 1.1 },
  { key: 'script', name: 'Script', font: 'Great Vibes', charSpacing: 0, lineHeight: 1.2 },
  {
    key: 'engraved',
    name: 'Engraved',
    font: 'Cinzel Medium',
    charSpacing: 120,
    lineHeight: 1.2,
    upper: true,
  },
  { key: 'friendly', name: 'Friendly', font: 'Nunito Bold', charSpacing: 0, lineHeight: 1.2 },
  { key: 'editorial', name: 'Editorial', font: 'Playfair Display Black', charSpacing: -15, lineHeight: 1 },
  { key: 'condensed', name: 'Condensed', font: 'Bebas Neue', charSpacing: 40, lineHeight: 1, upper: true },
  { key: 'handwritten', name: 'Handwritten', font: 'Caveat Bold', charSpacing: 0, lineHeight: 1.1 },
  { key: 'retro', name: 'Retro', font: 'Shrikhand', charSpacing: 0, lineHeight: 1.1 },
  { key: 'typewriter', name: 'Typewriter', font: 'Special Elite', charSpacing: 0, lineHeight: 1.3 },
];
