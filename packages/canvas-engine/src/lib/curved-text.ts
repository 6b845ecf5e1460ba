import { number, numeric } from '@vantelle/design-format';
import { ownReach } from '../groups/group-reach.ts';
import { clearOutline, drawAsOne, evenOutline } from '../looks/one-tone.ts';
import { outlineWeight, withOwnOpacity } from '../looks/style-passes.ts';
import { classRegistry, FabricText, holding, Point, type TSVGReviver, util } from '../scene.ts';
import { isLeftward, orderOf } from '../text-order/line-order.ts';
import { Letter, type LetterRecord, type SvgPart } from './letter.ts';
import { keepStoredCentre } from './stored-centre.ts';
import { isDistorted, shareOfSize, warpOf } from './warps.ts';

/** What changes where the letters stand, besides the font. */
const BEND_KEYS = [
  'radius',
  'spacing',
  'reverse',
  'effect',
  'range',
  'smallFont',
  'largeFont',
  'distortLean',
  'distortSlant',
];
const BEND_DEFAULTS = { reverse: false, effect: 'curved', smallFont: 10, largeFont: 30 };
const STORED_KEYS = [
  'radius',
  'spacing',
  'disableCaching',
  'reverse',
  'effect',
  'range',
  'smallFont',
  'largeFont',
];

/** What the letters take over from the text each time that they are drawn. */
const PAINT_KEYS = [
  'fontWeight',
  'fill',
  'stroke',
  'strokeWidth',
  'paintFirst',
  'strokeDashArray',
  'strokeDashOffset',
  'strokeLineCap',
  'strokeLineJoin',
  'strokeMiterLimit',
  'underline',
  'overline',
  'linethrough',
  'textBackgroundColor',
] as const;

/** What is drawn with letters, and what asks for it. */
const LINES = {
  marks: 'textBackgroundColor',
  underline: 'underline',
  overline: 'overline',
  linethrough: 'linethrough',
} as const;

/**
 * A text whose letters are set one by one along a curve. Its lines are joined to one, unless its looks say `curvedLines`:
 * then each stands on a curve of its own. Its letters are spaced by their tops, each by itself, unless its looks say
 * `curvedBaseline`: then they are kerned, and spaced where they stand.
 */
export class CurvedText extends FabricText {
  static override type = 'curvedText';
  static override textLayoutProperties = [...FabricText.textLayoutProperties, ...BEND_KEYS];
  static override cacheProperties = [...FabricText.cacheProperties, ...BEND_KEYS];

  declare radius: number;
  declare spacing: number;
  declare reverse: boolean;
  declare effect: string;
  declare smallFont: number;
  declare largeFont: number;
  /** Per cent, −100 to 100. Stored in the looks record, as is the slant. */
  declare distortLean?: number;
  /** Degrees, −60 to 60. */
  declare distortSlant?: number;
  /** One text for each character, in order, placed about the middle of the whole. */
  declare letters: Letter[];
  /** What the letters stand round, measured from the middle of the whole: that itself for a straight line. */
  declare hub: Point;

  static override getDefaults(): Record<string, unknown> {
    return { ...super.getDefaults(), ...BEND_DEFAULTS };
  }

  static override async fromObject(record: object): Promise<never> {
    return keepStoredCentre((await super.fromObject(record)) as CurvedText, record) as never;
  }

  constructor(text: string, options?: object) {
    super(text, { ...BEND_DEFAULTS, ...options } as object);
  }

  /** Changes what the text says, and lays out its letters anew even when that is the same. */
  setText(text: string): void {
    this.set('text', text);
  }

  /** The letters are counted in one line: a line break counts as a blank. */
  override _splitTextIntoLines(text: string): ReturnType<FabricText['_splitTextIntoLines']> {
    return super._splitTextIntoLines(text.replaceAll('\n', ' '));
  }

  override initDimensions(): void {
    this._splitText();
    this._clearCache();
    this.dirty = true;
    const line = this._textLines[0]!;
    const rows = this.rows();
    const places = new Map(
      rows.flatMap((row) => row.map((index, at) => [index, row.length > 1 ? at / (row.length - 1) : 0])),
    );
    this.letters = line.map((character, index) => this.makeLetter(character, index, places.get(index) ?? 0));
    rows.forEach((row, at) => this.arrangeLetters(row, at, rows.length));
    this.letters.forEach((letter, index) => {
      if (places.has(index)) return;
      const { left, top, angle } = this.letters[index - 1] ?? this.letters[rows.flat()[0] ?? 0]!;
      letter.set({ left, top, angle });
    });
    this.fitBox();
  }

