/** The kinds by which fonts are found, and the families of each. A family's weights and styles go with it. */
export const FONT_CATEGORIES = [
  {
    key: 'sans',
    name: 'Sans serif',
    families: [
      ...[
        'Archivo Black',
        'Barlow Condensed',
        'Comfortaa',
        'DM Sans',
        'Inter',
        'Josefin Sans',
        'Jost',
        'Lato',
      ],
      ...['League Spartan', 'Montserrat', 'Nunito', 'Open Sans', 'Oswald', 'Poppins', 'Quicksand', 'Raleway'],
      ...['Teko', 'Tenor Sans', 'Work Sans'],
    ],
  },
  {
    key: 'serif',
    name: 'Serif',
    families: [
      ...[
        'Abril Fatface',
        'Bodoni Moda',
        'Cinzel',
        'Cormorant',
        'DM Serif Display',
        'Fraunces',
        'IM Fell English',
      ],
      ...[
        'Italiana',
        'Libre Baskerville',
        'Lora',
        'Merriweather',
        'Playfair Display',
        'Prata',
        'Roboto Slab',
      ],
    ],
  },
  {
    key: 'script',
    name: 'Script',
    families: [
      ...['Alex Brush', 'Allura', 'Dancing Script', 'Great Vibes', 'Kaushan Script', 'Lobster', 'Pacifico'],
      ...['Parisienne', 'Pinyon Script', 'Sacramento', 'Satisfy'],
    ],
  },
  {
    key: 'handwritten',
    name: 'Handwritten',
    families: [
      ...['Amatic SC', 'Caveat', 'Indie Flower', 'Patrick Hand', 'Permanent Marker', 'Shadows Into Light'],
    ],
  },
  {
    key: 'display',
    name: 'Display',
    families: [
      ...[
        'Alfa Slab One',
        'Anton',
        'Audiowide',
        'Baloo 2',
        'Bangers',
        'Bebas Neue',
        'Bevan',
        'Bowlby One',
        'Bungee',
      ],
      ...['Caprasimo', 'Chango', 'Cinzel Decorative', 'Creepster', 'Fredoka', 'Lilita One', 'Luckiest Guy'],
      ...[
        'Monoton',
        'Passion One',
        'Pirata One',
        'Press Start 2P',
        'Rammetto One',
        'Righteous',
        'Rubik Mono One',
      ],
      ...['Russo One', 'Rye', 'Shrikhand', 'Staatliches', 'Titan One'],
    ],
  },
  { key: 'mono', name: 'Typewriter', families: ['Courier Prime', 'Space Mono', 'Special Elite'] },
] as const;

export type FontCategory = (typeof FONT_CATEGORIES)[number]['key'];

/** What the names of other fonts tell about their kind; the first that fits counts. */
export const GUESSES: readonly [pattern: RegExp, category: FontCategory][] = [
  [/mono\b|code\b|console|courier|typewriter/i, 'mono'],
  [/hand\b|handwrit|marker|crayon|pencil|chalk/i, 'handwritten'],
  [/script|brush|calligra|cursive|signature/i, 'script'],
  [/\bsans\b|grotes[kq]|gothic|helvetica|arial|futura/i, 'sans'],
  [/serif|slab|roman|antiqua|garamond|baskerville|bodoni|didot|caslon/i, 'serif'],
  [/display|poster|stencil|shade|inline|pixel/i, 'display'],
];

/** Fonts that suit many designs, as the library names them. */
export const RECOMMENDED_FONTS: readonly string[] = [
  'DM Serif Display',
  'Playfair Display',
  'Abril Fatface',
  'Montserrat',
  'Poppins Medium',
  'Bebas Neue',
  'Great Vibes',
  'Lora',
  'Cinzel Medium',
  'Josefin Sans Light',
  'Pacifico',
  'Caveat Bold',
];
