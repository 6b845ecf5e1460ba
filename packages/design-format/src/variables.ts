import type { DesignDocument, ElementRecord, Variable } from './types.ts';

/** The form of a variable's id. */
export const VARIABLE_ID = /^[a-z][a-z0-9_]{0,39}$/;

/** A variable named in a text, such as `{{baby_name}}`; the first group is its id. */
export const PLACEHOLDER = /\{\{\s*([a-z][a-z0-9_]{0,39})\s*\}\}/g;

export type VariableIssueCode =
  | 'BAD_ID'
  | 'DUPLICATE_ID'
  | 'NO_LABEL'
  | 'BAD_ADD_ON_PRICE'
  | 'BAD_MAX_LENGTH'
  | 'DEFAULT_TOO_LONG'
  | 'UNUSED'
  | 'NO_OPTIONS'
  | 'BAD_OPTION'
  | 'DEFAULT_NOT_AN_OPTION'
  | 'NO_TARGET'
  | 'TARGET_MISSING'
  | 'TARGET_NOT_IMAGE'
  | 'BAD_TYPE';

/** Something to put right in a design's variables. */
export interface VariableIssue {
  /** The variable's id. */
  variable: string;
  code: VariableIssueCode;
  message: string;
  severity: 'error' | 'warning';
}

/** A buyer's picture, with its size in pixels. */
export interface PictureAnswer {
  ref: string;
  width: number;
  height: number;
}

/** Variable id to the buyer's answer. */
export type VariableAnswers = Record<string, string | PictureAnswer | null | undefined>;

export type AnswerStatus = 'applied' | 'default' | 'missing' | 'too_long' | 'not_an_option' | 'no_target';

/** What filling in one variable did. */
export interface AppliedVariable {
  id: string;
  label: string;
  status: AnswerStatus;
  /** What went into the design. */
  shown: string;
}

/** Line index to character index to the character's style. */
export type CharacterStyles = Record<string, Record<string, object>>;

export interface ReplacedText {
  text: string;
  styles: CharacterStyles | null | undefined;
  changed: boolean;
}

/** Every element of the document, each followed by its descendants. */
export function elements(_doc: DesignDocument): ElementRecord[] {
  throw new Error('not written yet');
}

/** What is wrong with the document's variables, in their order. */
export function validateVariables(_doc: DesignDocument): VariableIssue[] {
  throw new Error('not written yet');
}

/** Writes values in place of a text's placeholders; every other character keeps its style. */
export function replaceInText(
  _text: string,
  _styles: CharacterStyles | null | undefined,
  _values: ReadonlyMap<string, string>,
): ReplacedText {
  throw new Error('not written yet');
}

/** A copy of the document filled with a buyer's answers, and what became of each. */
export function applyVariables(
  _doc: DesignDocument,
  _answers: VariableAnswers,
): { document: DesignDocument; report: AppliedVariable[] } {
  throw new Error('not written yet');
}

/** Reads the add-on price typed for a variable; `value` is absent when the variable is to have none. */
export function addOnPriceFromInput(
  _variable: Variable,
  _typed: string | null | undefined,
  _currency: string,
): { value?: number | null; error?: undefined } | { error: string } {
  throw new Error('not written yet');
}