  /** The letters of each line, from left to right. */
  lines(): Letter[][] {
    return this.rows().map((row) => row.map((index) => this.letters[index]!));
  }

  /** The letters of each line by their place in the text, from left to right. Line breaks are in none. */
  private rows(): number[][] {
    const line = this._textLines[0]!;
    const drawn = orderOf(this, 0)?.drawn ?? line.map((_character, index) => index);
    const characters = this.qtvStyles?.curvedLines ? this.graphemeSplit(this.text) : [];
    const breaks = characters.flatMap((character, index) => (character === '\n' ? index : []));
    return [...breaks, line.length].map((end, at) => {
      const start = at ? breaks[at - 1]! : -1;
      return drawn.filter((index) => index > start && index < end);
    });
  }

  /** What a bend key says, or the looks record where the stored text itself says nothing. */
  private distortion(key: 'distortLean' | 'distortSlant'): number {
    return isDistorted(this.effect) ? (numeric(this[key] ?? this.qtvStyles?.[key]) ?? 0) : 0;
  }

  private makeLetter(character: string, index: number, place: number): Letter {
    const { fontFamily, fontWeight, fontStyle, fontSize, smallFont, largeFont } = this;
    const { fontSize: ownSize = fontSize, ...style } = this.styles[0]?.[index] ?? {};
    const { size } = warpOf(this.effect);
    const small = number(smallFont, 10);
    const large = number(largeFont, 30);
    const graded = size ? small + (large - small) * size(place) : fontSize;
    const share = (ownSize / fontSize || 1) * shareOfSize(this.distortion('distortLean'), place);
    const letter = new Letter(character, {
      fontFamily,
      fontWeight,
      fontStyle,
      fontSize: graded * share,
      styles: { 0: { 0: style } },
      originX: 'left',
      originY: 'top',
      strokeWidth: 0,
      skewX: -this.distortion('distortSlant'),
      ...this.letterForm(index),
    });
    letter.owner = this;
    return letter;
  }

  /** What a letter has from its neighbours, in a line that runs from right to left somewhere. */
  private letterForm(index: number): object {
    const line = this._textLines[0]!;
    const order = orderOf(this, 0);
    if (!order) return {};
    const direction = isLeftward(order, index) ? 'rtl' : 'ltr';
    return { direction, neighbours: [line[index - 1], line[index + 1]] };
  }

  /** How far the font moves a letter away from the one before it. */
  private kernOf(index: number): number {
    if (orderOf(this, 0)) return 0;
    const letter = this._textLines[0]![index]!;
    const before = this._textLines[0]![index - 1]!;
    const [style, styleBefore] = [index, index - 1].map((at) => this.getCompleteStyleDeclaration(0, at));
    const { kernedWidth, width } = this._measureChar(letter, style!, before, styleBefore!);
    return ((kernedWidth - width) * this.letters[index]!.fontSize) / style!.fontSize;
  }

  /** Sets a line's letters on their curve. */
  private arrangeLetters(row: readonly number[], at: number, count: number): void {
    const baselineOf = (height: number) => height * (1 - this._fontSizeFraction);
    const letters = row.map((index) => this.letters[index]!);
    const onBaseline = this.qtvStyles?.curvedBaseline === true;
    const boxes = letters.map(({ width, height }, place) => ({
      width,
      height,
      baseline: baselineOf(height),
      kern: onBaseline && place ? this.kernOf(row[place]!) : 0,
    }));
    // Without a radius the arch is as flat as the editor offers it.
    const radius = numeric(this.radius) || Math.max(2, this.letters.length) * this.fontSize;
    const high = Math.max(...this.letters.map(({ height }) => height)) * this.lineHeight;
    const lines = { before: at * high, after: (count - 1 - at) * high };
    const spacing = numeric(this.spacing) ?? 0;
    const bend = { radius, spacing, reverse: this.reverse, onBaseline, ...lines };
    const usual = baselineOf(this.fontSize * this._fontSizeMult);
    const places = warpOf(this.effect).arrange(boxes, bend, usual);
    letters.forEach((letter, index) => letter.placeAt(places[index]!, boxes[index]!.baseline));
  }

