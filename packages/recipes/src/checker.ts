import { isRecord, type UnknownRecord } from '@vantelle/design-format/records';
import { COLOR, type RecipeIssue } from './types.ts';

/** A link, or the path of a file. */
export const REFERENCE = /^\s*(?:[a-z][a-z\d+.-]{1,20}:|\/|\.\.?\/|~\/|\\\\|[a-z]:\\)/i;

interface TextRule {
  required?: boolean;
  max?: number;
  /** The text is only words to show, so it may look like a link. */
  reference?: boolean;
}

interface NumberRule {
  required?: boolean;
  min?: number;
  max?: number;
}

const isGiven = (value: unknown): boolean => value !== undefined && value !== null;

const within = (path: string, key: string): string => (path ? `${path}.${key}` : key);

const plain = (count: number): string => count.toLocaleString('en');

/** Tells of a list that is longer than it may be. */
export const tooMany = (count: number, what: string, max: number): string =>
  `There are ${plain(count)} ${what}, and Vantelle takes up to ${plain(max)}.`;

/** So many problems are told: a recipe of a few megabytes can have millions. */
const MOST_ISSUES = 1000;

/** Ends the checks of a recipe that has more problems than are told. */
export class TooManyIssues extends Error {}

/** Collects what is wrong with a recipe. Each check gives the value that passed, else undefined. */
export class Checker {
  readonly issues: RecipeIssue[] = [];

  error(path: string, code: string, message: string): undefined {
    this.issues.push({ path, code, severity: 'error', message });
    if (this.issues.length >= MOST_ISSUES) throw new TooManyIssues();
  }

  warn(path: string, code: string, message: string): void {
    if (this.issues.length < MOST_ISSUES) this.issues.push({ path, code, severity: 'warning', message });
  }

  obj(value: unknown, path: string, what: string): UnknownRecord | undefined {
    if (isRecord(value)) return value;
    const code = value === undefined ? 'MISSING' : 'WRONG_TYPE';
    return this.error(path, code, `${what} is missing or is not an object.`);
  }

  list(value: unknown, path: string, what: string, max = Infinity): unknown[] {
    if (!isGiven(value)) return [];
    if (!Array.isArray(value)) {
      this.error(path, 'WRONG_TYPE', `${what} should be a list.`);
      return [];
    }
    if (value.length > max) this.error(path, 'TOO_MANY', tooMany(value.length, what, max));
    return value.length > max ? value.slice(0, max) : value;
  }

  str(record: UnknownRecord, key: string, at: string, rule: TextRule = {}): string | undefined {
    const { required, max = 200, reference } = rule;
    const value = record[key];
    const path = within(at, key);
    if (!isGiven(value) || value === '')
      return required ? this.error(path, 'MISSING', `${key} is missing.`) : undefined;
    if (typeof value !== 'string') return this.error(path, 'WRONG_TYPE', `${key} should be text.`);
    if (value.length > max) return this.error(path, 'BAD_VALUE', `${key} is longer than ${max} characters.`);
    if (reference || !REFERENCE.test(value)) return value;
    const looks = `${key} looks like a link or a file path (“${value.slice(0, 40)}”).`;
    const why = 'Recipes cannot refer to anything outside themselves.';
    return this.error(path, 'UNSAFE_REFERENCE', `${looks} ${why}`);
  }

  num(record: UnknownRecord, key: string, at: string, rule: NumberRule = {}): number | undefined {
    const { required, min = -Infinity, max = Infinity } = rule;
    const value = record[key];
    const path = within(at, key);
    if (!isGiven(value)) return required ? this.error(path, 'MISSING', `${key} is missing.`) : undefined;
    if (typeof value !== 'number' || !Number.isFinite(value))
      return this.error(path, 'WRONG_TYPE', `${key} should be a number.`);
    if (value < min) return this.error(path, 'BAD_VALUE', `${key} should be at least ${min}.`);
    return value > max ? this.error(path, 'BAD_VALUE', `${key} should be at most ${max}.`) : value;
  }

  color(record: UnknownRecord, key: string, at: string): string | undefined {
    const value = record[key];
    if (!isGiven(value)) return undefined;
    if (typeof value === 'string' && COLOR.test(value)) return value;
    const written = JSON.stringify(value).slice(0, 30);
    const message = `${key} should be a colour like #2b2b2b or transparent, not ${written}.`;
    return this.error(within(at, key), 'BAD_COLOR', message);
  }

  oneOf<Choice>(
    record: UnknownRecord,
    key: string,
    at: string,
    allowed: readonly Choice[],
  ): Choice | undefined {
    const value = record[key];
    if (!isGiven(value) || allowed.includes(value as Choice)) return (value ?? undefined) as Choice;
    return this.error(within(at, key), 'BAD_VALUE', `${key} should be one of ${allowed.join(', ')}.`);
  }

  only(record: UnknownRecord, allowed: readonly string[], path: string, what: string): void {
    for (const key of Object.keys(record)) {
      if (allowed.includes(key)) continue;
      const message = `“${key}” is not something a ${what} can have in a v1 recipe.`;
      this.error(within(path, key), 'UNKNOWN_PROPERTY', message);
    }
  }
}
