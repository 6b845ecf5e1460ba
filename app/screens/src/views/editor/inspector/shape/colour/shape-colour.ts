/*
 * Tells what colour the chosen shapes have, as a value, in words and as paint for a chip. It is
 * all worked out from the page's selection, and words and paint both ask for a gradient first and
 * a pattern second. The list of separate colours changes live, so components that show it as
 * fields copy it and wait for step before they read it again. Setting a colour is inherited from
 * ChosenColour.
 */
import { computed, Injectable, inject } from '@angular/core';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { colourTakers } from '../../../page/looks/colour-takers.ts';
import { colouredByStroke, fillOf, groupMembers } from '../../../page/paint/element-fill.ts';
import { hex } from '../../../../../controls/colour/colour.ts';
import { chipPaint } from '../../shared/chip-paint.ts';
import { ChosenColour } from '../../shared/colour/chosen-colour.ts';
import { PatternFills } from '../../../page/shapes/pattern-fills.ts';
import { Recolouring } from '../../../page/looks/recolouring.ts';

/** The colour of the chosen shape, or of several elements among which there is no text. */
@Injectable({ providedIn: 'root' })
export class ShapeColour extends ChosenColour {
  readonly #patternFills = inject(PatternFills);
  readonly #recolouring = inject(Recolouring);
  readonly panel = { subject: 'shape', key: 'colour' } as const;

  /** Changes with what is chosen and with each step: until then, rows of colours stand still. */
  readonly step = computed(() => {
    const { page } = this;
    // Joined into a string so that equal contents are equal values; a new array would wake its
    // readers even when nothing in it had changed.
    return [page.selection()?.id, ...page.chosenLayers().map(({ id }) => id), page.historyStep()].join(' ');
  });
  /** Every colour of the chosen shapes, or of a group that is made of parts. */
  readonly all = computed(() => {
    const { svg, parts } = this.page.selection() ?? {};
    // Colours of a drawing go before those of parts. Repeats among the parts are dropped in order
    // of first use: red and blue in one, blue in the next, gives red and blue.
    return svg?.colors ?? [...new Set((parts ?? []).flatMap(({ colors }) => colors))];
  });
  readonly gradient = computed(() => {
    const chosen = this.page.selection();
    // Having nothing chosen counts as plain too, which is why chosen can be read without a check
    // below.
    const isPlain =
      !chosen || chosen.count > 1 || chosen.line || chosen.qtvType === 'group' || this.all().length > 1;
    // Null means that a gradient is not on offer here; one that is merely switched off is still
    // returned.
    return isPlain || !this.prefs.visible('effects') ? null : chosen.effects.gradient;
  });
  /**
   * Does not ask the preference for effects, so a gradient that is on is still named and painted
   * while gradient gives null.
   */
  readonly #isGradient = computed(() => {
    const chosen = this.page.selection();
    return chosen?.count === 1 && chosen.effects.gradient?.on === true;
  });
  readonly #pattern = computed(() => this.#patternFills.patternFillOn());
  readonly value = computed(() => {
    const chosen = this.page.selection();
    // Null says that no single colour describes the selection; words and note then find out why.
    if (!chosen || this.#isGradient() || this.#pattern() || this.all().length > 1) return null;
    return chosen.fillKind === 'color' ? hex(chosen.fill) : null;
  });
  readonly words = computed(() => {
    if (this.#isGradient()) return 'Gradient';
    if (this.#pattern()) return 'Pattern';
    return this.value() ?? (this.#isMixed() ? 'Several colours' : 'None');
  });
  readonly paint = computed(() => {
    const chosen = this.page.selection();
    // False or undefined without a gradient that is on, so the test below lets the other cases
    // through.
    const stops = this.#isGradient() && chosen?.effects.gradient?.stops;
    if (stops)
      return chipPaint(
        stops.map(({ color }) => color),
        true,
      );
    const { color, background } = this.#pattern() ?? {};
    if (this.#pattern()) return stripes(hex(color) ?? '#000000', hex(background) ?? '#ffffff');
    // The list is empty for shapes without separate colours, and then the elements are asked one
    // by one.
    if (this.#isMixed()) return chipPaint(this.all().length ? this.all() : this.#ofEach());
    return chipPaint([this.value()]);
  });
  readonly note = computed(() => {
    // One plain colour needs no explanation, and neither does having none.
    if (this.value() !== null || this.words() === 'None') return null;
    if (this.#wordsAlone()) return 'Several colours: a colour here goes to the words.';
    return 'Several colours, a gradient or a pattern: a colour here makes it one colour.';
  });
  /**
   * The fields above may read this before it is declared, since a computed first runs when
   * something asks for its value.
   */
  readonly #isMixed = computed(() => {
    const isMixed = this.page.selection()?.mixed.includes('fill') === true;
    return this.all().length > 1 || isMixed || this.isColourful();
  });

  /** Whether a colour for what is chosen goes to the words of groups only. */
  #wordsAlone(): boolean {
    const chosen = this.page.selection() ? this.page.chosen() : [];
    const takers = chosen.map((element) => colourTakers(this.page, groupMembers(element)));
    // The length is tested because every is true for an empty list: an element that takes no
    // colour would otherwise count as words.
    return takers.every((members) => members.length > 0 && members.every(isText));
  }

  #ofEach(): (string | null)[] {
    const coloursOf = (element: SceneObject) => {
      // An element coloured by its stroke skips this reading and gives its fill, as does one whose
      // list is empty.
      const parts = colouredByStroke(element) ? null : this.#recolouring.readSvgColors(element)?.colors;
      return parts?.length ? parts : [fillOf(element)];
    };
    // Two red shapes and a blue one give two colours, since repeats are dropped.
    return [...new Set(colourTakers(this.page, this.page.chosen()).flatMap(coloursOf))];
  }
}

/**
 * Hard-edged bands at 45 degrees: 3px of the colour, then 3px of the background, repeating every
 * 6px.
 */
const stripes = (colour: string, background: string): string =>
  `repeating-linear-gradient(45deg, ${colour} 0 3px, ${background} 3px 6px)`;
