import { list, record, text, type UnknownRecord } from '../records.ts';
import type { DesignDocument } from '../types.ts';
import { isPicture, placeholdersIn, targetOf, VARIABLE_ID } from './variables.ts';

const ISSUES = {
  badId: [
    'BAD_ID',
    'error',
    '"<id>" cannot be a variable name. Use lower-case letters, numbers and underscores, starting with a letter.',
  ],
  duplicateId: ['DUPLICATE_ID', 'error', 'There are two variables called "<id>".'],
  noLabel: ['NO_LABEL', 'error', '"<id>" needs a label — it is the question a buyer reads.'],
  badAddOnPrice: [
    'BAD_ADD_ON_PRICE',
    'error',
    'The add-on price of "<id>" must be zero or more, with at most two decimals.',
  ],
  misplacedAddOnPrice: [
    'BAD_ADD_ON_PRICE',
    'error',
    'Etsy allows an add-on price only on an optional text question; "<id>" is not one.',
  ],
  badMaxLength: [
    'BAD_MAX_LENGTH',
    'error',
    'The maximum length of "<id>" must be a whole number of at least 1.',
  ],
  defaultTooLong: ['DEFAULT_TOO_LONG', 'warning', 'The example for "<id>" is longer than its own maximum.'],
  unused: ['UNUSED', 'warning', '"{{<id>}}" is not written anywhere in the design.'],
  noOptions: ['NO_OPTIONS', 'error', 'The dropdown "<id>" has no options to choose from.'],
  badOption: ['BAD_OPTION', 'error', 'The dropdown "<id>" has an empty option.'],
  defaultNotAnOption: [
    'DEFAULT_NOT_AN_OPTION',
    'warning',
    'The example for "<id>" is not one of its options.',
  ],
  noTarget: ['NO_TARGET', 'error', '"<id>" needs a picture in the design to replace.'],
  targetMissing: ['TARGET_MISSING', 'error', 'The picture "<id>" replaces is no longer in the design.'],
  targetNotImage: ['TARGET_NOT_IMAGE', 'error', '"<id>" points at something that is not a picture.'],
  badType: ['BAD_TYPE', 'error', '"<id>" has an unknown type.'],
} as const;

type IssueName = keyof typeof ISSUES;

/** Something to put right in a design's variables. */
export interface VariableIssue {
  /** The variable's id. */
  variable: string;
  code: (typeof ISSUES)[IssueName][0];
  message: string;
  severity: 'error' | 'warning';
}

/** What is wrong with the document's variables, in their order. */
export function validateVariables(doc: DesignDocument): VariableIssue[] {
  const written = placeholdersIn(doc);
  const seen = new Set<string>();
  return list(doc.variables).flatMap((value) => {
    const variable = record(value);
    const id = String(variable.id ?? '');
    if (!VARIABLE_ID.test(id)) return [issue('badId', id)];
    const names: (IssueName | false)[] = [
      seen.has(id) && 'duplicateId',
      text(variable.label).trim() === '' && 'noLabel',
      addOnPriceIssue(variable),
      ...typeIssues(variable, doc),
      variable.type !== 'image' && isKnownType(variable.type) && !written.has(id) && 'unused',
    ];
    seen.add(id);
    return names.filter((name) => name !== false).map((name) => issue(name, id));
  });
}

function issue(name: IssueName, variable: string): VariableIssue {
  const [code, severity, message] = ISSUES[name];
  return { variable, code, message: message.replace('<id>', () => variable), severity };
}

function addOnPriceIssue({ add_on_price: price, type, required }: UnknownRecord): IssueName | false {
  if (price === undefined || price === null) return false;
  // The shortest way to write the number tells its decimals.
  if (typeof price !== 'number' || !/^\d+(?:\.\d{1,2})?$/.test(String(price))) return 'badAddOnPrice';
  return (type !== 'text' || Boolean(required)) && 'misplacedAddOnPrice';
}

const ISSUES_BY_TYPE = { text: textIssues, dropdown: dropdownIssues, image: imageIssues };

const isKnownType = (type: unknown): type is keyof typeof ISSUES_BY_TYPE =>
  typeof type === 'string' && Object.hasOwn(ISSUES_BY_TYPE, type);

function typeIssues(variable: UnknownRecord, doc: DesignDocument): (IssueName | false)[] {
  return isKnownType(variable.type) ? ISSUES_BY_TYPE[variable.type](variable, doc) : ['badType'];
}

function textIssues({ max_length: most, default_value: example }: UnknownRecord): (IssueName | false)[] {
  if (most === undefined || most === null) return [];
  if (!Number.isInteger(most) || Number(most) < 1) return ['badMaxLength'];
  return [text(example).length > Number(most) && 'defaultTooLong'];
}

function dropdownIssues({ allowed_options, default_value: example }: UnknownRecord): (IssueName | false)[] {
  const options = list(allowed_options);
  if (options.length === 0) return ['noOptions'];
  return [
    options.some((option) => text(option).trim() === '') && 'badOption',
    text(example) !== '' && !options.includes(example) && 'defaultNotAnOption',
  ];
}

function imageIssues({ target_object_id: targetId }: UnknownRecord, doc: DesignDocument): IssueName[] {
  if (!targetId) return ['noTarget'];
  const target = targetOf(doc, targetId);
  if (!target) return ['targetMissing'];
  return isPicture(target) ? [] : ['targetNotImage'];
}
