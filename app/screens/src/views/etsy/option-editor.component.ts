import {
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import {
  colourCode,
  combinationsProblem,
  countCombinations,
  isColourOption,
  MAX_COMBINATIONS,
  MAX_OPTIONS,
  MAX_VALUES,
  optionKey,
  presetFor,
  splitList,
  toggleValue,
  type TypeOption,
} from '@vantelle/selling/products/index';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { focusLast } from '../../controls/keys-and-pointer/focus-last.ts';

const keyOf = (name: string): string => optionKey(name).toLowerCase();

/** The values of an option to press: those of its preset, then the seller's own. */
function valuesOf({ name, values }: TypeOption, presets: readonly TypeOption[]) {
  const offered = presetFor(presets, name)?.values ?? [];
  return [...new Set([...offered, ...values])].map((value) => ({
    value,
    isOn: values.includes(value),
    hex: isColourOption(name) ? colourCode(value) : null,
  }));
}

/** What a buyer chooses between. Every combination is a variant; the limits are those of products unless others are given. */
@Component({
  selector: 'pellu-option-editor',
  imports: [Icon],
  templateUrl: './option-editor.component.html',
  styleUrl: './option-editor.component.css',
})
export class OptionEditor {
  readonly options = input.required<readonly TypeOption[]>();
  /** Ready-made options to tick values of. */
  readonly presets = input<readonly TypeOption[]>([]);
  readonly most = input(MAX_OPTIONS);
  readonly mostValues = input(MAX_VALUES);
  readonly mostVariants = input(MAX_COMBINATIONS);
  /** Whether ready-made options go once they are used; else they show, and can't be chosen again. */
  readonly hidesUsed = input(false);
  /** The whole list after an edit. */
  readonly changed = output<TypeOption[]>();
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #injector = inject(Injector);
  /** What the next edit goes on from: `options` follow an edit only once the window is drawn, and fast keys come before that. */
  readonly #latest = linkedSignal(() => this.options());
  /** Why the last edit wasn't taken; empty when it was. */
  protected readonly refusal = signal('');
  protected readonly rows = computed(() =>
    this.options().map((option) => ({ ...option, choices: valuesOf(option, this.presets()) })),
  );
  protected readonly canAdd = computed(() => this.options().length < this.most());
  protected readonly offered = computed(() =>
    this.presets()
      .map(({ name }) => ({ name, isUsed: this.#isTaken(name) }))
      .filter(({ isUsed }) => !isUsed || !this.hidesUsed()),
  );
  protected readonly problem = computed(() =>
    combinationsProblem(countCombinations(this.options()), this.mostVariants()),
  );
  protected readonly count = computed(() => counted(countCombinations(this.options()), 'variant'));

  #isTaken = (name: string, except = -1): boolean =>
    this.#latest().some((option, at) => at !== except && keyOf(option.name) === keyOf(name));

  #change(options: TypeOption[]): void {
    this.#latest.set(options);
    this.changed.emit(options);
  }

  #replace(at: number, option: TypeOption): void {
    this.refusal.set('');
    this.#change(this.#latest().with(at, option));
  }

  protected add(name = ''): void {
    this.#change([...this.#latest(), { name, values: [] }]);
    focusLast(name ? '.values > input' : '.name', this.#host, this.#injector);
  }

  protected remove(at: number): void {
    this.refusal.set('');
    this.#change(this.#latest().toSpliced(at, 1));
  }

  protected rename(at: number, field: HTMLInputElement): void {
    const name = field.value.trim();
    const option = this.#latest()[at]!;
    if (!name || !this.#isTaken(name, at)) return this.#replace(at, { ...option, name });
    this.refusal.set(`There is already an option called “${name}”.`);
    field.value = option.name;
  }

  protected toggle(at: number, value: string): void {
    this.#take(at, [value]);
  }

  /** Adds what was typed, one value or several with commas between them. What can't be added stays in its field. */
  protected addOwn(at: number, field: HTMLInputElement): void {
    const { values } = this.#latest()[at]!;
    const typed = splitList(field.value).filter((value) => !values.includes(value));
    if (this.#take(at, typed)) field.value = '';
  }

  /** Whoever ends a value with Tab types the next one: only from the empty field does it lead on, to what removes the option. */
  protected goOn(at: number, field: HTMLInputElement, tab: Event): void {
    if (!field.value.trim()) return;
    this.addOwn(at, field);
    if (!field.value) tab.preventDefault();
  }

  #take(at: number, pressed: readonly string[]): boolean {
    const option = this.#latest()[at]!;
    const preset = presetFor(this.presets(), option.name);
    const next = pressed.reduce((changed, value) => toggleValue(changed, value, preset), option);
    const over = next.values.length - this.mostValues();
    if (over <= 0) this.#replace(at, next);
    else this.refusal.set(`An option has at most ${this.mostValues()} values: leave out ${over}.`);
    return over <= 0;
  }
}
