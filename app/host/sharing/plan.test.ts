/*
 * Plans small designs from start to end and compares the result with values that can be worked out
 * by hand. Most cases start from one text and one photo on a card, change a few properties, and
 * send the raw choice through cleanSelection into planShare. Where planning should fail, the
 * sentences are read from the detail of the error. The scale of the output is checked by itself
 * near the end, since the pixel values elsewhere depend on it.
 */
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { cleanSelection } from './clean-selection.ts';
import { outputScale } from './output-scale.ts';
import { planShare } from './plan.ts';

/**
 * Two fonts that may travel, one that the rules forbid and one that they call too large. They have
 * to look like library fonts, or they would be taken for system fonts.
 */
const FONT = 'qtvFontaaaaaaaaaaaaaaaaaaaaaaaa';
const OTHER = 'qtvFontbbbbbbbbbbbbbbbbbbbbbbbb';
const KEPT = 'qtvFontcccccccccccccccccccccccc';
const LARGE = 'qtvFontdddddddddddddddddddddddd';

const emma = {
  type: 'textbox',
  id: 'emma',
  text: 'Emma',
  left: 75,
  top: 100,
  width: 600,
  height: 60,
  fontFamily: `${FONT}, Georgia`,
  fontSize: 48,
  fill: '#336699',
  textAlign: 'center',
  lineHeight: 1.2,
  charSpacing: 50,
};
/**
 * Scaled to 200 by 150 design pixels, which are 400 by 300 in the page's picture at a multiplier
 * of 2.
 */
const photo = {
  type: 'image',
  id: 'photo',
  src: 'assets/p.jpg',
  left: 200,
  top: 500,
  width: 400,
  height: 300,
  scaleX: 0.5,
  scaleY: 0.5,
};
const page = (...elements: ElementRecord[]) => ({ elements, background: '#ffffff' });
/**
 * 750 pixels over 5 inches are 150 for each inch, so printing at 300 DPI takes a multiplier of 2.
 * The measures expected for a card below follow from that.
 */
const card = (...elements: ElementRecord[]) => ({
  name: 'Card',
  width: 750,
  height: 1050,
  print: { width: 5, height: 7, unit: 'in' },
  fonts: {
    [FONT]: 'assets/a.woff2',
    [OTHER]: 'assets/b.woff2',
    [KEPT]: 'assets/c.woff2',
    [LARGE]: 'assets/d.ttf',
  },
  pages: [page(...elements)],
});
const rules = {
  forbiddenFonts: new Set([KEPT]),
  largeFonts: new Set([LARGE]),
  fontNameFor: (id: string) => (id === FONT ? 'Lora' : null),
};

const item = (elementId: string, more = {}) => ({ elementId, label: elementId, ...more });
const plan = (document: object, selection: object) =>
  planShare(document as DesignDocument, cleanSelection(selection), rules);
/**
 * Plans a changed copy of the text and gives back its field. The id has to stay “emma”, as that is
 * what is chosen.
 */
const planText = (change: object, ...others: ElementRecord[]) =>
  plan(card({ ...emma, ...change }, ...others), { fields: [item('emma')] }).fields[0]!;

