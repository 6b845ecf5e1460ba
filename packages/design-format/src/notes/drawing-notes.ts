/** Names of elements and attributes that show; editors keep their notes under names of their own. */
const SHOWN = [
  'http://www.w3.org/2000/svg',
  'http://www.w3.org/1999/xlink',
  'http://www.w3.org/1999/xhtml',
  'http://www.w3.org/1998/Math/MathML',
];

/** A file of the computer on which the drawing was made. */
const OWN_FILE = /^\s*(?:file:|[a-z]:[\\/]|\\\\|\/(?:home|users|mnt|media|volumes|tmp|private)\/)/i;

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

const NAME = /<\/?[^\s/>]*/y;
const ATTRIBUTE = /\s*([^\s=>/]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'))?/y;

const MARKS: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

const unescaped = (value: string): string =>
  value.replace(/&(?:#x([0-9a-f]+)|#(\d+)|(lt|gt|quot|apos|amp));/gi, (_, hex, decimal, name) =>
    name ? MARKS[name]! : String.fromCodePoint(hex ? parseInt(hex, 16) : Number(decimal)),
  );

/** Files within styles. */
const HELD_FILE = /data:[\w/+.;=-]*;base64,[\w+/=]+/gi;

/** What begins like this ends like that, whatever stands between. */
const WHOLES = [
  { start: '<!--', end: '-->', stays: () => false },
  { start: '<![CDATA[', end: ']]>', stays: () => true },
  { start: '<?', end: '?>', stays: (text: string) => /^<\?xml[\s-]/.test(text) },
];

/** A drawing without what editors note in it. `cleaned` answers what stands for an address that holds a file. */
export async function withoutDrawingNotes(
  drawing: string,
  cleaned: (address: string) => Promise<string>,
): Promise<string> {
  const editors = editorsNames(drawing);
  const isEditors = (name: string): boolean => name.includes(':') && editors.has(name.split(':', 1)[0]!);
  const parts: (string | Promise<string>)[] = [];
  /** How many elements are open of one that goes. */
  let leaving = 0;
  const withCleanFiles = async (text: string): Promise<string> => {
    const files = await Promise.all((text.match(HELD_FILE) ?? []).map(cleaned));
    return text.replace(HELD_FILE, () => files.shift()!);
  };
  const keep = (text: string): void => {
    if (!leaving) parts.push(text.includes(';base64,') ? withCleanFiles(text) : text);
  };

  const passTag = (start: number): number => {
    NAME.lastIndex = start;
    const [opening] = NAME.exec(drawing)!;
    const isEnd = opening[1] === '/';
    const name = opening.slice(isEnd ? 2 : 1);
    const tag: typeof parts = [];
    let [text, at] = [opening, NAME.lastIndex];
    for (;;) {
      ATTRIBUTE.lastIndex = at;
      const found = ATTRIBUTE.exec(drawing);
      if (!found) break;
      at = ATTRIBUTE.lastIndex;
      const [attribute, key, double, single] = found;
      const value = double ?? single ?? '';
      if (isEditors(key!) || OWN_FILE.test(value)) continue;
      if (leaving || !/data:/i.test(value)) {
        text += attribute;
        continue;
      }
      if (!/^\s*data:/i.test(value)) {
        tag.push(text, withCleanFiles(attribute));
        text = '';
        continue;
      }
      const address = unescaped(value);
      tag.push(
        text,
        cleaned(address).then((left) =>
          left === address ? attribute : attribute.replace(value, () => left),
        ),
      );
      text = '';
    }
    const close = drawing.indexOf('>', at);
    const end = close < 0 ? drawing.length : close + 1;
    tag.push(text + drawing.slice(at, end));
    const isWhole = drawing[end - 2] === '/';
    const goes = leaving > 0 || isEditors(name) || /^(?:.*:)?metadata$/.test(name);
    if (!goes) parts.push(...tag);
    else if (isEnd) leaving = Math.max(0, leaving - 1);
    else if (!isWhole) leaving++;
    return end;
  };

  for (let at = 0; at < drawing.length;) {
    const start = drawing.indexOf('<', at);
    if (start !== at) keep(drawing.slice(at, start < 0 ? undefined : start));
    if (start < 0) break;
    const whole = WHOLES.find((each) => drawing.startsWith(each.start, start));
    if (whole) {
      const close = drawing.indexOf(whole.end, start + whole.start.length);
      at = close < 0 ? drawing.length : close + whole.end.length;
      const text = drawing.slice(start, at);
      if (whole.stays(text)) keep(text);
    } else if (drawing.startsWith('<!', start)) {
      const [type = '<!'] = /^<![^[>]*(?:\[[^\]]*\]\s*)?>?/.exec(drawing.slice(start, start + 100_000)) ?? [];
      keep(type);
      at = start + type.length;
    } else at = passTag(start);
  }
  let written = '';
  for (const part of parts) written += typeof part === 'string' ? part : await part;
  return written;
}
