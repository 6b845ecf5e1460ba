/**
 * The painterly styles as the painting network knows them: 100 numbers each, which the network that comes with it
 * works out from one reference picture. No style is offered before its numbers are here.
 */
export const PAINTERLY_STYLES: ReadonlyMap<string, readonly number[]> = new Map();
