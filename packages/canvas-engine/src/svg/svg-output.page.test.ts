/*
 * Holds the SVG export of a canvas to what the canvas itself draws. Records go through `drawPage`,
 * and the canvas that comes back is read in two ways: as pixels, compared with its SVG drawn
 * again, and as markup, searched for links, fonts and tiles. `photo`, `mask` and `bent` fill in
 * shared defaults and spread a case's own fields last, so that a case can replace any default,
 * even `type`.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import { difference, drawnSvg } from '../../testing/svg.ts';
import { canMaskInSvg } from './masks.ts';

/**
 * Box and file are both 80 by 60 until a case changes the width, the height or the crop, which is
 * how the cases for enlarged and cropped pictures arise.
 */
const photo = (more: object) =>
  rectangle({ type: 'image', qtvElementType: 'image', src: picture(80, 60), width: 80, height: 60, ...more });
/**
 * Both squares run the same way round, so the hole depends on the fill rule: the point 60,60 is
 * enclosed twice, which "evenodd" counts as outside and the nonzero rule would fill.
 */
const ring = 'M 0 0 L 120 0 L 120 120 L 0 120 Z M 40 40 L 80 40 L 80 80 L 40 80 Z';
/**
 * With `absolutePositioned`, the mask is placed on the page; a plain `rectangle` as `clipPath` is
 * placed from the centre of what it cuts, hence the negative offsets in some cases.
 */
const mask = (more: object) => rectangle({ absolutePositioned: true, ...more });
const tiles = { imagePatternHorizontalSpacing: 0, imagePatternVerticalSpacing: 0 };
const bent = (more: object) =>
  textbox({ fontFamily: 'DejaVu Sans', text: 'Bent text', fontSize: 50, left: 30, top: 60, ...more });
const texture = { type: 'pattern', source: picture(40, 40), repeat: 'repeat' };
const gradient = {
  type: 'linear',
  coords: { x1: 0, y1: 0, x2: 300, y2: 0 },
  colorStops: [
    { offset: 0, color: '#ff0000' },
    { offset: 1, color: '#0000ff' },
  ],
};
/**
 * Takes path data as a text or as a list of commands. The empty fill counts where the result is
 * spread into a record of its own, as with the ring: only the outline is painted.
 */
const line = (path: unknown) => ({ type: 'path', fill: '', path });

