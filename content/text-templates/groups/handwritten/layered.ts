/*
 * Writes a script over wide capitals. Both texts are measured before they are placed, because the
 * script's position comes from its own width and the height of the capitals.
 */
import { type Block, scatter, text } from '../../dsl/index.ts';
import { look, type TemplateOptions } from '../../group.ts';
import { CORAL, GREEN, NAVY, ROSE } from './colours.ts';

interface Layered {
  below: string;
  /**
   * Above in the sense of on top: it is drawn over the capitals but sits low on them.
   */
  above: string;
  fonts: [script: string, capitals: string];
  ground?: string;
  ink?: string;
}

/** Script written across the feet of large pale capitals. */
function draw({ below, above, fonts, ground = '#d9dde2', ink = ROSE }: Layered): Block {
  const capitals = text(below, fonts[1], { fit: 780, color: ground });
  const script = text(above, fonts[0], { fit: 660, color: ink, maxSize: 300 });
  // 390 is half of the 780 that the capitals are fitted to, so subtracting half the script's width
  // centres it, also when the cap of 300 leaves it narrower than 660. A script 600 wide starts at
  // 90 and ends at 690; capitals 200 high give it a y of 124.
  return scatter(capitals, [[script, 390 - script.width / 2, capitals.height * 0.62]]);
}

/**
 * One object shared by the five looks below as their fourth entry, so a change to it reaches them
 * together.
 */
const ON_WORDS: TemplateOptions = { layered: true };

export const layered = look(draw, [
  [
    'Layered Love',
    ['love'],
    { below: 'LOVE', above: 'so much', fonts: ['kaushan-script', 'montserrat-900'], ground: '#f6d3d8' },
    ON_WORDS,
  ],
  [
    'Layered Coffee',
    ['coffee'],
    {
      below: 'COFFEE',
      above: 'and cake',
      fonts: ['pacifico', 'archivo-black'],
      ground: '#e6d8c8',
      ink: '#6d3f22',
    },
    ON_WORDS,
  ],
  [
    'Layered Summer',
    ['summer'],
    { below: 'SUN', above: 'summer days', fonts: ['satisfy', 'bowlby-one'], ground: '#ffe08a', ink: CORAL },
    ON_WORDS,
  ],
  [
    'Layered Home',
    ['home', 'welcome'],
    {
      below: 'HOME',
      above: 'welcome',
      fonts: ['dancing-script', 'league-spartan-800'],
      ground: '#d3e2cf',
      ink: GREEN,
    },
    ON_WORDS,
  ],
  [
    'Layered Studio',
    ['art', 'shop'],
    {
      below: 'STUDIO',
      above: 'paper & ink',
      fonts: ['caveat-700', 'poppins-800'],
      ground: '#d5def0',
      ink: NAVY,
    },
    ON_WORDS,
  ],
]);
