import type { Work } from './source.ts';

/** Names of elements and attributes that show; editors keep their notes under names of their own. */
const SHOWN = [
  'http://www.w3.org/2000/svg',
  'http://www.w3.org/1999/xlink',
  'http://www.w3.org/1999/xhtml',
  'http://www.w3.org/1998/Math/MathML',
];

/** A file of the computer on which the drawing was made. */
const OWN = /(?:file:|[a-z]:[\\/]|\\\\|\/(?:home|users|mnt|media|volumes|tmp|private)\/)/.source;
const OWN_FILE = new RegExp(`^\\s*${OWN}`, 'i');
/** The same within styles. */
const OWN_ADDRESS = new RegExp(`(url\\(\\s*(?:["']|&quot;)?)${OWN}(?:(?!&quot;)[^"')])*`, 'gi');
/** One beside it, where a drawing that stands for itself finds nothing; its name may say whose it is. */
const FILE_BESIDE = /^(?!\s*(?:[#&]|\/\/|[a-z][\w+.-]+:|$))/i;
const LINK = /(?:^|:)href$/;

/** The beginnings of names that only editors read. */
function editorsNames(drawing: string): Set<string> {
  const entities = new Map(
    Array.from(drawing.matchAll(/<!ENTITY\s+(\S+)\s+["']([^"']*)/g), ([, name, text]) => [
      `&${name};`,
      text!,
    ]),
  );
  const uses = Array.from(drawing.matchAll(/\sxmlns:([^\s=]+)\s*=\s*["']([^"']*)/g), ([, name, address]) => ({
    name: name!,
    isShown: SHOWN.includes(entities.get(address!) ?? address!),
  }));
  const shown = new Set(uses.filter(({ isShown }) => isShown).map(({ name }) => name));
  return new Set(uses.map(({ name }) => name).filter((name) => !shown.has(name)));
}

/** Names and descriptions, which show nowhere in a drawing: programs write the file's name there, or the person's. */
const SAID = /^(?:.*:)?(?:title|desc)$/;

const NAME = /<\/?[^\s/>]*/y;
const ATTRIBUTE = /\s*([^\s=>/]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'))?/y;

const MARKS: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

const unescaped = (value: string): string =>
  value.replace(/&(?:#x([0-9a-f]+)|#(\d+)|(lt|gt|quot|apos|amp));/gi, (_, hex, decimal, name) =>
    name ? MARKS[name]! : String.fromCodePoint(hex ? parseInt(hex, 16) : Number(decimal)),
  );

/** Files within styles. */
const HELD_FILE = /data:[\w/+.;=-]*;base64,[\w+/=]+/gi;

/** What begins like this ends like that, whatever stands between. What a drawing says of its kind stays, with what that holds. */
const WHOLES = [
  { start: '<!--', end: '-->', stays: () => false },
  { start: '<![CDATA[', end: ']]>', stays: () => true },
  { start: '<!', end: '>', stays: () => true },
  { start: '<?', end: '?>', stays: (text: string) => /^<\?xml[\s-]/.test(text) },
];

/** A drawing on its way through: each step takes the next piece of it, so that all of them together read it once. */
class DrawingCleaner {
  readonly #drawing: string;
  readonly #cleaned: (address: string) => Promise<string>;
  readonly #editors: Set<string>;
  /** What stays. */
  #written = '';
  #at = 0;
  /** How many elements are open of one that goes, or that is emptied. */
  #leaving = 0;
  /** The outermost of them stays, without its content: styles may count the elements. */
  #isEmptied = false;

  constructor(drawing: string, cleaned: (address: string) => Promise<string>) {
    this.#drawing = drawing;
    this.#cleaned = cleaned;
    this.#editors = editorsNames(drawing);
  }

  async run(work: Work): Promise<string> {
    while (this.#at < this.#drawing.length) {
      const start = this.#at;
      await (this.#drawing[start] === '<' ? this.#passMark() : this.#keepUntil(this.#find('<', start)));
      if (work.spend(this.#at - start)) await work.breathe();
    }
    return this.#written;
  }

  /** Where a text comes next; the end where it doesn't. */
  #find(text: string, from: number): number {
    const found = this.#drawing.indexOf(text, from);
    return found < 0 ? this.#drawing.length : found;
  }

  async #keepUntil(end: number): Promise<void> {
    const text = this.#drawing.slice(this.#at, end);
    this.#at = end;
    if (!this.#leaving) this.#written += await this.#withCleanFiles(text);
  }

  async #passMark(): Promise<void> {
    const whole = WHOLES.find(({ start }) => this.#drawing.startsWith(start, this.#at));
    if (!whole) return this.#passTag();
    const end = this.#find(whole.end, this.#at + whole.start.length) + whole.end.length;
    if (whole.stays(this.#drawing.slice(this.#at, this.#at + 6))) await this.#keepUntil(end);
    else this.#at = end;
  }

  async #passTag(): Promise<void> {
    NAME.lastIndex = this.#at;
    const [opening] = NAME.exec(this.#drawing)!;
    const isEnd = opening[1] === '/';
    const name = opening.slice(isEnd ? 2 : 1);
    const goes = this.#leaving > 0 || this.#isEditors(name) || /^(?:.*:)?metadata$/.test(name);
    let text = opening;
    let at = NAME.lastIndex;
    for (;;) {
      ATTRIBUTE.lastIndex = at;
      const found = ATTRIBUTE.exec(this.#drawing);
      if (!found) break;
      at = ATTRIBUTE.lastIndex;
      const left = goes ? '' : this.#attribute(found);
      text += typeof left === 'string' ? left : await left;
    }
    const end = this.#find('>', at) + 1;
    const isWhole = this.#drawing[end - 2] === '/';
    const endsEmptied = isEnd && this.#isEmptied && this.#leaving === 1;
    if (!goes || endsEmptied) this.#written += text + this.#drawing.slice(at, end);
    if (isEnd) this.#leaving = Math.max(0, this.#leaving - 1);
    else if (!isWhole && (goes || SAID.test(name))) {
      if (!this.#leaving) this.#isEmptied = !goes;
      this.#leaving++;
    }
    this.#at = end;
  }

  #isEditors(name: string): boolean {
    const colon = name.indexOf(':');
    return colon >= 0 && this.#editors.has(name.slice(0, colon));
  }

  #attribute([attribute, name, double, single]: RegExpExecArray): string | Promise<string> {
    const value = double ?? single ?? '';
    const isBeside = LINK.test(name!) && FILE_BESIDE.test(value);
    if (isBeside || this.#isEditors(name!) || OWN_FILE.test(value)) return '';
    return /^\s*data:/i.test(value) ? this.#file(attribute, value) : this.#withCleanFiles(attribute);
  }

  async #file(attribute: string, value: string): Promise<string> {
    const address = unescaped(value);
    const left = await this.#cleaned(address);
    return left === address ? attribute : attribute.replace(value, () => left);
  }

  #withCleanFiles(text: string): string | Promise<string> {
    const own = text.includes('(') ? text.replace(OWN_ADDRESS, '$1') : text;
    return own.includes(';base64,') ? this.#cleanFiles(own) : own;
  }

  async #cleanFiles(text: string): Promise<string> {
    const files: string[] = [];
    for (const file of text.match(HELD_FILE) ?? []) files.push(await this.#cleaned(file));
    let next = 0;
    return text.replace(HELD_FILE, () => files[next++]!);
  }
}

/** A drawing without what editors note in it. `cleaned` answers what stands for an address that holds a file. */
export const withoutDrawingNotes = (
  drawing: string,
  cleaned: (address: string) => Promise<string>,
  work: Work,
): Promise<string> => new DrawingCleaner(drawing, cleaned).run(work);
