import { photoFilterById, themeOf } from '@vantelle/canvas-engine/filters/photo-filters';
import { PAINTERLY_LOOKS, styleById } from '@vantelle/canvas-engine/styles/looks.table';
import type { SelectionModel } from '../../page/elements/selection-model.ts';
import { ADJUST_GROUPS } from './adjust/adjust-groups.table.ts';
import { NONE } from '../text/text-words.ts';
import { OVERLAID_EFFECTS } from './styles/quick-effects.table.ts';

/** What of a picture's light and colours is changed, and what lies over it. */
export function adjustWords({ adjustments: now }: SelectionModel): string {
  if (!now) return NONE;
  const sliders = ADJUST_GROUPS.flatMap((group) => group.sliders).filter(({ key }) => now[key] !== 0);
  const words = [
    ...sliders.map(({ label }) => label),
    now.sepia && 'Sepia',
    now.tint.on && 'Overlay',
    now.outline.on && 'Cut-out stroke',
    now.blend.on && 'Blend',
  ].filter(Boolean);
  return words.join(' · ') || NONE;
}

const strengthWords = (strength: number): string => (strength < 1 ? ` ${Math.round(strength * 100)}%` : '');

/** The photo filter that a picture wears. */
export function filterWords({ filter }: SelectionModel): string {
  const preset = filter && photoFilterById(filter.id);
  return preset ? `${themeOf(preset.id)!.name} · ${preset.name}${strengthWords(filter.strength)}` : NONE;
}

/** What a picture is turned into, and what is laid over and around it. */
export function styleWords(chosen: SelectionModel): string {
  const { look, effects } = chosen;
  const style = look && (styleById(look.id) ?? PAINTERLY_LOOKS.find(({ id }) => id === look.id));
  const words = [
    style && style.name + strengthWords(look!.strength),
    ...OVERLAID_EFFECTS.filter((one) => one.isOn(chosen)).map(({ name }) => name),
    effects.gradient?.on && 'Gradient',
  ];
  return words.filter(Boolean).join(' · ') || NONE;
}
