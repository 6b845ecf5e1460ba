import { computed, inject, Injectable, signal, type Signal } from '@angular/core';
import { record, type UnknownRecord } from '@vantelle/design-format';

const KEY = 'pellu.prefs';

/** Storage may be switched off, full or damaged: everything then starts with its usual settings. */
function stored(): UnknownRecord {
  try {
    return record(JSON.parse(localStorage.getItem(KEY) ?? 'null'));
  } catch {
    return {};
  }
}

function store(record: UnknownRecord): void {
  try {
    localStorage.setItem(KEY, JSON.stringify(record));
  } catch {
    // The settings hold as long as the window is open.
  }
}

/** A setting of the person's: its name in the stored record, and the reader that keeps any value within its limits. */
export interface Preference<Value> {
  name: string;
  /** What `undefined` reads as is the usual value. */
  read(stored: unknown): Value;
}

/** The record that holds the settings of all features. What nobody here reads stays as it was stored. */
@Injectable({ providedIn: 'root' })
export class Preferences {
  readonly #record = signal(stored());
  readonly record = this.#record.asReadonly();

  /** Stores the fields at once; one that is undefined has its usual value again. */
  store(fields: UnknownRecord): void {
    this.#record.update((before) => ({ ...before, ...fields }));
    store(this.#record());
  }
}

/** A setting as the feature that declares it uses it. */
export interface KeptValue<Value> extends Signal<Value> {
  /** Stores the value, within its limits. */
  set(value: Value): void;
}

/** Reads and keeps a setting; called where services are injected. */
export function preference<Value>({ name, read }: Preference<Value>): KeptValue<Value> {
  const preferences = inject(Preferences);
  // Another setting comes with a new record, and the same field.
  const field = computed(() => preferences.record()[name]);
  const value = computed(() => read(field()));
  return Object.assign(value, { set: (next: Value) => preferences.store({ [name]: read(next) }) });
}