test('a card is planned as it prints: what customers change leaves the picture of its page', () => {
  // Holds a variable and a system font: the words must arrive with the default value filled in,
  // and the name Arial must not reach the link.
  const time = { type: 'text', id: 'time', text: 'At {{time}}', fontFamily: 'Arial', width: 90, height: 20 };
  const document = {
    ...card(emma, { ...photo, id: 'other' }, time, photo),
    variables: [{ id: 'time', label: 'When?', type: 'text', default_value: '4 pm' }],
  };
  // Two items with the same label, so the second id needs a number at its end.
  const fields = [item('emma', { label: 'Baby name' }), item('time', { label: 'Baby name' })];
  const planned = plan(document, { fields, slots: [item('photo', { fieldId: 'pic' })] });
  // The picture called “other” wasn't chosen, so it is not hidden. The card has four fonts, but
  // just the one taken by a text travels.
  expect(planned).toMatchObject({
    multiplier: 2,
    dpi: 300,
    physical: { width: 5, height: 7 },
    palette: [],
    video: null,
    notes: [],
    pages: [{ source: 0, width: 1500, height: 2100, hidden: ['emma', 'time', 'photo'] }],
    fonts: [{ id: FONT, key: 'f1', ref: 'assets/a.woff2', label: 'Lora' }],
  });
  const [name, when] = planned.fields;
  // The size is 48 × 2 = 96 and the width 600 × 2 = 1200, while left in the object stays 75,
  // because the object keeps the units of the design.
  expect(name).toMatchObject({
    id: 'baby_name',
    default: 'Emma',
    maxLength: 40,
    fit: 'grow',
    anchor: 'top',
    curve: null,
    box: { x: 151, y: 201, w: 1200, h: 120, angle: 0 },
    style: { size: 96, color: '#336699', align: 'center', lineHeight: 1.2, font: 'f1', fallback: 'serif' },
    object: { id: 'baby_name', fontFamily: FONT, left: 75 },
  });
  const system = { font: null, fallback: 'sans-serif', color: '#000000' };
  expect(when).toMatchObject({ id: 'baby_name_2', default: 'At 4 pm', fit: 'shrink', style: system });
  expect(when!.object.fontFamily).toBe('sans-serif');
  const place = { x: 400, y: 1000, w: 400, h: 300 };
  expect(planned.slots[0]).toMatchObject({ id: 'pic', box: place, cover: place, fit: 'contain', mask: null });
});

test('customers get what the seller allows, as far as the item can take it', () => {
  // These texts aren't chosen. They bring their fonts into the design, so that the choice of fonts
  // has something to offer and something to leave out.
  const others = [OTHER, KEPT, LARGE].map((fontFamily) => ({ ...emma, id: fontFamily, fontFamily }));
  const document = card(emma, { ...emma, id: 'bent', type: 'curvedText' }, photo, ...others);
  // An item with permissions of its own doesn't get the preset on top: “emma” can't be moved,
  // while “bent”, which has none, can.
  const { fields, slots, fonts, palette } = plan(document, {
    preset: 'flexible',
    fields: [item('emma', { permissions: { fontFamily: true, fontSize: true, color: true } }), item('bent')],
    slots: [item('photo', { permissions: { move: false, delete: true } })],
  });
  const [name, bent] = fields;
  expect(name).toMatchObject({ permissions: { content: true, move: false }, fontChoices: ['f1', 'f2'] });
  // 0.4 and 2.5 times the size of 96.
  expect(name!.sizeRange).toEqual([38.4, 240]);
  expect(bent!.permissions).toMatchObject({ move: true, resize: false, rotate: false });
  expect(bent!.curve).toMatchObject({ effect: 'curved', unit: 2 });
  expect(slots[0]!.permissions).toMatchObject({ move: false, delete: true, resize: false, replace: false });
  // The forbidden and the large font are not offered, though texts of the design use them.
  expect(fonts.map(({ id }) => id)).toEqual([FONT, OTHER]);
  expect(palette).toEqual(['#336699', '#ffffff']);
});

