import { computed, DestroyRef, effect, inject, Injectable, Injector, signal, untracked } from '@angular/core';
import { preference } from '../preferences/preferences.ts';
import { EscapeStack } from '../../controls/floating/escape-stack.ts';
import { keyOwner } from '../../controls/keys-and-pointer/key-owner.ts';
import type { Command } from './command.ts';
import {
  comboFromEvent,
  comboLabel,
  comboOf,
  dialogShown,
  isMac,
  modPressed,
  readCombo,
  takesBack,
} from '../../controls/keys-and-pointer/keys.ts';
import { LateKeys } from './late-keys.ts';
import { OWN_KEYS } from './own-keys.ts';

/** Words that are typed on a stage, where no field of the page shows them. */
export interface TypedWords {
  isEditingText(): boolean;
  /** The field behind the words, which has the keyboard. */
  typedField(): HTMLElement | null;
  /** Some were typed that the text itself takes back. */
  hasNewWords(): boolean;
  /** A new text waits for its words. */
  expectsWords(): boolean;
  /** The next letter begins to write. */
  takesLetters(): boolean;
  startTyping(): void;
  /** Writes what the browser no longer does; it belongs to the words that are typed on. */
  typeLetter(letter: string): void;
}

/** Words for a text that has yet to come to the stage. */
export interface EarlyTyping {
  isAwaited(): boolean;
  type(key: string): void;
}

/** A screen with keys of its own. */
export interface KeyScreen {
  isShown(): boolean;
  commands: readonly Command[];
  /** What is under way there may take a key before the commands do; answers what the key then does. */
  take?(event: KeyboardEvent): (() => unknown) | null;
  typing?: TypedWords;
  early?: EarlyTyping;
  /** What the next keys mean is still on its way, such as another page: they wait for it. */
  isAwaited?(): boolean;
}

/** A command with the keys that it has now. */
export interface Shortcut extends Omit<Command, 'combos'> {
  /** The person's own, or the built-in ones. */
  combos: readonly string[];
  /** As people read them. */
  keys: string;
}

export interface HelpGroup {
  group: string;
  rows: { id: string; label: string; keys: string }[];
}

/** What a key does; null when it belongs to somebody else. */
type Taken = (() => unknown) | null;

const OWN_ARROWS = new Set(['ArrowLeft', 'ArrowRight', 'Home', 'End']);
const BUTTONS = 'button, summary';
/** A button that was reached with the keyboard is pressed with them, whatever is under way. */
const PRESSES = new Set([' ', 'Enter']);
/** These belong to the control that has the focus, plain buttons included. */
const MOVES_AND_PRESSES = new Set(['Tab', 'Enter']);
const ARROWS = '← ↑ → ↓';
/** The arrows of all four directions stand in one row. */
const MOVE_KEYS: Readonly<Record<string, string>> = {
  'Move 1 px': ARROWS,
  'Move 10 px': `${isMac ? '⇧' : 'Shift+'}${ARROWS}`,
};

/** The combinations of a command: the person's own, or the built-in ones. */
const combosOf = ({ combos, keepsKeys }: Command, own: string | undefined): readonly string[] => {
  const keys = own === undefined ? null : readCombo(own);
  return keys ? [comboOf(keys), ...(keepsKeys ? combos : [])] : combos;
};

/** The keys of the window's screens: runs their commands, and lets people choose others. */
@Injectable({ providedIn: 'root' })
export class ShortcutService {
  readonly #own = preference(OWN_KEYS);
  readonly #escapes = inject(EscapeStack);
  readonly #injector = inject(Injector);
  readonly #screens = signal<readonly KeyScreen[]>([]);
  /** The screen that has the keys now. */
  readonly #shown = computed(() => this.#screens().find((screen) => screen.isShown()));
  /** What the settings and the help speak of while no such screen shows. */
  readonly #commands = computed(() => (this.#shown() ?? this.#screens()[0])?.commands ?? []);

  readonly #late = new LateKeys();
  /** How many commands are still on their way to what the next keys mean. */
  readonly #leading = signal(0);
  readonly #isAwaited = computed(() => this.#leading() > 0 || this.#shown()?.isAwaited?.() === true);

