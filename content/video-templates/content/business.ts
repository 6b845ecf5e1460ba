/*
 * Holds the words, pictures and design choices of the business templates as plain data; nothing is
 * computed here. compose takes one row with a kind and a variant, and the look it chooses brings
 * the story, a list of scenes. tell then gives the hook to the opening and deals the lines out to
 * the scenes in order, while the keywords and pictures go to Build and the closing words travel
 * with each scene. Lines and story have to fit exactly: with one line too few or one left over,
 * tell throws and no video is made.
 */
import type { Category } from '../category.ts';

/**
 * Rows take the kinds in turn, so their order matters: with four kinds, the fifth row, 'Family
 * Firm', is an introduction again. A row inserted in the middle shifts the kind of those after it
 * and can pair their lines with another story. Told with the second story, 'We’re Hiring' gives
 * 'There are 9 of us' to stat, the good window to split and the part-time sentence to line, which
 * uses up all three. The stories with a list need four lines: one for split or collage, then three
 * for the list. In the third story quote is the opening, so it says the hook.
 */
export const business: Category = {
  id: 'business',
  name: 'Business',
  description: 'Who you are, what you make and whom you need.',
  kinds: ['Introduction', 'Hiring', 'Results', 'Product'],
  moods: ['clean', 'bold', 'luxe'],
  aspects: ['16:9', '9:16', '1:1'],
  stories: [
    ['hook', 'split', 'list', 'cta'],
    ['hook', 'stat', 'split', 'line', 'cta'],
    ['quote', 'steps', 'steps', 'steps', 'cta'],
    ['hook', 'collage', 'list', 'cta'],
  ],
  rows: [
    [
      'Meet the Studio',
      'We build small shops',
      [
        'Five people and a loud printer',
        'Signs you can read',
        'Counters you can lean on',
        'Lights that flatter',
      ],
      'Say hello',
      ['design studio', 'team at work', 'shop interior'],
      {
        pictures: ['no-shop', 'wi-tools', 'no-door'],
        end: 'hello@example.com',
      },
    ],
    [
      'We’re Hiring',
      'We need one more',
      ['There are 9 of us', 'You’d sit by the good window', 'Part-time is fine. So is full-time.'],
      'Write to us',
      ['team meeting', 'office window', 'laptop'],
      {
        pictures: ['no-chair', 'fb-plant', 'no-badge', 'no-seal'],
        end: 'jobs@example.com, a few lines will do',
      },
    ],
    [
      'How We Work',
      'No surprises. Ever.',
      ['We listen, and write it down', 'You get one price on one page', 'We finish, then we call again'],
      'Get a quote',
      ['handshake', 'notebook', 'workshop'],
      {
        pictures: ['wi-tools', 'sta-notebook', 'no-seal', 'mk-phone'],
        end: 'within two days, on one page',
      },
    ],
    [
      'Desk Lamp',
      'A lamp that stays put',
      ['Steel, brass and one good joint', 'Bends once', 'Holds for years', 'Mends with a coin'],
      'See the lamp',
      ['desk lamp', 'product detail', 'workshop'],
      {
        pictures: ['hm-lamp', 'wi-tools', 'hm-lamp', 'mk-laptop', 'hm-lamp'],
        end: 'in brass, black and bottle green',
      },
    ],
    [
      'Family Firm',
      'Roofs run in the family',
      ['On your roofs since 1962', 'Grandad still checks the gutters', 'We answer the phone ourselves'],
      'Call the office',
      ['roofer', 'family business', 'roof tiles'],
      {
        pictures: ['hm-house', 'wi-tools', 'no-badge', 'mk-phone'],
        end: '555 0133, ask for Ruth',
      },
    ],
    [
      'Apprentices',
      'Learn it with your hands.',
      ['Spend a day with us in overalls', 'Pick the bench that suits you', 'Start in September, paid'],
      'Apply by May',
      ['apprentice', 'carpentry workshop', 'tools'],
      {
        pictures: ['wi-tools', 'sta-ruler', 'no-badge', 'sc-diploma'],
        end: 'apprentices@example.com',
      },
    ],
    [
      'Year in Review',
      'Our year, in short',
      ['Some days looked like this', 'Forty new clients', 'Two babies', 'One flood'],
      'Thank you all',
      ['team photo', 'office party', 'coffee cups'],
      {
        pictures: ['no-calendar', 'sp-trophy', 'fb-coffee', 'py-champagne', 'wi-breakfast'],
        end: 'see you in January',
      },
    ],
    [
      'Table Booking',
      'Bookings without the phone',
      ['Your guests choose their own time', 'See the day', 'Move a table', 'Go home early'],
      'Try it free',
      ['tablet on counter', 'restaurant', 'calendar'],
      {
        pictures: ['mk-phone', 'no-table', 'no-calendar'],
        end: 'thirty days, no card',
      },
    ],
    [
      'Accountant',
      'Numbers can be kind.',
      ['Bring the shoebox of receipts', 'We sort it while you work', 'You sign once and sleep well'],
      'Book a call',
      ['accountant', 'receipts', 'calculator'],
      {
        pictures: ['mk-calculator', 'sta-notebook', 'fb-coffee', 'mk-phone'],
        end: 'the first half hour is free',
      },
    ],
    [
      'Kitchen Crew',
      'Our kitchen needs you',
      ['Loud, warm and done by ten', 'Fair pay', 'Free dinner', 'Two days off, together'],
      'Try a shift',
      ['restaurant kitchen', 'chef', 'kitchen team'],
      {
        pictures: ['ki-pan', 'ki-dumplings', 'ki-salad', 'ki-bread', 'no-badge'],
        end: 'Thursday at four, dinner included',
      },
    ],
    [
      'Customer Story',
      'From stall to shop',
      ['Mira sold jam on Saturdays', 'We made the sign', 'We built the website', 'She brought the jam'],
      'Tell us yours',
      ['market stall', 'jam jars', 'small shop'],
      {
        pictures: ['no-shop', 'ki-honey', 'no-open'],
        end: 'we read every letter',
      },
    ],
    [
      'Reusable Cup',
      'One cup, every coffee',
      ['It replaces 500 paper ones', 'Fits the machine and the bike', 'Drop it. Go on.'],
      'Choose yours',
      ['reusable cup', 'coffee to go', 'bicycle'],
      {
        pictures: ['fb-coffee', 'od-bicycle', 'ki-beans', 'fb-coffee'],
        end: 'five colours, one lid',
      },
    ],
    [
      'Law Office',
      'Law, in plain words',
      ['We have read the small print', 'Leases', 'Wills', 'The neighbour’s tree'],
      'Ask us first',
      ['law office', 'signing papers', 'bookshelf'],
      {
        pictures: ['no-briefcase', 'sc-books', 'mk-page', 'fb-coffee', 'no-door'],
        end: 'before you sign anything',
      },
    ],
    [
      'Drivers Wanted',
      'Know every shortcut?',
      ['We deliver bread before breakfast', 'Early start', 'Early finish', 'Free rolls'],
      'Drive with us',
      ['delivery van', 'bread delivery', 'driver'],
      {
        pictures: ['od-van', 'ki-bread', 'no-badge'],
        end: 'jobs@example.com',
      },
    ],
    [
      'Solar Roof',
      'The roof pays rent now',
      ['It made 82% of our power', 'Even on grey days it hums along', 'Ask us what yours could do'],
      'Check your roof',
      ['solar panels', 'roof', 'electric meter'],
      {
        pictures: ['mk-solar', 'sun-classic', 'mk-calculator', 'hm-house'],
        end: 'takes two minutes and an address',
      },
    ],
    [
      'Workshop Apron',
      'Made for messy work.',
      ['Put it on. The straps cross.', 'Load the pockets, all seven', 'Wash it hot. It’s seen worse.'],
      'Get yours',
      ['work apron', 'workshop', 'tools in pocket'],
      {
        pictures: ['wi-tools', 'mk-sewing', 'pa-brush', 'mk-hanger'],
        end: 'three lengths, nine pockets',
      },
    ],
  ],
};
