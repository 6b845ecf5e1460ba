/*
 * Runs the whole inspector against a real studio state and checks what ends up in the project. The
 * `inspector` helper opens a collage, draws the component, chooses items and hands back tools to
 * find, unfold and type; the tests then act through the page's elements and read the items back.
 * Many also undo, to prove that one action by a person leaves one step. Sections load lazily, so
 * elements are waited for and not read at once.
 */
import { TestBed } from '@angular/core/testing';
import {
  addPage,
  COLLAGE_SIZES,
  isTile,
  itemBox,
  pagesOf,
  type CollageItem,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { collage, frame, mosaic, openCollage, photo } from '../collage-studio.fixture.ts';
import { CollageInspector } from './inspector.component.ts';
import { TextColours } from './text-colours.ts';

/**
 * One box for all loose items, so that tests can compare whole items without regard to their
 * place.
 */
const BOX = { x: 10, y: 20, width: 300, height: 100, rotation: 0 };
/**
 * `more` is spread last, so a test can lock a text or replace any default.
 */
const words = (id: string, text: string, more: Partial<CollageItem> = {}) =>
  ({
    kind: 'text',
    id,
    text,
    font: 'poppins-400',
    weight: 400,
    size: 40,
    color: '#000000',
    align: 'left',
    letterSpacing: 0,
    lineHeight: 1.2,
    ...BOX,
    ...more,
  }) as CollageItem;
/**
 * Takes the grid cell off a frame. What remains is given a box below to stand freely, or a tile to
 * be part of a mosaic.
 */
const { cell: _cell, ...loose } = frame('part', [0, 1]);
const LETTERS = { kind: 'text', text: 'Sea', font: 'poppins-400', weight: 400 } as const;
/**
 * Some tests refer to entries by index: 2 is the free frame and 5 is the mosaic of letters. New
 * items belong at the end.
 */
const ITEMS: readonly CollageItem[] = [
  frame('full', [0, 0.5], 'Boats'),
  frame('empty', [0.5, 0.5]),
  { ...loose, id: 'free', box: BOX },
  mosaic('heart', { rows: 1, cols: 1 }),
  { ...loose, tile: { of: 'heart', x: 0, y: 0, w: 1, h: 1 } },
  mosaic('sea', { outline: LETTERS }),
  words('title', 'Hello'),
  words('note', 'Bye', { locked: true }),
  { kind: 'shape', id: 'line', shape: 'line', ...BOX },
];

// Whatever the screens keep in localStorage in one test must not decide how the next one starts.
beforeEach(() => localStorage.clear());

async function inspector(chosen: readonly string[], project: Partial<CollageProject> = {}) {
  // `project` is spread last: a test that brings its own media replaces the Boats photo and
  // doesn't add to it.
  const open = await openCollage(collage(ITEMS, { media: [photo('Boats')], ...project }));
  const { studio } = open;
  const fixture = TestBed.createComponent(CollageInspector);
  const root = fixture.nativeElement as HTMLElement;
  // The element has to be in the document, since focus and visibility are tested too. This also
  // removes what the test before left in the body.
  document.body.replaceChildren(root);
  const settled = () =>
    vi.waitFor(async () => {
      await fixture.whenStable();
      // Serves as a condition here: `waitFor` tries again as long as it throws, until an open
      // section has something in its fieldset.
      expect(root.querySelectorAll('pellu-lazy-screen > *, fieldset > *').length).toBeGreaterThan(0);
    });
  const choose = async (ids: readonly string[]) => {
    studio.select(ids);
    await settled();
  };
  const find = <Found extends HTMLElement = HTMLElement>(selector: string) =>
    vi.waitFor(() => {
      // Throwing is what makes `waitFor` look again, so a field of a section that is still loading
      // is found once it appears.
      const found = root.querySelector<Found>(selector);
      if (!found) throw new Error(`${selector} isn't there`);
      return found;
    });
  /** Opens a section that is folded at first. */
  const unfold = async (key: string) => {
    // The click toggles, so this is only for sections that start folded; an open one would be
    // closed.
    (await find(`[data-section=collage-${key}]`)).click();
    await fixture.whenStable();
  };
  const type = async (field: string, value: string, event = 'change') => {
    const input = await find<HTMLInputElement>(field);
    input.value = value;
    // Setting `value` from code fires no event, so the field's listeners learn of it only through
    // this one. 'change' stands for a finished entry, 'input' for typing that goes on.
    input.dispatchEvent(new Event(event, { bubbles: true }));
    await fixture.whenStable();
  };
  const item = (id: string) => studio.project()!.items.find((one) => one.id === id)!;
  await choose(chosen);
  return { ...open, fixture, root, choose, find, unfold, type, item };
}

// The first column holds ids parted by blanks, the last one the section keys in the order in which
// they must appear.
test.each([
  ['', 'Collage', 'collage style frames page-motion'],
  ['full', 'Photo frame', 'entrance photo adjust frame arrange'],
  ['empty', 'Empty frame', 'entrance photo frame arrange'],
  ['part', 'Empty part of a shape', 'part photo'],
  ['heart', 'Mosaic', 'entrance mosaic arrange'],
  ['sea', 'Mosaic', 'entrance mosaic-words mosaic arrange'],
  ['title', 'Text', 'entrance text colour effects arrange'],
  ['line', 'Shape', 'entrance shape effects arrange'],
  ['full empty title', '3 items', 'several'],
])('for “%s” it says “%s” and offers: %s', async (chosen, heading, keys) => {
  // Splitting '' gives one empty string, not an empty list; the filter turns that into no choice
  // at all.
  const { root } = await inspector(chosen.split(' ').filter(Boolean));
  expect(root.querySelector('h2')!.textContent).toBe(heading);
  const sections = [...root.querySelectorAll<HTMLElement>('[data-section]')];
  expect(sections.map(({ dataset }) => dataset['section']!.replace('collage-', '')).join(' ')).toBe(keys);
});

test('words that are being typed stay with their text when another one is chosen', async () => {
  const { studio, find, type, choose, item } = await inspector(['title'], {
    items: [words('title', 'Hello'), words('other', 'Other')],
  });
  // Only 'input' is sent, so the typing is still unfinished when the other text is chosen.
  await type('[data-field=text]', 'Hello you', 'input');
  await choose(['other']);
  expect((await find<HTMLTextAreaElement>('[data-field=text]')).value).toBe('Other');
  expect([item('title'), item('other')]).toMatchObject([{ text: 'Hello you' }, { text: 'Other' }]);
  studio.work.undo();
  // One undo brings back 'Hello' and leaves nothing more to undo: the typing was a single step,
  // and choosing the other text added none.
  expect([item('title'), studio.work.canUndo()]).toMatchObject([{ text: 'Hello' }, false]);
});

test('new words are typed in the settings, or on the page while these are folded away', async () => {
  const { studio, find } = await inspector(['title']);
  const field = await find<HTMLTextAreaElement>('textarea');
  studio.newText.set('title');
  await expect.poll(() => document.activeElement).toBe(field);
  expect(studio.typing()).toBeNull();
  // Without this the field would still have the focus from the first half.
  field.blur();
  // Hiding the body leaves the field in place but out of sight, which is the case in which typing
  // has to move to the page.
  document.body.style.display = 'none';
  // The body is shared by the tests of this file, so it must be shown again even if this test
  // fails.
  onTestFinished(() => void (document.body.style.display = ''));
  studio.newText.set('title');
  await expect.poll(() => studio.typing()).toBe('title');
});

test.each(['', 'full', 'free', 'heart', 'sea', 'title', 'line'])(
  'each slider for “%s” shows what it does at once, and leaves one step',
  async (chosen) => {
    const border = { on: true, width: 4, color: '#ffffff' };
    const { studio, root, fixture } = await inspector(chosen ? [chosen] : [], { border });
    // Opens the folded parts first, so that their sliders are tried as well.
    for (const folded of root.querySelectorAll<HTMLElement>('[aria-expanded=false]')) folded.click();
    await fixture.whenStable();
    const sliders = [...root.querySelectorAll<HTMLInputElement>('pellu-slider [type=range]:enabled')];
    expect(sliders.length).toBeGreaterThan(0);
    for (const slider of sliders) {
      const ends = [slider.min, slider.max];
      // The second value has to differ from the one at the start. A slider at its maximum would go
      // to the minimum and back again with the usual order, and the check for a change would fail,
      // so there the ends are swapped.
      if (slider.value === slider.max) ends.reverse();
      const before = studio.project();
      for (const [index, kind] of ['input', 'input', 'change'].entries()) {
        // The indexes 0, 1 and 2 give the first end, the second end and the second end again: two
        // live moves, then a commit of the value already shown.
        slider.value = ends[Math.min(index, 1)]!;
        slider.dispatchEvent(new Event(kind, { bubbles: true }));
        await fixture.whenStable();
        // Checked only after the second move, because the first may set the value that the slider
        // had from the start.
        if (index === 1) expect(studio.project(), slider.ariaLabel!).not.toEqual(before);
      }
      studio.work.undo();
      // A single undo must lead back to the start with nothing left to undo, so the live moves and
      // the commit count as one step.
      expect([studio.project(), studio.work.canUndo()], slider.ariaLabel!).toEqual([before, false]);
      await fixture.whenStable();
    }
  },
);

// Each row types something out of range and names what must be kept: a size of 3 becomes 8, 45
// rows become 30, a line height of 0.2 becomes 0.6. In the words, runs of blanks shrink to one and
// those at the ends go, but the line break stays.
test.each([
  ['title', 'text', '[data-field=size]', '3', { size: 8 }],
  ['free', 'arrange', '[data-field=width]', '3', { box: { width: 8 } }],
  ['sea', 'mosaic', '[data-field=rows] .number', '45', { rows: 30 }],
  ['sea', 'mosaic-words', '[data-field=lineHeight] .number', '0.2', { outline: { lineHeight: 0.6 } }],
  [
    'sea',
    'mosaic-words',
    '[data-field=mosaic-text]',
    '  the \t sea\nis  wide ',
    { outline: { text: 'the sea\nis wide' } },
  ],
])('%s: what is typed into %s %s is held to what can be: “%s”', async (id, section, field, typed, kept) => {
  const { unfold, type, item } = await inspector([id]);
  // Of the sections in this table only 'arrange' starts folded; a click on the others would close
  // them.
  if (section === 'arrange') await unfold(section);
  await type(field, typed);
  expect(item(id)).toMatchObject(kept);
});

test('a frame is split in two by its settings', async () => {
  const { studio, find } = await inspector(['full']);
  // Only frames of the grid have a `cell`, so loose frames and parts of mosaics don't count.
  const count = () => studio.project()!.items.filter((one) => 'cell' in one).length;
  const before = count();
  (await find('[data-split]')).click();
  expect(count()).toBe(before + 1);
});

test('a frame becomes a mosaic of its shape in its place, with its photo in the first part', async () => {
  const { studio, find, item } = await inspector(['full']);
  // Read before the click, because the frame is gone once the mosaic has taken its place.
  const { x, y, width, height } = itemBox(studio.project()!, item('full'));
  (await find('[data-to-mosaic]')).click();
  // The mosaic is made asynchronously, so this waits until it is there and chosen.
  await vi.waitFor(() => expect(studio.only()).toMatchObject({ kind: 'mosaic', x, y, width, height }));
  const [first] = studio.project()!.items.filter((one) => isTile(one) && one.tile.of === studio.only()!.id);
  expect(first).toMatchObject({ image: { media: 'Boats' } });
});

test('a frame of the grid is sized at the cost of its neighbour, and swaps photos, without a pointer', async () => {
  const { unfold, find, type, item } = await inspector(['empty']);
  await unfold('arrange');
  const width = await find<HTMLInputElement>('[data-field=width]');
  // The field is read first and 108 added, so the test doesn't depend on the width that the grid
  // gives the frame.
  await type('[data-field=width]', String(Number(width.value) + 108));
  const shares = ['full', 'empty'].map((id) => (item(id) as { cell: { w: number } }).cell.w);
  // Both shares start at 0.5 and must still add up to 1, so a difference of 0.19 means about 0.405
  // and 0.595: what one frame gains, the other loses.
  expect(shares[1]! - shares[0]!).toBeGreaterThan(0.19);
  expect(shares[0]! + shares[1]!).toBeCloseTo(1);
  expect((await find<HTMLInputElement>('[data-field=height]')).disabled).toBe(true);
  (await find('[data-field=swap] > button')).click();
  (await find('[data-field=swap] [role=menuitem]:nth-child(2)')).click();
  // A swap with an empty frame moves the photo, and the frame that gave it has no `image` key
  // left, not one with an empty value.
  expect([item('empty'), 'image' in item('full')]).toMatchObject([{ image: { media: 'Boats' } }, false]);
});

test('photos that no frame shows fill the empty parts of a mosaic with one click', async () => {
  const items = [mosaic('heart')];
  const { studio, edits, find } = await inspector(['heart'], { items, media: [photo('a'), photo('b')] });
  // More rows make room for both photos; `patch` changes the mosaic directly, without the fields.
  edits.patch('heart', { rows: 3 });
  (await find('[data-mosaic-fill]')).click();
  // Items that aren't tiles, and tiles without a photo, give an empty list, which `flatMap` drops.
  // The media ids of the filled parts remain, in the order of the items.
  const shown = studio.project()!.items.flatMap((item) => (isTile(item) && item.image?.media) || []);
  expect(shown).toEqual(['a', 'b']);
});

test('a mosaic keeps its words when they are emptied, and says why', async () => {
  const { studio, find, type, item } = await inspector(['sea']);
  await type('[data-field=mosaic-text]', ' ');
  expect((await find<HTMLTextAreaElement>('[data-field=mosaic-text]')).value).toBe('Sea');
  // The mosaic must equal the one it started as, so the refused entry may not leave even a partial
  // change.
  expect([item('sea'), studio.note()]).toEqual([ITEMS[5], expect.stringContaining('needs some words')]);
});

test('a frame has corners, a border and an entrance of its own until it goes by the collage again', async () => {
  const { find, type, unfold, item, fixture } = await inspector(['free']);
  const press = async (selector: string) => {
    (await find(selector)).click();
    await fixture.whenStable();
  };
  await type('[data-field=radius] .number', '12');
  await type('[data-field=border]', 'none');
  await unfold('entrance');
  await press('[data-motion=swing]');
  expect(item('free')).toMatchObject({ radius: 12, border: null, enter: 'swing' });
  // From here each setting is given back: the border to the collage, then the radius, then the
  // entrance to the page.
  await type('[data-field=border]', 'collage');
  await press('[data-field=ownRadius]');
  await press('[data-motion-none]');
  // `toEqual` takes a key that holds undefined for a missing one, so giving a setting back may do
  // either.
  expect(item('free')).toEqual(ITEMS[2]);
});

test('a colour takes the place of a gradient, and lets as much through as the colour before', async () => {
  const gradient = { color: '#ff0000', angle: 90 };
  // The last two digits of the colour are its opacity. The colour picked below has none, so
  // #ff0000 must end up as #ff000080.
  const title = { ...words('title', 'Hello'), color: '#00000080', gradient } as CollageItem;
  const { find, unfold, item } = await inspector(['title'], { items: [title] });
  await unfold('colour');
  // The group 'design' holds the colours of the page; #ff0000 is among them through the gradient
  // of this very text.
  (await find('[data-colour-group=design] [data-colour="#ff0000"]')).click();
  expect(item('title')).toEqual({ ...words('title', 'Hello'), color: '#ff000080' });
});

test('the quick colour box makes a gradient of the first and the last colour, or one colour, each as one step', async () => {
  const { studio, find, item, fixture } = await inspector(['title']);
  const pop = async () => {
    await fixture.whenStable();
    // Looked up in the whole document, since the box may be drawn outside the inspector's own
    // element.
    const element = await vi.waitFor(() => document.querySelector<HTMLElement>('[data-colour-pop]')!);
    const tabs = [...element.querySelectorAll<HTMLElement>('[data-pop-tab]')];
    return { element, tabs: tabs.map(({ dataset }) => dataset['popTab']) };
  };
  (await find('[data-field=colour] .swatch')).click();
  const { element, tabs } = await pop();
  expect(tabs).toEqual(['solid', 'linear']);
  element.querySelector<HTMLElement>('[data-pop-tab=linear]')!.click();
  expect(item('title')).toMatchObject({ color: '#000000', gradient: { color: '#ffffff', angle: 0 } });
  const colours = TestBed.inject(TextColours);
  // A colour that is tried and was there already leaves nothing behind.
  colours.setGradient({ angle: 180 }, { live: true });
  // Three stops at 0, 50 and 100. A text's gradient has two colours, so the middle one is dropped:
  // the first becomes the text's colour and the last the gradient's.
  const stops = ['#112233', '#445566', '#778899'].map((color, at) => ({ pos: 50 * at, color, opacity: 1 }));
  colours.setGradient({ stops });
  // The angle is 0 again, not the 180 of the live try, because a commit starts from the state
  // before the preview.
  expect(item('title')).toMatchObject({ color: '#112233', gradient: { color: '#778899', angle: 0 } });
  await fixture.whenStable();
  element.querySelector<HTMLElement>('[data-pop-tab=solid]')!.click();
  expect(item('title')).toEqual({ ...words('title', 'Hello'), color: '#112233' });
  // Three commits were made: the linear tab, the stops and the solid tab. That the third undo
  // reaches the start shows that the live try was no step of its own.
  for (let step = 0; step < 3; step++) studio.work.undo();
  expect([item('title'), studio.work.canUndo()]).toEqual([words('title', 'Hello'), false]);
});

test('nothing of a locked text can be changed, also not its words', async () => {
  const { root, find, unfold } = await inspector(['note']);
  await unfold('effects');
  // Waits for a field of the unfolded section, so that its contents are part of the check below.
  await find('[data-field=hasShadow]');
  const fields = [...root.querySelectorAll('fieldset :is(input, textarea, select, button)')];
  // Guards the next line, which would also hold if no fields had been found.
  expect(fields.length).toBeGreaterThan(10);
  // `:disabled` also matches fields inside a disabled fieldset, though they have no such attribute
  // themselves.
  expect(fields.filter((field) => !field.matches(':disabled'))).toEqual([]);
});

test('a page plays as its settings say, and all pages can play like it', async () => {
  // The second page is a copy of the first, so a difference in motion can only come from what this
  // test does.
  const two = addPage(collage(ITEMS, { media: [photo('Boats')] }), () => 'second', { copy: true });
  const { studio, find, unfold, type } = await inspector([], two);
  await unfold('page-motion');
  await type('[data-field=seconds] .number', '45');
  await type('[data-field=transition]', 'wipe');
  expect((await find<HTMLSelectElement>('[data-field=direction]')).value).toBe('');
  await type('[data-field=direction]', 'right');
  (await find('[data-motion-for-all]')).click();
  // 45 was typed, but a page's seconds are held to 30.
  const motion = { seconds: 30, transition: 'wipe', direction: 'right' };
  expect(pagesOf(studio.project()!)).toMatchObject([{ motion }, { motion }]);
  await type('[data-field=direction]', '');
  // The empty choice is stored as undefined, not as an empty string.
  expect(pagesOf(studio.project()!)[1]!.motion.direction).toBeUndefined();
});

test('the collage takes another size on all its pages, and keeps its name when that is emptied', async () => {
  const { studio, type } = await inspector([]);
  // Blanks alone count as emptied, so the name from the fixture, 'Wall', must stay.
  await type('[data-field=name]', '  ');
  await type('[data-field=size]', 'story');
  const { width, height } = COLLAGE_SIZES['story']!;
  expect(studio.project()).toMatchObject({ name: 'Wall', size: 'story', width, height });
  await type('[data-field=size]', 'custom');
  await type('[data-field=width]', '50');
  // 50 is raised to 100, the least width, while the height stays that of the story size chosen
  // before.
  expect(studio.project()).toMatchObject({ size: 'custom', width: 100, height });
});
