/** Two things of a page that overlap or touch, by their places in the order in which the page is drawn. */
export interface Meeting {
  lower: number;
  upper: number;
  /** Whether nothing shows where one ends and the other begins. */
  isSeamless: boolean;
  /** Whether the lower one can end where the upper one begins, and look the same. */
  canGiveWay: boolean;
}

/** Things that are cut as one. */
type Piece = readonly number[];

export interface Pieces {
  /** From the bottom up. */
  pieces: readonly Piece[];
  /** What ends where things above it begin, with all that do. */
  cutOut: ReadonlyMap<number, readonly number[]>;
}

/** The pieces of a page from the bottom up. What lies on something of another colour stays above it, or is cut out of it. */
class PieceOrder implements Pieces {
  pieces: Piece[];
  readonly cutOut = new Map<number, number[]>();
  /** Each thing's piece. */
  readonly #pieceOf: Piece[];
  /** What lies below each thing and shows beside it. */
  readonly #below: Meeting[][];

  constructor(count: number, meetings: readonly Meeting[]) {
    this.pieces = Array.from({ length: count }, (_, thing) => [thing]);
    this.#pieceOf = [...this.pieces];
    this.#below = this.pieces.map((): Meeting[] => []);
    for (const meeting of meetings) if (!meeting.isSeamless) this.#below[meeting.upper]!.push(meeting);
  }

  /** Where things of a piece lie on those of others. */
  #meetings(piece: Piece, others: ReadonlySet<Piece>): Meeting[] {
    return piece.flatMap((thing) =>
      this.#below[thing]!.filter(({ lower }) => others.has(this.#pieceOf[lower]!)),
    );
  }

  #liesOn(piece: Piece, others: ReadonlySet<Piece>): boolean {
    return this.#meetings(piece, others).length > 0;
  }

  /** Makes one piece of two. What lies between them gives way to the upper one, if it can't stay above or below both. */
  join(one: number, other: number): void {
    const places = [one, other].map((thing) => this.pieces.indexOf(this.#pieceOf[thing]!));
    const [from, to] = places.toSorted((a, b) => a - b) as [number, number];
    if (from === to) return;
    const [lower, upper] = [this.pieces[from]!, this.pieces[to]!];
    const between = this.pieces.slice(from + 1, to);
    const onLower = new Set([lower]);
    for (const piece of between) if (this.#liesOn(piece, onLower)) onLower.add(piece);
    const held = this.#meetings(upper, onLower);
    if (!held.every(({ canGiveWay }) => canGiveWay)) return;
    for (const meeting of held) this.#giveWay(meeting);
    const joined = [...lower, ...upper];
    for (const thing of joined) this.#pieceOf[thing] = joined;
    const isFree = !this.#liesOn(upper, new Set(between));
    const [below, above] = isFree
      ? [[], between]
      : [between.filter((piece) => !onLower.has(piece)), between.filter((piece) => onLower.has(piece))];
    this.pieces.splice(from, to - from + 1, ...below, joined, ...above);
  }

  #giveWay(meeting: Meeting): void {
    const { lower, upper } = meeting;
    this.#below[upper] = this.#below[upper]!.filter((other) => other !== meeting);
    this.cutOut.set(lower, [...(this.cutOut.get(lower) ?? []), upper]);
  }
}

/**
 * Makes pieces of a page's things, from the bottom up: what meets without a seam is one. Pieces may change places for that
 * as long as each still covers what it covers; where they can't, the lower thing loses what the upper one covers of it.
 */
export function piecesOf(count: number, meetings: readonly Meeting[]): Pieces {
  const order = new PieceOrder(count, meetings);
  for (const { lower, upper, isSeamless } of meetings) if (isSeamless) order.join(lower, upper);
  return order;
}
