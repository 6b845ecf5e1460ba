import styles from './painterly-styles.json' with { type: 'json' };

/**
 * The painterly styles as the painting network knows them: 100 numbers each, which stand for one reference picture. They
 * are close estimates of what the network that comes with it works out from the pictures of `tools/style-refs.ts`.
 */
export const PAINTERLY_STYLES: ReadonlyMap<string, readonly number[]> = new Map(Object.entries(styles));