test('what changes with a text goes with it, in its own paint', () => {
  // Stands before its text on the page, so it is not above it. Its 110 percent become a ratio of
  // 1.1, and its outline of 3 becomes 6 pixels.
  const copy = {
    ...emma,
    id: 'copy',
    qtvFlowObjectId: 'emma',
    qtvFlowObjectPercent: 110,
    fill: '#222222',
    stroke: '#ffffff',
    strokeWidth: 3,
    qtvStyles: { strokeColor: '#ffffff', strokeOpacity: 0.5 },
  };
  // The mask has the id of the text, which is what makes this picture an overlay cut to its
  // letters.
  const glitter = {
    ...photo,
    id: 'glitter',
    clipPath: { type: 'textbox', id: 'emma', absolutePositioned: true },
  };
  const { fields, pages } = plan(card(copy, emma, glitter), { fields: [item('emma')] });
  const [{ followers, overlay } = { followers: [], overlay: null }] = fields;
  expect(followers).toMatchObject([
    {
      elementId: 'copy',
      ratio: 1.1,
      above: false,
      style: { color: '#222222', stroke: { width: 6, alpha: 0.5 } },
      object: { id: 'emma_follow0', qtvFlowObjectId: 'emma', stroke: 'rgba(255, 255, 255, 0.5)' },
    },
  ]);
  expect(overlay).toEqual({ elementId: 'glitter', above: true });
  expect(pages[0]!.hidden).toEqual(['emma', 'copy', 'glitter']);
  // The same picture can't be a slot as well while its text is being personalized, and that one
  // problem refuses the whole plan.
  const cut = { fields: [item('emma')], slots: [item('glitter')] };
  expect(problemsOf(card(emma, glitter), cut)).toEqual([
    '“glitter”: it is cut to the letters of a text being personalized',
  ]);
});

test('a text is laid out at its height and drawn as wide as it is', () => {
  // The box is 600 × 0.5 × 2 = 600 wide, but the size stays 96, because only the height counts for
  // it. The alpha of the fill and the opacity of the text are both 0.5 and must not be multiplied
  // into one.
  const narrow = planText({ scaleX: 0.5, opacity: 0.5, fill: 'rgba(51, 102, 153, 0.5)', fontWeight: 'bold' });
  expect(narrow.box.w).toBe(600);
  const faded = { color: '#336699', alpha: 0.5, opacity: 0.5 };
  expect(narrow.style).toMatchObject({ size: 96, stretch: 0.5, weight: 700, ...faded });
  const pattern = { type: 'pattern', source: 'assets/tile.png' };
  const tiled = planText({ fill: pattern, originY: 'bottom' });
  expect(tiled).toMatchObject({ anchor: 'bottom', pattern: { ref: 'assets/tile.png', scale: 2 } });
  // The object must not name a file, so black stands in for the picture that fills the letters.
  expect(tiled.object.fill).toBe('#000000');
});

test('a photo takes on the mask and the filters of the picture before it', () => {
  // The mask is 200 pixels wide, and with a multiplier of 2 the slot takes its 400 by 400 instead
  // of the picture's 400 by 300.
  const circle = { type: 'circle', radius: 100, width: 200, height: 200, left: 300, top: 600 };
  const clipPath = { ...circle, absolutePositioned: true };
  // One filter that the canvas engine takes, and one that has to be dropped and told in the notes.
  const filters = [{ type: 'Sepia' }, { type: 'BlendImage' }];
  const planPhoto = (change: object) =>
    plan(card({ ...photo, ...change }), { slots: [item('photo', { label: 'Photo' })] });
  const { slots, notes } = planPhoto({ clipPath, filters });
  expect(slots[0]).toMatchObject({
    box: { x: 601, y: 1201, w: 400, h: 400 },
    fit: 'cover',
    mask: { inverted: false },
    look: { clip: { type: 'circle' }, filters: [{ type: 'Sepia' }] },
  });
  expect(notes).toEqual(['“Photo”: a blended second picture will not be applied']);
  // A mask of letters needs its font behind the link, so that font travels even though no text was
  // chosen. For the same reason a forbidden font in a mask refuses the photo.
  const letters = planPhoto({ clipPath: { ...emma, absolutePositioned: true } });
  expect(letters.slots[0]!.look.clip).toMatchObject({ type: 'textbox', text: 'Emma', fontFamily: FONT });
  expect(letters.fonts.map(({ id }) => id)).toEqual([FONT]);
  expect(() => planPhoto({ clipPath: { ...emma, fontFamily: KEPT, absolutePositioned: true } })).toThrow();
  // An inverted mask cuts a hole, so the photo shows in the picture's own box, which starts at 400
  // instead of 601.
  const cutOut = planPhoto({ clipPath: { ...clipPath, inverted: true } }).slots[0];
  expect(cutOut).toMatchObject({ box: { x: 400, w: 400 }, mask: { inverted: true } });
});

