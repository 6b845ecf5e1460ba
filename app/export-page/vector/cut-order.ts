/** Two things of a page that overlap or touch, by their places in the order in which the page is drawn. */
export interface Meeting {
  lower: number;
  upper: number;
  /** Whether nothing shows where one ends and the other begins. */
  isSeamless: boolean;
}

/** Things that are cut as one. */
type Piece = readonly number[];

/** The pieces of a page from the bottom up. What lies on something of another colour stays above it. */
class PieceOrder {
  pieces: Piece[];
  /** Each thing's piece. */
  readonly #pieceOf: Piece[];
  /** What lies below each thing and shows beside it. */
  readonly #below: number[][];

  constructor(count: number, meetings: readonly Meeting[]) {
    this.pieces = Array.from({ length: count }, (_, thing) => [thing]);
    this.#pieceOf = [...this.pieces];
    this.#below = this.pieces.map((): number[] => []);
    for (const { lower, upper, isSeamless } of meetings) if (!isSeamless) this.#below[upper]!.push(lower);
  }

  #liesOn(piece: Piece, others: ReadonlySet<Piece>): boolean {
    return piece.some((thing) => this.#below[thing]!.some((below) => others.has(this.#pieceOf[below]!)));
  }

  /** Makes one piece of two, unless something lies between them that would then be hidden, or no longer be. */
  join(one: number, other: number): void {
    const places = [one, other].map((thing) => this.pieces.indexOf(this.#pieceOf[thing]!));
    const [from, to] = places.toSorted((a, b) => a - b) as [number, number];
    if (from === to) return;
    const [lower, upper] = [this.pieces[from]!, this.pieces[to]!];
    const between = this.pieces.slice(from + 1, to);
    const onLower = new Set([lower]);
    for (const piece of between) if (this.#liesOn(piece, onLower)) onLower.add(piece);
    if (this.#liesOn(upper, onLower)) return;
    const joined = [...lower, ...upper];
    for (const thing of joined) this.#pieceOf[thing] = joined;
    const isFree = !this.#liesOn(upper, new Set(between));
    const [below, above] = isFree
      ? [[], between]
      : [between.filter((piece) => !onLower.has(piece)), between.filter((piece) => onLower.has(piece))];
    this.pieces.splice(from, to - from + 1, ...below, joined, ...above);
  }
}

/**
 * Makes pieces of a page's things, from the bottom up: what meets without a seam is one. Pieces may change places for that
 * as long as each still covers what it covers.
 */
export function piecesOf(count: number, meetings: readonly Meeting[]): readonly Piece[] {
  const order = new PieceOrder(count, meetings);
  for (const { lower, upper, isSeamless } of meetings) if (isSeamless) order.join(lower, upper);
  return order.pieces;
}
