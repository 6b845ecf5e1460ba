import type { FabricText } from '../scene.ts';

export type Side = 'left' | 'center' | 'right';

/** The side of a text that stays where it is when its lines become longer. */
export const sideOf = ({ textAlign }: Pick<FabricText, 'textAlign'>): Side =>
  textAlign.endsWith('center') ? 'center' : textAlign.endsWith('right') ? 'right' : 'left';

/** Changes a text box; the side at which its lines begin stays where it is. */
export function holdInPlace(text: FabricText, change: () => void): void {
  const side = sideOf(text);
  const still = text.getPositionByOrigin(side, 'top');
  change();
  text.setPositionByOrigin(still, side, 'top');
  // Its handles stand where they are taken.
  text.setCoords();
}