// Each row is a name and one record, and many combine features that affect one another, such as a
// turn, a scale and a mask within a mask. The cropped picture, for instance, shows columns 20 to
// 60 and rows 10 to 40 of its file, enlarged four times to 160 by 120. Where `strokeUniform` is
// set, the outline keeps its width under scaling: 30 stays 30 although the sides grow by 1.6 and
// 3.
test.each([
  ['a picture larger than its file', photo({ width: 160, height: 120 })],
  ['a cropped picture', photo({ width: 40, height: 30, cropX: 20, cropY: 10, scaleX: 4, scaleY: 4 })],
  ['a picture with a frame', photo({ width: 40, stroke: '#00aa00', strokeWidth: 12, scaleX: 2, scaleY: 2 })],
  [
    'a picture in a ring',
    photo({
      scaleX: 3,
      scaleY: 3,
      clipPath: mask({ type: 'path', path: ring, fillRule: 'evenodd', width: 120, height: 120 }),
    }),
  ],
  [
    'a turned mask that others cut, on the page and in its own frame',
    photo({
      left: 20,
      scaleX: 4,
      scaleY: 4,
      clipPath: mask({
        left: 60,
        width: 250,
        height: 200,
        angle: 10,
        clipPath: mask({
          left: 80,
          top: 40,
          width: 180,
          height: 160,
          clipPath: rectangle({
            type: 'ellipse',
            left: -90,
            top: -50,
            rx: 60,
            ry: 80,
            width: 120,
            height: 160,
          }),
        }),
      }),
    }),
  ],
  [
    'a shape in a turned group, with a cut mask that goes with it',
    rectangle({
      type: 'group',
      left: 80,
      top: 20,
      width: 240,
      height: 180,
      angle: 10,
      objects: [
        rectangle({
          left: -120,
          top: -90,
          width: 240,
          height: 180,
          clipPath: rectangle({
            left: -80,
            top: -60,
            width: 160,
            height: 120,
            angle: 20,
            clipPath: rectangle({ left: -40, top: -60, width: 90, height: 200 }),
          }),
        }),
      ],
    }),
  ],
  [
    'a framed picture in a turned group',
    rectangle({
      type: 'group',
      left: 80,
      top: 20,
      width: 240,
      height: 180,
      angle: 10,
      objects: [
        photo({ left: -120, top: -90, scaleX: 3, scaleY: 3, clipPath: mask({ left: 120, top: 80 }) }),
      ],
    }),
  ],
  [
    'a picture in turned letters',
    photo({
      scaleX: 4,
      scaleY: 4,
      clipPath: mask({
        ...textbox({ fontSize: 80, angle: 20, left: 60, text: 'Hi' }),
        absolutePositioned: true,
      }),
    }),
  ],
  [
    'an arch',
    bent({
      type: 'curvedText',
      radius: 150,
      spacing: 4,
      paintFirst: 'stroke',
      stroke: '#ff8800',
      strokeWidth: 10,
    }),
  ],
  [
    'outlines below all lines and letters',
    textbox({
      text: 'Happy\nbirthday',
      fontFamily: 'DejaVu Sans',
      fontSize: 60,
      lineHeight: 0.8,
      charSpacing: 50,
      fill: '#2e294e',
      stroke: '#ffd166',
      strokeWidth: 20,
      paintFirst: 'stroke',
      underline: true,
      textBackgroundColor: '#ccddff',
      styles: { 0: { 1: { fill: '#ff0000' }, 3: { stroke: '#00aa00' } } },
    }),
  ],
  [
    'outlines above all letters of an arch',
    bent({ type: 'curvedText', radius: 150, spacing: 4, stroke: '#ff8800', strokeWidth: 10 }),
  ],
  [
    'letters that shrink',
    bent({ type: 'curvedText', effect: 'largeToSmallTop', smallFont: 20, largeFont: 70, spacing: 4 }),
  ],
  [
    'a text on a path',
    bent({
      type: 'textPath',
      pathAlign: 'center',
      path: line([
        ['M', -150, 0],
        ['Q', 0, -120, 150, 0],
      ]),
    }),
  ],
  [
    'a gradient along a path',
    bent({
      type: 'textPath',
      path: line([
        ['M', -150, 0],
        ['Q', 0, 90, 150, 0],
      ]),
      fill: {
        type: 'linear',
        gradientUnits: 'pixels',
        coords: { x1: 0, y1: 0, x2: 300, y2: 0 },
        colorStops: [
          { offset: 0.4, color: '#ff0000' },
          { offset: 0.5, color: '#0000ff' },
        ],
      },
    }),
  ],
  [
    'a picture with a gradient and two outlines',
    photo({
      left: 40,
      top: 40,
      scaleX: 2,
      scaleY: 2,
      opacity: 0.6,
      stroke: '#00ff00',
      strokeWidth: 4,
      qtvStyles: {
        gradientChecked: true,
        gradientStartColor: '#ff0000',
        gradientEndColor: '#0000ff',
        gradientOpacity: 0.7,
        strokeChecked: true,
        strokeValue: 12,
        strokeColor: '#ffaa00',
        strokeLayers: [{ width: 30, color: '#222222' }],
      },
    }),
  ],
  [
    'marked words in a faint text',
    textbox({ fontSize: 50, width: 300, fill: '#000000', textBackgroundColor: '#aa0000', opacity: 0.4 }),
  ],
  [
    'marked words on a path',
    bent({
      type: 'textPath',
      fontSize: 30,
      textBackgroundColor: '#ffaa00',
      path: line([
        ['M', -100, 0],
        ['Q', 0, -100, 100, 0],
      ]),
    }),
  ],
  [
    'lines under, above and through a larger text',
    textbox({
      text: 'One\nTwo',
      scaleX: 3,
      scaleY: 3,
      underline: true,
      overline: true,
      linethrough: true,
      styles: { 1: { 0: { fill: '#ff0000' }, 1: { underline: false } } },
    }),
  ],
  [
    'colours behind a group and its members',
    rectangle({
      type: 'group',
      width: 200,
      height: 200,
      angle: 10,
      left: 100,
      backgroundColor: '#ffff00',
      objects: [photo({ left: -90, top: -90, angle: 5, backgroundColor: '#00ff00', opacity: 0.5 })],
    }),
  ],
  ['lines in a gradient', textbox({ fontSize: 90, width: 350, fill: gradient, underline: true })],
  [
    'lines in a gradient under spaced letters on a path',
    bent({
      type: 'textPath',
      fill: gradient,
      underline: true,
      charSpacing: 200,
      path: line([
        ['M', -150, 0],
        ['Q', 0, -120, 150, 0],
      ]),
    }),
  ],
  [
    'marked letters with an outline around them on an arch',
    bent({
      type: 'curvedText',
      radius: 150,
      textBackgroundColor: '#ffff00',
      stroke: '#0000ff',
      strokeWidth: 8,
      paintFirst: 'stroke',
    }),
  ],
  [
    'a picture along an outline',
    rectangle({ scaleX: 1.6, scaleY: 3, strokeUniform: true, strokeWidth: 30, stroke: texture, fill: '' }),
  ],
  [
    'a picture along the outline of an enlarged path',
    rectangle({
      ...line(ring),
      scaleX: 1.6,
      scaleY: 1.6,
      strokeUniform: true,
      strokeWidth: 16,
      stroke: texture,
    }),
  ],
  [
    'a picture along the outline of letters on a path',
    bent({
      type: 'textPath',
      fill: '',
      stroke: texture,
      strokeWidth: 12,
      scaleX: 1.3,
      scaleY: 1.3,
      path: line([
        ['M', -100, 0],
        ['Q', 0, -100, 100, 0],
      ]),
    }),
  ],
  [
    'a picture in bent letters',
    bent({
      type: 'curvedText',
      radius: 150,
      fontWeight: 'bold',
      fontSize: 70,
      fill: { ...texture, patternTransform: [0.5, 0, 0, 0.5, 0, 0] },
    }),
  ],
])('an SVG shows what the canvas shows: %s', async (_name, record) => {
  const { canvas } = await drawPage([record]);
  const blank = (await drawPage()).canvas.getContext();
  // A record that draws nothing would look the same in both outputs and pass the next check
  // without proving anything, so it has to differ from an empty page first.
  expect(difference(canvas.getContext(), blank)).toBeGreaterThan(1);
  // The limit lies well below the difference of 1 required above, so an SVG that left the whole
  // element out would fail here, while slight differences in drawing edges may pass.
  expect(difference(canvas.getContext(), await drawnSvg(canvas))).toBeLessThan(0.3);
  // Browsers know such masks, other programs don't.
  expect(canvas.toSVG()).not.toMatch(/<clipPath[^>]* transform=/);
});

