/** What people celebrate and announce, and the icons that they look for then. */
const OCCASIONS: Readonly<Record<string, readonly string[]>> = {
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

/** The words of all occasions that an icon suits. */
export const occasionsOf = (id: string): string =>
  Object.entries(OCCASIONS)
    .filter(([, icons]) => icons.includes(id))
    .map(([words]) => words)
    .join(' ');
