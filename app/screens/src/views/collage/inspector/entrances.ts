import { PAGE_ENTRANCES, type PageEntrance } from '@vantelle/design-format/collage/index';
import { MOTION_CHOICES } from '@vantelle/design-format/video/index';

/** What people call a way to come into the collage's video. */
export const entranceName = (id: PageEntrance): string =>
  MOTION_CHOICES.find(({ preset }) => preset === id)?.name ?? 'Still';

export const ENTRANCES = PAGE_ENTRANCES.map((preset) => ({ preset, name: entranceName(preset) }));
