// Chance that comes out the same on every computer and in every run.

/** Random numbers from 0 to 1, the same for the same seed. */
export function rng(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

function hash(x: number, y: number, seed: number): number {
  const sum = Math.imul(x, 374_761_393) + Math.imul(y, 668_265_263) + Math.imul(seed, 1_442_695_041);
  const mixed = Math.imul((sum | 0) ^ ((sum | 0) >>> 13), 1_274_126_177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

const mix = (from: number, to: number, share: number): number => from + (to - from) * share;
const eased = (share: number): number => share * share * (3 - 2 * share);

/** Values from 0 to 1 that change softly from one whole place to the next. */
function noise(x: number, y: number, seed: number): number {
  const column = Math.floor(x);
  const row = Math.floor(y);
  const across = eased(x - column);
  const down = eased(y - row);
  return mix(
    mix(hash(column, row, seed), hash(column + 1, row, seed), across),
    mix(hash(column, row + 1, seed), hash(column + 1, row + 1, seed), across),
    down,
  );
}

/** The same with finer and finer grain on it. */
export function fbm(x: number, y: number, seed = 0, octaves = 5): number {
  let sum = 0;
  for (let i = 0; i < octaves; i++) sum += noise(x * 2 ** i, y * 2 ** i, seed + 17 * i) / 2 ** (i + 1);
  return sum;
}