/**
 * Has no print size. The music starts at 2 and ends at 30 seconds, so 28 of them play.
 */
const video = {
  ...card(photo, emma, { ...photo, id: 'clip', videoSrc: 'assets/c.mp4' }),
  print: undefined,
  music: { url: 'assets/s.mp3', name: 'Song', start_time: 2, total_time: 30 },
};

test('in a video, all that customers don’t change plays as it was made', () => {
  // The second page is empty and has neither time nor effect, which shows the defaults: 3 seconds
  // and null.
  const pages = [{ ...video.pages[0], time: 5, effect: 'effect1' }, page()];
  const sound = { replace: true };
  const planned = plan({ ...video, pages }, { fields: [item('emma')], sound });
  expect(planned.video).toEqual({
    pages: [
      { time: 5, effect: 'effect1' },
      { time: 3, effect: null },
    ],
    layers: [
      [
        { elementId: 'photo', kind: 'picture' },
        { elementId: 'clip', kind: 'clip' },
      ],
      [],
    ],
    music: { ref: 'assets/s.mp3', name: 'Song', start: 2, length: 28 },
    replaceSound: true,
  });
  // The text is hidden because customers have it in hand, the other two because they play as
  // layers above the page's picture.
  expect(planned.pages[0]!.hidden).toEqual(['emma', 'photo', 'clip']);
  // A sound that customers may replace is enough for a share without any item; without it,
  // something has to be chosen.
  expect(plan(video, { sound }).fields).toEqual([]);
  expect(() => plan(video, { sound: { replace: false } })).toThrow('Choose at least one');
  expect(() => plan(video, { schema: 'v2', fields: [item('emma')] })).toThrow('can’t play a video');
});

/**
 * Gives the sentences of a refusal. When nothing fails it gives the plan itself, so a comparison
 * with a list of sentences then fails visibly. Earlier tests can use it because their bodies run
 * after the whole module is loaded.
 */
const problemsOf = (document: object, selection: object): unknown => {
  try {
    return plan(document, selection);
  } catch (failure) {
    return (failure as { detail?: unknown }).detail;
  }
};

test('everything that can’t be changed is told at once, by its name', () => {
  // A path too long for the format. No check before planning finds it, so it shows how a refusal
  // by the reader becomes a sentence.
  const steps = Array.from({ length: 4001 }, () => ['L', 1, 1]);
  // Each element has one problem of its own. The text “emma” exists only inside the group, so it
  // can't be found on the page by itself.
  const document = card(
    { ...emma, id: 'kept', fontFamily: KEPT },
    { ...emma, id: 'large', fontFamily: LARGE },
    { ...emma, id: 'flipped', flipX: true },
    { ...emma, id: 'long', text: 'a'.repeat(501) },
    { ...photo, id: 'away', left: 5000 },
    { type: 'group', id: 'words', qtvElementType: 'shape', objects: [emma] },
    { type: 'path', id: 'map', path: steps },
  );
  // Sentences come in the order texts, pictures, shapes, and within a kind in the order of this
  // choice, not in that of the page.
  const selection = {
    fields: ['kept', 'large', 'flipped', 'emma', 'long'].map((id) => item(id)),
    slots: [item('away')],
    shapes: ['words', 'map'].map((id) => item(id)),
  };
  expect(problemsOf(document, selection)).toEqual([
    '“kept”: its font may not be passed on (its licence) — use another one',
    '“large”: its font is too large for a phone to load — use another one',
    '“flipped”: it is flipped',
    '“emma”: it is inside a group — ungroup it first',
    '“long”: it is longer than 500 letters',
    '“away”: it is outside the page',
    '“words”: there are words or pictures in it — ungroup it first',
    '“map”: a share cannot carry it (path is too long)',
  ]);
});

