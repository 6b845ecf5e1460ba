/*
 * Follows a text as it is bent onto an arc or led along a path and made straight again, and checks
 * what has to survive the trip: place on the page, words, lines, letter colours and undo steps. A
 * test puts a few elements on a small page, chooses one, acts through the page's operations and
 * reads the outcome from the live objects, the selection's style or the serialised record. Turning
 * a form on or off is awaited, and changes of radius, shape or words come only after that. The
 * object's type differs afterwards, so elements are looked up again instead of being held across a
 * conversion.
 */
import { expect, test } from 'vitest';
import type { CurvedText } from '@vantelle/canvas-engine/lib/curved-text';
import { type FabricText, Point, type Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { Bending } from './bending.ts';
import { Styling } from './styling.ts';
import { Words } from './words.ts';
import { TextSizes } from './text-size.ts';
import { Masks } from './masks.ts';

/**
 * Chooses the text right away because the bending methods take no id and work on what is chosen.
 * Both `centre` and `style` are functions, so a call reads the state of that moment; the first
 * finds the text by id, the second needs a selection.
 */
const chosen = async (text: string, ...others: Parameters<typeof board>[0]) => {
  const { bridge } = await board([words('t', text, { fontSize: 40, left: 50, top: 60 }), ...others]);
  bridge.use(Choosing).selectLayer('t');
  const centre = () => {
    const { x, y } = bridge.find('t')!.getCenterPoint();
    return [Math.round(x), Math.round(y)];
  };
  return { bridge, centre, style: () => bridge.selection()!.textStyle! };
};

test('a text goes onto an arc and back where it was, each time in one step', async () => {
  const { bridge, centre, style } = await chosen('Invitation');
  const before = centre();
  await bridge.use(Bending).setCurved(true);
  // The first radius follows from the words: ten letters at a font size of 40 give 400, as lines
  // of six letters give 6 * 40 further down.
  expect([bridge.activeObject()!.type, style().curved!.radius, style().curved!.spacing]).toEqual([
    'curvedText',
    400,
    -1,
  ]);
  // Only the live change names the effect, and only the second one the final radius. Reading 'arc'
  // afterwards shows that a change leaves alone what it doesn't mention.
  bridge.use(Bending).changeCurve({ radius: 120, effect: 'arc' }, { live: true });
  bridge.use(Bending).changeCurve({ radius: 150 });
  expect([centre(), style().curved!.effect]).toEqual([before, 'arc']);
  await bridge.use(Bending).setCurved(false);
  const text = bridge.activeObject() as unknown as FabricText;
  expect([text.type, text.textLines, text.width, centre()]).toEqual(['textbox', ['Invitation'], 200, before]);
  // Going backwards: the first undo takes back the straightening, the second the radius, the third
  // the bending. The live change went into the second step; with a step of its own, something
  // would be left to undo here.
  for (const type of ['curvedText', 'curvedText', 'textbox']) {
    await bridge.undo();
    expect(bridge.find('t')!.type).toBe(type);
  }
  expect(bridge.canUndo()).toBe(false);
});

test('other words on an arc stay on its circle, and a text that repeats them has them, too', async () => {
  // The second text is tied to the first by `qtvFlowObjectId`; nobody edits it directly before its
  // words are compared.
  const { bridge } = await chosen('Invitation', words('f', 'Invitation', { qtvFlowObjectId: 't' }));
  await bridge.use(Bending).setCurved(true);
  bridge.use(Bending).changeCurve({ radius: 120 });
  const text = bridge.find('t') as unknown as CurvedText;
  // Taken once, before the words change. Later distances are measured from this old centre, so a
  // circle that moved along with shorter words would show.
  const middle = text.hub.transform(text.calcTransformMatrix());
  const distances = () =>
    text.letters.map((letter) => {
      // A letter's origin is its middle, so half its height upwards is the middle of its top edge.
      // Its own matrix leads from there into the text, the text's matrix on to the page.
      const top = new Point(0, -letter.height / 2).transform(letter.calcOwnMatrix());
      return Math.round(top.transform(text.calcTransformMatrix()).distanceFrom(middle));
    });
  bridge.use(Styling).apply({ text: 'Party' });
  // One entry for each of the five letters of 'Party', at the radius of 120.
  const onCircle = [120, 120, 120, 120, 120];
  const said = ['t', 'f'].map((id) => (bridge.find(id) as unknown as FabricText).text);
  expect([distances(), ...said]).toEqual([onCircle, 'Party', 'Party']);
  // Now the text changes as one of several chosen elements, where the selection's own transform
  // lies between it and the page. It is dissolved before measuring.
  bridge.use(Choosing).selectAll();
  bridge.use(Words).setTextCase('upper');
  bridge.use(Choosing).deselect();
  expect(distances()).toEqual(onCircle);
});

test('the lines of a text stay lines on an arc, with the colours of their letters, and back', async () => {
  // Keys are the line, then the letter within it: the 'O' of 'One' is red and the last 'o' of
  // 'Two' blue.
  const styles = { 0: { 0: { fill: '#ff0000' } }, 1: { 2: { fill: '#0000ff' } } };
  const { bridge, style } = await chosen('Summer market', words('w', 'One\nTwo', { styles }));
  await bridge.use(Bending).setCurved(true);
  const wrapped = bridge.activeObject() as unknown as CurvedText;
  // The first text had no line break, only a wrap at the box's width; on the arc that wrap becomes
  // a real break.
  expect([wrapped.text, style().curved!.hasLines]).toEqual(['Summer\nmarket', true]);
  // Each line is bent as much as it would be by itself.
  expect([wrapped.radius, style().curved!.max]).toEqual([6 * 40, 6 * 40]);
  bridge.use(Choosing).selectLayer('w');
  await bridge.use(Bending).setCurved(true);
  const { letters } = bridge.activeObject() as unknown as CurvedText;
  expect([letters[0], letters[6]].map((letter) => letter!.styles[0]![0]!.fill)).toEqual([
    '#ff0000',
    '#0000ff',
  ]);
  await bridge.use(Bending).setCurved(false);
  const box = bridge.activeObject() as unknown as FabricText;
  expect([box.textLines, box.styles]).toEqual([['One', 'Two'], styles]);
});

test('the lines of a text become one on a path, with letters so small that it has room on the page', async () => {
  const { bridge } = await chosen('Summer market with music and cake');
  await bridge.use(Bending).setTextPath(true);
  bridge.use(Bending).setTextPathShape({ shape: 'custom' });
  const { left, width } = bridge.activeObject()!.getBoundingRect();
  // The upper bounds keep the text on the page; the lower one catches letters that were made far
  // smaller than they need to be.
  expect([left > 0, left + width < 400, width > 200]).toEqual([true, true, true]);
});

test('a text that is taken off its path has its lines and the size of its letters again', async () => {
  const { bridge, centre } = await chosen('Summer market with music and cake');
  const look = () => {
    const { fontSize, width, textLines } = bridge.activeObject() as unknown as Textbox;
    return [fontSize, width, textLines.length, centre()];
  };
  const before = look();
  await bridge.use(Bending).setTextPath(true);
  // The path takes one long line, so the letters shrink from 40. The size from before has to be
  // remembered for the way back.
  expect(look()[0]).toBeLessThan(40);
  await bridge.use(Bending).setTextPath(false);
  expect(look()).toEqual(before);
  await bridge.use(Bending).setTextPath(true);
  // A size that is set while the text is on its path replaces the remembered one: 30 stays, and 40
  // doesn't come back.
  bridge.use(TextSizes).setTextSize(30);
  await bridge.use(Bending).setTextPath(false);
  expect(look()[0]).toBe(30);
});

test('a text runs along a path, whose form is kept in its record', async () => {
  const { bridge, centre, style } = await chosen('Invitation');
  const before = centre();
  await bridge.use(Bending).setTextPath(true);
  expect(style().path).toMatchObject({
    on: true,
    shape: 'circle',
    radius: 20,
    align: 'center',
    side: 'left',
  });
  const { width } = bridge.activeObject()!;
  bridge.use(Bending).setTextPathShape({ shape: 'wave', waveHeight: 30 });
  expect(bridge.activeObject()!.width).not.toBe(width);
  // No shape is named here, so the wave and its height of 30 from the call before must still be in
  // the stored record.
  bridge.use(Bending).setTextPathShape({ anchors: [1, 2, 3], side: 'right' });
  const [stored] = bridge.serialisePage()!.elements;
  expect(stored).toMatchObject({
    qtvTextPathType: 'wave',
    pathSide: 'right',
    qtvStyles: { pathHeightRadius: 30 },
  });
  expect(centre()).toEqual(before);
  await bridge.use(Bending).setTextPath(false);
  // Off the path, the record reads as a circle again, although the last shape was a wave.
  expect([bridge.activeObject()!.type, style().path!.shape, centre()]).toEqual(['textbox', 'circle', before]);
});

test('what repeats a text, or shows through it, takes the new form too', async () => {
  const { bridge } = await chosen(
    'Hello',
    words('f', 'Hello', { qtvFlowObjectId: 't', qtvFlowObjectPercent: 50 }),
    ...['p', 'q'].map((id) => box(id, { type: 'image', qtvElementType: 'image', src: png(20, 20) })),
  );
  // The mask comes first, then the picture: 't' cuts out 'p', and its repetition 'f' cuts out 'q'.
  await bridge.use(Masks).maskImage('t', 'p');
  await bridge.use(Masks).maskImage('f', 'q');
  bridge.use(Choosing).selectLayer('t');
  await bridge.use(Bending).setCurved(true);
  expect([bridge.find('f')!.type, bridge.activeObject()!.id]).toEqual(['curvedText', 't']);
  // Bending 't' has to reach both clip paths, or the pictures would still show through the
  // straight words. `absolutePositioned` makes a clip path count in page coordinates instead of
  // the picture's own.
  for (const [picture, id] of Object.entries({ p: 't', q: 'f' }))
    expect(bridge.find(picture)!.clipPath).toMatchObject({
      type: 'curvedText',
      id,
      absolutePositioned: true,
    });
});

test('what is no text, or bent in the other way, stays as it is', async () => {
  const { bridge } = await chosen('Hello', box('a'));
  await bridge.use(Bending).setCurved(true);
  // The text is on an arc already, so asking for a path changes nothing; the arc has to be taken
  // off first.
  await bridge.use(Bending).setTextPath(true);
  expect(bridge.activeObject()!.type).toBe('curvedText');
  bridge.use(Choosing).selectLayer('a');
  await bridge.use(Bending).setCurved(true);
  expect(bridge.activeObject()!.type).toBe('rect');
});

test.each([false, true])(
  'an arch that loses a line comes no nearer to what stands beyond its ends',
  async (reverse) => {
    const { bridge } = await chosen('Clara\n& Jonas');
    await bridge.use(Bending).setCurved(true);
    bridge.use(Bending).changeCurve({ radius: 120, reverse });
    // The ends of an arch are at the bottom of its box, those of a reversed one at the top.
    const edge = () => {
      const { top, height } = bridge.find('t')!.getBoundingRect();
      return Math.round(reverse ? top : top + height);
    };
    const before = edge();
    // One line less, then two again. Both are held against the same first edge, so a small shift
    // per change can't add up unseen.
    for (const text of ['Clara & Jonas', 'Clara\n& Jonas']) {
      bridge.use(Styling).apply({ text });
      expect(edge()).toBe(before);
    }
  },
);