// Opacity has to apply to the text as a whole. White letters over a black mark give white, which
// stays 255 at half opacity on a white page. Fading each by itself would turn the page to about
// 128 under the mark and to about 191 under the letter. The block characters fill their cells, so
// the tested pixel lies inside a letter.
test('the letters of a faint text hide its marks', async () => {
  const block = { text: '██', fontSize: 80, width: 200, fill: '#ffffff', textBackgroundColor: '#000000' };
  const { canvas } = await drawPage([textbox({ ...block, fontFamily: 'DejaVu Sans', opacity: 0.5 })]);
  const drawn = await drawnSvg(canvas);
  expect([pixel(canvas, 40, 65), [...drawn.getImageData(40, 65, 1, 1).data]]).toEqual(
    Array(2).fill([255, 255, 255, 255]),
  );
});

// The second column is the exact text between `<a` and `>`: spaces around an address are dropped,
// and ampersands and quotes are escaped. `undefined` means that no link is written at all, as for
// a script address or a blank one.
test.each([
  ['https://example.org/?a=1&b="', ' href="https://example.org/?a=1&amp;b=&quot;" target="_blank"'],
  ['  mailto:ann@example.org ', ' href="mailto:ann@example.org" target="_blank"'],
  ['javascript:alert(1)', undefined],
  ['   ', undefined],
])('a link on an element: %s', async (qtvLink, attributes) => {
  const { canvas } = await drawPage([textbox({ qtvLink })]);
  expect(/<a\b([^>]*)>/.exec(canvas.toSVG())?.[1]).toBe(attributes);
});

