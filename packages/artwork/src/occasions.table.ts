type Occasions = Readonly<Record<string, readonly string[]>>;

/** What people celebrate and announce, and the icons that they look for then. */
const ICONS: Occasions = {
  'eid ramadan mubarak': ['mosque', 'building-mosque', 'moon-stars', 'moon', 'lamp', 'sparkles'],
  'diwali festival of lights': ['lamp', 'candle', 'sparkles', 'confetti', 'flower'],
  'hiring job vacancy we are hiring': ['briefcase', 'speakerphone', 'tie'],
  'open house housewarming': ['home', 'door', 'key', 'building-cottage', 'sign-right'],
  'garage yard sale': ['tag', 'tags', 'home', 'armchair', 'sign-right', 'lamp'],
  'save the date': ['calendar', 'rings', 'hearts', 'mail'],
  "mothers mother's day mom mum": ['flower', 'heart', 'gift', 'coffee', 'hearts'],
  "fathers father's day dad": ['tie', 'beer', 'mug', 'eyeglass', 'gift'],
  'retirement retired': ['beach', 'rocking-chair', 'armchair', 'glass-champagne', 'sunglasses'],
  'get well soon': ['soup', 'bandage', 'flower', 'pill', 'heart'],
  'invitation invite': ['mail', 'email-stamp', 'mailbox', 'confetti', 'balloon', 'glass-champagne'],
  'happy anniversary': ['rings', 'hearts', 'glass-champagne', 'heart', 'gift'],
  'back to school': ['backpack', 'school', 'school-bell', 'bell-school'],
};

/** The same for drawings, beside what their own tags and groups say. */
const DRAWINGS: Occasions = {
  'happy birthday': ['py-cake', 'py-balloons', 'py-gift', 'py-hat', 'py-bunting', 'fd-cupcake'],
  'congratulations congrats well done': [
    'ny-popper',
    'sc-cap',
    'sp-trophy',
    'py-champagne',
    'rosette',
    'fl-bouquet',
  ],
  'grand opening': ['ban-bow', 'py-balloons', 'py-bunting'],
  'back to school': ['sc-backpack', 'sc-bus', 'sc-crayons', 'sc-books', 'sc-apple', 'sta-pencil'],
  'happy anniversary': ['we-rings', 'ny-glasses', 'he-pair', 'ff-rose', 'di-ring', 'vl-box'],
  'bridal shower bachelorette': ['we-bouquet', 'we-dress', 'di-ring', 'we-ring-box', 'ny-glasses', 'we-cake'],
  engagement: ['we-ring-box', 'di-ring', 'he-pair'],
  'welcome home': ['hm-house', 'hm-key', 'hm-mailbox', 'ff-pot', 'fr-leaves'],
  'housewarming open house': ['hm-house', 'hm-key', 'ff-pot'],
  'garage yard sale': ['hm-lamp', 'hm-chair', 'price-tag'],
  'sympathy condolences memorial': ['we-dove', 'ee-lily', 'wr-olive', 'fb-candle', 'cr-rays'],
  'good luck': ['pt-clover4', 'pt-horseshoe', 'pt-shamrock', 'sk-shooting', 'tr-balloon', 'bk-rocket'],
  'get well soon': ['ff-daisy', 'bk-teddy', 'wx-thermo', 'sun-smile'],
  'retirement retired': ['hm-chair', 'oc-umbrella', 'tr-suitcase', 'oc-palm'],
  'hiring job': ['megaphone', 'contact-mail'],
  'thank you thanks': ['fl-bouquet', 'he-layered', 'sta-envelope', 'ff-tulip', 'py-gift'],
  'closed back soon': ['sc-clock', 'cl-sleepy', 'oc-umbrella', 'wx-moon', 'contact-hours', 'fd-mug'],
  'black friday': ['fb-shopping', 'bd-price', 'megaphone', 'ban-corner', 'tb-coupon', 'price-tag'],
  'rsvp reply': ['sta-envelope', 'vl-letter', 'contact-mail'],
  'save the date': ['we-rings', 'he-pair', 'contact-date'],
  'wifi internet': ['contact-web', 'px-cursor'],
  'hanukkah chanukah': ['fb-candle'],
};

const wordsOf = (occasions: Occasions, id: string): string =>
  Object.entries(occasions)
    .filter(([, ids]) => ids.includes(id))
    .map(([words]) => words)
    .join(' ');

/** The words of all occasions that an icon suits. */
export const occasionsOfIcon = (id: string): string => wordsOf(ICONS, id);

/** The words of all occasions that a drawing suits. */
export const occasionsOfDrawing = (id: string): string => wordsOf(DRAWINGS, id);