test('a text that stands on a copied page, too, is changed on both', () => {
  const copy = { ...emma, id: 'copy', qtvFlowObjectId: 'emma' };
  // The text stands on the first and third pages, but its follower only on the first, so followers
  // must be looked up page by page.
  const pages = [page(emma, copy), page(photo), page({ ...emma, top: 300 })];
  const planned = plan({ ...card(), pages }, { fields: [item('emma')] });
  const placed = planned.fields.map((field) => [field.id, field.sourcePage, field.followers.length]);
  expect(placed).toEqual([
    ['emma', 0, 1],
    ['emma_2', 2, 0],
  ]);
  expect(planned.pages.map(({ hidden }) => hidden)).toEqual([['emma', 'copy'], [], ['emma']]);
});

test('a share has only the chosen pages, and no more on them than a phone takes', () => {
  const pages = [page(emma), page(photo)];
  // Page 1 is named twice and page 7 doesn't exist, so one page remains. Its source is 1, but the
  // slot's page is 0, its position among the shared pages.
  const planned = plan({ ...card(), pages }, { pages: [1, 1, 7], slots: [item('photo')] });
  expect([planned.pages.length, planned.pages[0]!.source, planned.slots[0]!.page]).toEqual([1, 1, 0]);
  const away = problemsOf({ ...card(), pages }, { pages: [1], fields: [item('emma')] });
  expect(away).toEqual(['“emma”: its page is not being shared']);
  // Seven pictures on the first of seven pages go one over both limits. The other pages are empty
  // and give no sentence.
  const photos = Array.from({ length: 7 }, (_, index) => ({ ...photo, id: `p${index}` }));
  const crowded = { ...card(), pages: [page(...photos), ...Array(6).fill(page())] };
  expect(problemsOf(crowded, { slots: photos.map(({ id }) => item(id)) })).toEqual([
    'This is too much for one share: it would have 7 pages, and the most is 6.',
    'This is too much for one share: page 1 has 7 pictures to change, and the most is 6.',
  ]);
});

// In the first row 1080 pixels over 18 inches are 60 for each inch, so 170 DPI is a scale of about
// 2.83 and gives 3060 by 4080. Without a print size there is no DPI; the third row is drawn
// smaller, at about 0.818 on both sides.
test.each([
  [[1080, 1440], { width: 18, height: 24, unit: 'in' }, 170, [3060, 4080]],
  [[1080, 1080], undefined, null, [1080, 1080]],
  [[5000, 3201], undefined, null, [4092, 2620]],
  [[3999, 4001], undefined, null, [3995, 3997]],
])('a design of %o, printed %o, is drawn at %s DPI, %o pixels large', (sides, print, dpi, size) => {
  const [width, height] = sides;
  const scale = outputScale({ width, height, print } as unknown as DesignDocument);
  expect(scale.dpi).toBe(dpi);
  expect(sides.map((side) => Math.round(side * scale.multiplier))).toEqual(size);
});

test('a poster that would print coarsely is refused, as is a ribbon', () => {
  // 1080 pixels over 120 inches are just 9 for each inch of the design. The side of 4080 pixels
  // reached by the smaller poster above would give about 25 over 160 inches.
  const poster = { ...card(emma), width: 1080, height: 1440, print: { width: 120, height: 160, unit: 'in' } };
  expect(() => plan(poster, { fields: [item('emma')] })).toThrow(/at 25 DPI.*about 27 inches/);
  // Has no print size, so it is refused for its proportions and not for its DPI.
  const banner = { ...card(emma), print: undefined, width: 9999, height: 7 };
  expect(() => plan(banner, { fields: [item('emma')] })).toThrow('too long or too narrow');
});