  readonly list = computed<readonly Shortcut[]>(() =>
    this.#commands().map((command) => {
      const combos = combosOf(command, this.#own()[command.id]);
      return { ...command, combos, keys: comboLabel(combos[0]!) };
    }),
  );

  /** What the button of a command says: what it does, with its keys. */
  titleOf(id: string): string {
    const command = this.list().find((shortcut) => shortcut.id === id);
    return command ? `${command.label} (${command.keys})` : '';
  }

  /** How many commands have keys of the person's own. */
  readonly customised = computed(() => this.#commands().filter(({ id }) => this.isOwn(id)).length);

  /** One row for each thing that a key does, under its group. */
  readonly help = computed<readonly HelpGroup[]>(() => {
    const seen = new Set<string>();
    const rows = this.list().filter(({ group, label }) => {
      const row = `${group}\n${label}`;
      return !seen.has(row) && seen.add(row);
    });
    return [...Map.groupBy(rows, ({ group }) => group)].map(([group, commands]) => ({
      group,
      rows: commands.map(({ id, label, keys }) => ({ id, label, keys: MOVE_KEYS[label] ?? keys })),
    }));
  });

  #isByKey = false;

  constructor() {
    const end = new AbortController();
    const options = { capture: true, signal: end.signal };
    document.addEventListener('keydown', this.#press, options);
    document.addEventListener('pointerdown', this.#point, options);
    inject(DestroyRef).onDestroy(() => end.abort());
    effect(() => {
      this.#shown();
      untracked(() => this.#late.forget());
    });
    effect(() => {
      if (!this.#isAwaited()) untracked(() => this.#late.goOn(this.#isAwaited, this.#shown()?.typing));
    });
  }

  /** Gives a screen its keys; answers what takes them away again. */
  attach(screen: KeyScreen): () => void {
    this.#screens.update((all) => [...all, screen]);
    return () => this.#screens.update((all) => all.filter((one) => one !== screen));
  }

  /** The combination that people are shown for a command; empty for an unknown one. */
  comboFor(id: string): string {
    return this.list().find((shortcut) => shortcut.id === id)?.combos[0] ?? '';
  }

  /** Whether a command has keys of the person's own. */
  isOwn(id: string): boolean {
    return Boolean(this.#own()[id]);
  }

  /** Its keys as people read them. */
  keysFor(id: string): string {
    return this.list().find((shortcut) => shortcut.id === id)?.keys ?? '';
  }

  /** The other command that a combination runs now. */
  conflict(id: string, combination: string): Shortcut | undefined {
    return this.list().find((shortcut) => shortcut.id !== id && shortcut.combos.includes(combination));
  }

  /** Gives a command keys of the person's own, or its built-in ones back. Another command that has them keeps them and is answered. */
  rebind(id: string, combination?: string): Shortcut | undefined {
    const wanted = combination
      ? [combination]
      : (this.#commands().find((command) => command.id === id)?.combos ?? []);
    const [taken] = wanted.flatMap((combo) => this.conflict(id, combo) ?? []);
    if (taken) return taken;
    const { [id]: _before, ...others } = this.#own();
    this.#own.set(combination ? { ...others, [id]: combination } : others);
    return undefined;
  }

  resetAll(): void {
    this.#own.set({});
  }

  /** Whether the person has got to where they are with Tab. */
  isByKey(): boolean {
    return this.#isByKey;
  }

  /** Sees every key before the page's own elements do. */
  readonly #press = (event: KeyboardEvent): void => {
    this.#isByKey ||= event.key === 'Tab';
    if (!this.#shown() || event.isComposing) return;
    const run = this.#taker(event);
    // The browser's own undo would change whichever field was typed into last, and so the page.
    if (!run && takesBack(event) && keyOwner(event) !== 'text') event.preventDefault();
    if (!run) return;
    event.stopImmediatePropagation();
    event.preventDefault();
    void run();
  };

  readonly #point = (): void => {
    this.#late.forget();
    this.#isByKey = false;
  };

  #taker(event: KeyboardEvent): Taken {
    const screen = this.#shown()!;
    const typing = screen.typing?.isEditingText() ? screen.typing : null;
    const combination = comboFromEvent(event);
    const command = this.list().find(({ combos }) => combos.includes(combination ?? ''));
    const isEverywhere = command?.reach === 'everywhere' && typesNothing(event) && !dialogShown();
    if (isEverywhere && !command.leads) return this.#runner(command);
    const isMeant = event.target === typing?.typedField() || (!isOwned(event) && isForStage(event));
    if (combination && isMeant && !dialogShown() && this.#late.areBefore())
      return () => this.#late.add(event);
    // The stack hears the key by itself, but not from a text that is being typed on the page.
    if (event.key === 'Escape' && this.#escapes.any())
      return typing && (screen.take?.(event) ?? (() => this.#escapes.closeTop()));
    if (dialogShown()) return null;
    if (isEverywhere) return this.#runner(command);
    return typing
      ? this.#whileTyping(event, screen, typing, command)
      : this.#onScreen(event, screen, command);
  }

  /** What a key does while words are typed on the stage: nearly all are for them. */
  #whileTyping(event: KeyboardEvent, screen: KeyScreen, typing: TypedWords, command?: Shortcut): Taken {
    if (event.key === 'Escape') return screen.take?.(event) ?? (command ? this.#runner(command) : null);
    const isTyped = event.target === typing.typedField();
    const isOwn = isTyped ? typing.hasNewWords() : keyOwner(event) === 'text';
    return command?.reach === 'texts' && !isOwn ? this.#runner(command) : null;
  }

  /** What it does otherwise: fields and what is under way come before the commands. */
  #onScreen(event: KeyboardEvent, screen: KeyScreen, command?: Shortcut): Taken {
    const { early, take, typing } = screen;
    if (isOwned(event)) return null;
    if (early?.isAwaited() && writes(event)) return () => early.type(event.key);
    if (PRESSES.has(event.key) && controlOf(event)?.matches(BUTTONS)) return null;
    const taken = take?.(event);
    if (taken) return taken;
    const isMeant = isForStage(event, command);
    if (!command && !this.#isAwaited() && typesLetter(event) && typing?.takesLetters()) typing.startTyping();
    if (isMeant && this.#isAwaited() && (command ? !command.leafs : typesLetter(event)))
      return () => this.#late.add(event);
    // All that a new text waits for is its words.
    if (comboFromEvent(event) === 'mod+KeyA' && typing?.expectsWords()) return () => typing.startTyping();
    const canRun = isMeant && command?.canRun?.((type) => this.#injector.get(type)) !== false;
    return command && canRun ? this.#runner(command) : null;
  }

  #runner({ run, leads }: Shortcut): () => unknown {
    return () => {
      const work = run((type) => this.#injector.get(type));
      if (leads) this.#lead(work);
    };
  }

  /** Lets the next keys wait for what is under way. */
  #lead(work: unknown): void {
    this.#leading.update((count) => count + 1);
    const end = (): void => this.#leading.update((count) => count - 1);
    void Promise.resolve(work).then(end, end);
  }
}

/** A person's own key for a command may be one that a text needs. */
const typesNothing = (event: KeyboardEvent): boolean => modPressed(event) || /^F\d/.test(event.code);

/** Nobody holds a modifier for a button. */
const isPlain = (event: KeyboardEvent): boolean => !modPressed(event) && !event.altKey;

/** "Process" is a key that begins to compose with an input method. */
const typesLetter = (event: KeyboardEvent): boolean =>
  /^(.|Process)$/u.test(event.key) && event.key !== ' ' && isPlain(event);

const writes = (event: KeyboardEvent): boolean => /^(.|Backspace|Enter)$/u.test(event.key) && isPlain(event);

/** They have no use for Escape. */
const LEAVES_ESCAPE = 'input:is([type=range], [type=checkbox], [type=radio])';

/** A field keeps its keys; other controls give those with the command modifier away. */
function isOwned(event: KeyboardEvent): boolean {
  if (event.key === 'Escape' && (event.target as Element).matches(LEAVES_ESCAPE)) return false;
  const owner = keyOwner(event);
  if (owner === 'text' || (owner === 'control' && !modPressed(event))) return true;
  const arrows = (event.target as Element).closest<HTMLElement>('[data-own-arrows]')?.dataset['ownArrows'];
  return arrows === 'grid' ? /^(Arrow|Home|End)/.test(event.key) : arrows === '' && OWN_ARROWS.has(event.key);
}

/** Whether a key means what is on the stage, and not the button or the window that it is heard from. */
function isForStage(event: KeyboardEvent, command?: Shortcut): boolean {
  // What stands there for something chosen leaves the keys to that.
  const leaves = command?.reach !== 'controls' && isPlain(event);
  if (leaves && controlOf(event)?.matches(':not([data-is-chosen])')) return false;
  return !MOVES_AND_PRESSES.has(event.key) || isOnBoard(event);
}

/** What the keyboard gets to beside the page: buttons, the edge of a panel, a clip on its track. */
const controlOf = ({ target }: Event): Element | null =>
  (target as Element).closest(`${BUTTONS}, [tabindex='0']:not([data-board])`);

/** The heading has the focus where nothing else is left to have it. */
const isOnBoard = ({ target }: KeyboardEvent): boolean =>
  target === document.body || (target as Element).matches('canvas, [data-board], h1');