test('one link goes round all tiles of a picture', async () => {
  const { canvas } = await drawPage([photo({ type: 'imagePattern', qtvLink: 'tel:1', ...tiles })]);
  const svg = canvas.toSVG();
  // Many image elements show that the tiles are written one by one, which is what gives the count
  // of links below its meaning.
  expect(svg.match(/<image/g)!.length).toBeGreaterThan(10);
  expect(svg.match(/<a\b/g)).toHaveLength(1);
});

test('a reader of the SVG finds each font by its name', async () => {
  const stack = `Open Sans, "Kid's Hand", serif`;
  // Styles on the second and third letters split "abc" into three runs, so one `tspan` is expected
  // for each font.
  const styles = { 0: { 1: { fontFamily: stack }, 2: { fontFamily: 'Georgia' } } };
  const { canvas } = await drawPage([textbox({ text: 'abc', fontFamily: 'Source Sans 3', styles })]);
  // Computed styles need elements that are part of the page. They also show whether the browser
  // accepted the font: without quotes, "Source Sans 3" is not valid CSS, because a word of a name
  // can't begin with a digit.
  document.body.innerHTML = canvas.toSVG();
  const families = [...document.querySelectorAll('tspan')].map((run) => getComputedStyle(run).fontFamily);
  expect(families).toEqual(['"Source Sans 3"', `"Open Sans", "Kid's Hand", "serif"`, 'Georgia']);
});

test('nothing in a record gets out of its attribute', async () => {
  // Written unescaped, this text would close its attribute and its tag and add a script element.
  // It goes into fields of several kinds: ids, colours, numbers, a font and a link.
  const hostile = '"/><script>x</script>';
  const patternFill = { kind: 'flowers', color: hostile, background: hostile };
  const fill = { type: 'pattern', source: picture(8, 8), repeat: 'repeat' };
  const { canvas } = await drawPage([
    rectangle({ id: hostile, fill, qtvStyles: { patternFill } }),
    photo({ id: hostile, width: hostile, cropX: hostile }),
    bent({
      type: 'curvedText',
      id: hostile,
      fontFamily: hostile,
      radius: 100,
      qtvLink: `https://x/${hostile}`,
    }),
  ]);
  // The XML parser doesn't throw on broken markup but returns a document with a `parsererror`
  // element, so one query finds both a script that got in and markup that was torn.
  const svg = new DOMParser().parseFromString(canvas.toSVG(), 'image/svg+xml');
  expect(svg.querySelectorAll('script, parsererror')).toHaveLength(0);
  // The circles prove that the pattern with the hostile colours was really written, and not just
  // left out.
  expect(svg.querySelectorAll('pattern circle')).toHaveLength(12);
});

test('texts and inverted masks cut as a picture, not in the SVG', async () => {
  const masks = [
    {},
    { clipPath: mask({}) },
    { clipPath: mask({ inverted: true }) },
    { clipPath: mask(textbox()) },
  ];
  const photos = masks.map(photo);
  // Takes the photos with the plain and the inverted mask, so that each is tested by itself and as
  // a member of a group.
  const groups = photos.slice(1, 3).map((member) => rectangle({ type: 'group', objects: [member] }));
  const { canvas } = await drawPage([...photos, ...groups]);
  // In order: no mask, a plain one, an inverted one, a text, then the two groups. A group gives
  // the same answer as its member.
  expect(canvas.getObjects().map(canMaskInSvg)).toEqual([true, true, false, false, true, false]);
});
