/** A page as the model knows it: every change of its words is another text. */
export interface PlainPage {
  id: number;
  words: string;
  /** Its words when it came. */
  first: string;
  seconds: number;
}

export interface PlainDesign {
  width: number;
  music: string;
  pages: PlainPage[];
  /** The id of the open page. */
  open: number;
}

interface Step {
  number: number;
  /** The page that takes it back; null for every page. */
  page: number | null;
  was: PlainDesign;
  is: PlainDesign;
}

const isSize = ({ was, is }: Step): boolean => was.width !== is.width;
const isSame = ({ was, is }: Step): boolean =>
  JSON.stringify({ ...was, open: 0 }) === JSON.stringify({ ...is, open: 0 });
const copyOf = (design: PlainDesign): PlainDesign => structuredClone(design);
const find = ({ pages }: PlainDesign, id: number): PlainPage | undefined =>
  pages.find((page) => page.id === id);
const idsOf = ({ pages }: PlainDesign): number[] => pages.map(({ id }) => id);

/** What was another value before has it again; the rest stays as it is now. */
const merged = <Value>(now: Value, was: Value, is: Value): Value => (was === is ? now : was);

/** The pages that a step has brought, taken away or moved. */
function placed(was: number[], is: number[]): number[] {
  const both = was.filter((id) => is.includes(id));
  const other = is.filter((id) => was.includes(id));
  const moved = both.filter(
    (id) => `${both.filter((one) => one !== id)}` === `${other.filter((one) => one !== id)}`,
  );
  return [...was, ...is].filter(
    (id) => !both.includes(id) || (`${both}` !== `${other}` && id === (moved[0] ?? id)),
  );
}

function takenBack(now: PlainDesign, { was, is }: Step): PlainDesign {
  const before = idsOf(was);
  const gone = placed(idsOf(was), idsOf(is));
  const order = idsOf(now).filter((id) => !gone.includes(id));
  for (const id of before.filter((one) => gone.includes(one))) {
    const neighbour = before.slice(0, before.indexOf(id)).findLast((one) => order.includes(one));
    order.splice(neighbour === undefined ? 0 : order.indexOf(neighbour) + 1, 0, id);
  }
  const pages = order.map((id) => {
    const present = find(now, id);
    const then = find(was, id);
    const after = find(is, id);
    if (!present || !then || !after) return { ...(present ?? then!) };
    const words = merged(present.words, then.words, after.words);
    return { ...present, words, seconds: merged(present.seconds, then.seconds, after.seconds) };
  });
  const open = now.open === is.open ? was.open : now.open;
  const near = idsOf(now)
    .slice(0, idsOf(now).indexOf(now.open))
    .findLast((id) => order.includes(id));
  return {
    width: merged(now.width, was.width, is.width),
    music: merged(now.music, was.music, is.music),
    pages,
    open: order.includes(open) ? open : (near ?? order[0]!),
  };
}

/** The design with this page as it is, or isn't, in another. */
function withPage(design: PlainDesign, id: number, other: PlainDesign): PlainDesign {
  const page = find(other, id);
  const order = idsOf(other);
  const pages = design.pages.filter((one) => one.id !== id);
  const at = find(design, id)
    ? idsOf(design).indexOf(id)
    : pages.findLastIndex((one) => order.slice(0, order.indexOf(id)).includes(one.id)) + 1;
  return { ...design, pages: page ? pages.toSpliced(at, 0, page) : pages };
}

/**
 * The rules of undo, as plainly as they can be said: one list of steps; a page takes back the last one that was about it or
 * about the whole design; a design's size stays once another page was worked on in it.
 */
export class PlainHistory {
  now: PlainDesign;
  #last = 0;
  #done: Step[] = [];
  #undone: Step[] = [];

  constructor(design: PlainDesign) {
    this.now = copyOf(design);
  }

  /** `page`: whom it concerns, once it is done. */
  do(page: (design: PlainDesign) => number | null, change: (design: PlainDesign) => void): void {
    const was = copyOf(this.now);
    change(this.now);
    const step = { number: ++this.#last, page: page(this.now), was, is: copyOf(this.now) };
    this.#done.push(step);
    const at = step.page ?? this.now.open;
    const gone = this.#undone.filter((one) => one.page === null || one.page === at);
    // What was done in a size that is gone goes with it.
    const size = gone.find(isSize)?.number ?? Infinity;
    this.#undone = this.#undone.filter((one) => !gone.includes(one) && one.number < size);
  }

  can(way: 'undo' | 'redo'): boolean {
    return this.#next(way) !== undefined;
  }

  take(way: 'undo' | 'redo'): void {
    const step = this.#next(way);
    if (!step) return;
    const was = copyOf(this.now);
    const [taken, ...staying] = this.#parts(step);
    this.now = takenBack(this.now, taken!);
    const [from, to] = way === 'undo' ? [this.#done, this.#undone] : [this.#undone, this.#done];
    from.splice(from.indexOf(step), 1, ...staying);
    to.push({
      number: step.number,
      page: step.page === null ? null : this.now.open,
      was,
      is: copyOf(this.now),
    });
  }

  #next(way: 'undo' | 'redo'): Step | undefined {
    let staysSize = false;
    return (way === 'undo' ? this.#done : this.#undone).findLast((step) => {
      if (step.page !== null && step.page !== this.now.open) return false;
      if (!isSize(step)) return !isSame(this.#parts(step)[0]!);
      staysSize ||= this.now.pages.some(
        ({ id, words, first }) => words !== (find(step.is, id)?.words ?? first),
      );
      return !staysSize;
    });
  }

  /** What can be taken of a step, and what stays with pages that somebody has worked on since. */
  #parts(step: Step): Step[] {
    const { was, is } = step;
    const own = is.pages.filter(({ id, words }) => {
      const now = find(this.now, id);
      return now && find(was, id)?.words !== words && now.words !== words;
    });
    if (!own.length || isSize(step) || (step.page !== null && was.pages.length === is.pages.length))
      return [step];
    const parts = own.map((page) => ({ ...step, page: page.id, was: withPage(is, page.id, was) }));
    return [{ ...step, was: own.reduce((then, { id }) => withPage(then, id, is), was) }, ...parts];
  }
}
