import { splitList } from './option-list.ts';
import type {
  FulfillmentIntent,
  PersonalizationField,
  ProductSize,
  ProductTypeRecord,
} from './product-type.ts';

/** A kind of product while its seller describes it; lists are typed with commas between their entries. */
export interface TypeForm {
  name: string;
  kind: ProductTypeRecord['kind'];
  slots: { position?: string; label: string; required: boolean }[];
  /** There is no usual size. */
  varies: boolean;
  width: string;
  height: string;
  unit: ProductSize['unit'];
  choices: { name: string; values: string }[];
  fields: (Pick<PersonalizationField, 'label' | 'kind' | 'required'> & { id?: string; choices: string })[];
  fulfillment: FulfillmentIntent[];
  description: string;
  category: string;
}

const FRONT = { label: 'Front', required: true };

/** The form for a type, or for a new one. */
export function typeFormOf(type?: ProductTypeRecord): TypeForm {
  const { size, slots = [], options = [], personalization = [] } = type ?? {};
  return {
    name: type?.name ?? '',
    kind: type?.kind ?? 'physical',
    slots: slots.length ? slots.map((slot) => ({ ...slot })) : [FRONT],
    varies: !size,
    width: size ? String(size.width) : '',
    height: size ? String(size.height) : '',
    unit: size?.unit ?? 'in',
    choices: options.map(({ name, values }) => ({ name, values: values.join(', ') })),
    fields: personalization.map(({ choices = [], ...field }) => ({ ...field, choices: choices.join(', ') })),
    fulfillment: [...(type?.fulfillment ?? [])],
    description: type?.description ?? '',
    category: type?.category ?? '',
  };
}

/** The type to be stored; rows without a name are left out. */
export function typeFromForm(form: TypeForm, id?: string): object {
  const isPhysical = form.kind === 'physical';
  const { name, kind, width, height, unit, fulfillment, description, category } = form;
  const isSized = !form.varies && `${width}${height}`.trim() !== '';
  return {
    ...(id && { id }),
    name,
    kind,
    slots: isPhysical
      ? form.slots.filter(({ label }) => label.trim()).map((slot) => ({ position: slot.label, ...slot }))
      : [],
    size: isPhysical && isSized ? { width, height, unit } : null,
    options: form.choices
      .filter((choice) => choice.name.trim())
      .map((choice) => ({ name: choice.name, values: splitList(choice.values) })),
    personalization: form.fields
      .filter(({ label }) => label.trim())
      .map(({ choices, ...field }) => ({
        ...field,
        ...(field.kind === 'choice' && { choices: splitList(choices) }),
      })),
    fulfillment,
    description,
    category,
  };
}