  /** Takes the size of all letters together and measures their places from its middle. */
  private fitBox(): void {
    this.hub = new Point();
    const corners = this.letters.flatMap((letter) => letter.corners());
    if (corners.length === 0)
      return void Object.assign(this, { width: this.fontSize / 2, height: this.fontSize });
    const { left, top, width, height } = util.makeBoundingBoxFromPoints(corners);
    for (const letter of this.letters) {
      letter.left -= left + width / 2;
      letter.top -= top + height / 2;
    }
    if (warpOf(this.effect).isRound) this.hub = new Point(-left - width / 2, -top - height / 2);
    Object.assign(this, { width, height });
  }

  /** The letters in the paint that the text has now; a look that draws the text again changes it for the moment. */
  private paintedLetters(): Letter[] {
    const paint = Object.fromEntries(PAINT_KEYS.map((key) => [key, this[key]]));
    Object.assign(paint, outlineWeight(this));
    for (const letter of this.letters) Object.assign(letter, paint);
    return this.letters;
  }

  /** All outlines are drawn before the first letter, or after the last, so that none lies on its neighbour. */
  override _render(context: CanvasRenderingContext2D): void {
    const letters = this.paintedLetters();
    const each = (draw: (letter: Letter) => void, to = context) =>
      letters.forEach((letter) => letter.inPlace(to, draw));
    const clear = clearOutline(this);
    const drawOutlines = () => {
      if (!clear) return each((letter) => letter._renderTextStroke(context));
      for (const letter of letters) letter.stroke = clear.solid;
      const { x, y } = ownReach(this);
      const reach = { frame: context.getTransform(), x, y };
      drawAsOne(context, clear.opacity, (to) => each((letter) => letter._renderTextStroke(to), to), reach);
    };
    const drawLetters = () => each((letter) => letter._renderTextFill(context));
    each((letter) => letter._renderTextLinesBackground(context));
    each((letter) => letter._renderTextDecoration(context, 'underline'));
    const steps = [drawLetters, drawOutlines];
    for (const step of this.paintFirst === 'stroke' ? steps.toReversed() : steps) step();
    for (const line of ['overline', 'linethrough'] as const)
      each((letter) => letter._renderTextDecoration(context, line));
  }

  /** A shadow is that of the whole: drawn letter by letter, each would fall on the one before. */
  override needsItsOwnCache(): boolean {
    return super.needsItsOwnCache() || !!this.shadow;
  }

  override toSVG(reviver?: TSVGReviver): string {
    const letters = withOwnOpacity(this, () => this.lettersSvg());
    const pieces = ['<g ', 'COMMON_PARTS', '>\n', letters, '</g>\n'];
    return holding(this, { fill: null, stroke: null }, () => this._createBaseSVGMarkup(pieces, { reviver }));
  }

  /** In the order of the canvas, where no letter hides the lines of its neighbours. */
  private lettersSvg(): string {
    const letters = this.paintedLetters();
    const write = (written: SvgPart, paint = {}) =>
      letters.map((letter) => holding(letter, { written, ...paint }, () => letter.toSVG()));
    const lines = (...parts: (keyof typeof LINES)[]) =>
      parts
        .filter((part) => this.get(LINES[part]) || this.styleHas(LINES[part]))
        .flatMap((part) => write(part));
    const clear = clearOutline(this);
    const outlines = () =>
      evenOutline(clear, write('letters', { fill: '', ...(clear && { stroke: clear.solid }) }).join(''));
    const outlined =
      this.stroke && this.strokeWidth
        ? [() => write('letters', { stroke: null }), outlines]
        : [() => write('letters')];
    const layers = this.paintFirst === 'stroke' ? outlined.toReversed() : outlined;
    return [
      ...lines('marks', 'underline'),
      ...layers.flatMap((layer) => layer()),
      ...lines('overline', 'linethrough'),
    ].join('');
  }

  /** The style of the group around the letters. */
  override getSvgStyles(): string {
    return `opacity: ${number(this.opacity, 1)}; ${this.getSvgFilter()}${this.visible ? '' : ' visibility: hidden;'}`;
  }

  override toClipPathSVG(): string {
    const whole = this.calcTransformMatrix();
    return this.letters.map((letter) => letter.maskSvg(whole)).join('');
  }

  override toObject(keys: any[] = []): any {
    return super.toObject([...STORED_KEYS, ...keys] as never[]);
  }

  /** The letters as records of plain texts, in order, each placed by its centre about the middle of the whole. */
  toLetters(): { objects: LetterRecord[] } {
    return { objects: this.paintedLetters().map((letter) => letter.record()) };
  }
}

classRegistry.setClass(CurvedText);
