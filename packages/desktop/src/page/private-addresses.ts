// Lets `pellu://<root>/<path>` addresses load in a page. The browser gives an unknown scheme neither fonts nor fetch,
// seeking or clean canvases. So each place that takes an address to load hands the browser the page's own origin
// instead, and gives the `pellu://` address back when it is read. Pictures that an element's own style names stay as
// they are: the host sends those requests on. (Only masks don't load that way: name them in a style sheet.)
// Words and the links that people follow are never translated, whatever they say.

const SCHEME = 'pellu://';
const ADDRESS = /pellu:\/\/[^\s"'()<>\\]*/g;
const LOADING_ATTRIBUTE = /^(src|srcset|href|xlink:href|poster)$/i;
/** The parts of markup that aren't words: comments, whole style elements, and the tags of all others. */
const NO_WORDS =
  /<!--[^]*?-->|<!\[CDATA\[[^]*?\]\]>|<style\b[^>]*>[^]*?<\/style\s*>|<[a-z](?:"[^"]*"|'[^']*'|[^"'>])*>/gi;
const ATTRIBUTE = /([^\s"'<>/=]+)(\s*=\s*)("[^"]*"|'[^']*'|[^\s"'>]+)/g;
const FONT_FACE = /@font-face\s*\{[^}]*\}/gi;

interface Translation {
  /** Any value that may hold private addresses, as the browser can load it. */
  toWeb(this: void, value: unknown): unknown;
  /** What the page is told. */
  toPrivate(this: void, value: unknown): unknown;
  /** Markup that the page writes. */
  markup(this: void, value: unknown): unknown;
  /** Markup that the page reads. */
  markupToPrivate(this: void, value: unknown): unknown;
}

/** Whether an attribute names something that its element loads. The address of a link only leads there. */
const isLoaded = (attribute: string, element: string): boolean =>
  LOADING_ATTRIBUTE.test(attribute) && element.toLowerCase() !== 'a';

/** Changes what a piece of markup loads: attributes, and fonts in the style elements of drawings. */
function changeMarkup(markup: string, change: (text: string) => string): string {
  return markup.replace(NO_WORDS, (part) => {
    if (part.startsWith('<!')) return part;
    if (/^<style\b/i.test(part)) return part.replace(FONT_FACE, change);
    const [, element = ''] = /^<([^\s/>]+)/.exec(part)!;
    return part.replace(ATTRIBUTE, (whole, name: string, equals: string, value: string) =>
      isLoaded(name, element) ? name + equals + change(value) : whole,
    );
  });
}

/** Puts the translation in every place of this page that takes an address. */
export function installPrivateAddresses(assets: string): void {
  const translation = translate(assets);
  patchProperties(translation);
  patchAttributes(translation);
  patchMarkup(translation);
  patchRequests(translation);
  patchStyles(translation);
}

function translate(assets: string): Translation {
  const one = (address: string): string => {
    const url = URL.parse(address); // parsing first keeps ".." inside its root
    return url ? assets + url.host + url.pathname + url.search + url.hash : address;
  };
  const toWeb = (value: unknown): unknown => {
    const text = value instanceof URL ? value.href : value;
    return typeof text === 'string' && text.includes(SCHEME) ? text.replace(ADDRESS, one) : value;
  };
  const back = (text: string): string => text.replaceAll(assets, SCHEME);
  const holds = (value: unknown): value is string => typeof value === 'string' && value.includes(assets);
  return {
    toWeb,
    toPrivate: (value) => (holds(value) ? back(value) : value),
    markup: (value) =>
      String(value).includes(SCHEME) ? changeMarkup(String(value), (place) => String(toWeb(place))) : value,
    markupToPrivate: (value) => (holds(value) ? changeMarkup(value, back) : value),
  };
}

type Owner = { prototype: object };

function patchProperty(
  owner: Owner,
  name: string,
  read: (value: unknown) => unknown,
  write: (value: unknown) => unknown,
): void {
  const native = Object.getOwnPropertyDescriptor(owner.prototype, name)!;
  const patched: PropertyDescriptor = {
    ...native,
    get() {
      return read(native.get!.call(this));
    },
  };
  if (native.set) {
    patched.set = function (value: unknown) {
      native.set!.call(this, write(value));
    };
  }
  Object.defineProperty(owner.prototype, name, patched);
}

/** Replaces a method by one that changes its arguments first and its answer last. */
function patchMethod(
  owner: any,
  name: string,
  write: (args: unknown[]) => unknown[],
  read: (answer: unknown) => unknown = (answer) => answer,
): void {
  const native = owner[name];
  owner[name] = {
    [name](this: unknown, ...args: unknown[]) {
      return read(native.apply(this, write(args)));
    },
  }[name];
}

function patchProperties({ toWeb, toPrivate }: Translation): void {
  const places: [Owner, string[]][] = [
    [HTMLImageElement, ['src', 'srcset', 'currentSrc']],
    [HTMLMediaElement, ['src', 'currentSrc']],
    [HTMLVideoElement, ['poster']],
    [HTMLSourceElement, ['src', 'srcset']],
    [HTMLTrackElement, ['src']],
    [HTMLInputElement, ['src']],
    [HTMLLinkElement, ['href']],
    [SVGAnimatedString, ['baseVal', 'animVal']],
  ];
  for (const [owner, names] of places) for (const name of names) patchProperty(owner, name, toPrivate, toWeb);
}

/** Every element on the screen passes through here, so these stand without lists of arguments. */
function patchAttributes({ toWeb, toPrivate }: Translation): void {
  const { setAttribute, setAttributeNS, getAttribute, getAttributeNS } = Element.prototype;
  const loadable = ({ localName }: Element, name: string, value: string): string =>
    String(value).includes(SCHEME) && isLoaded(name, localName) ? String(toWeb(String(value))) : value;
  const told = <Value extends string | null>(element: Element | null, name: string, value: Value): Value => {
    const known = toPrivate(value) as Value;
    return known === value || isLoaded(name, element?.localName ?? '') ? known : value;
  };
  Element.prototype.setAttribute = function (name, value) {
    setAttribute.call(this, name, loadable(this, name, value));
  };
  Element.prototype.setAttributeNS = function (space, name, value) {
    setAttributeNS.call(this, space, name, loadable(this, name, value));
  };
  Element.prototype.getAttribute = function (name) {
    return told(this, name, getAttribute.call(this, name));
  };
  Element.prototype.getAttributeNS = function (space, name) {
    return told(this, name, getAttributeNS.call(this, space, name));
  };
  const { get, ...value } = Object.getOwnPropertyDescriptor(Attr.prototype, 'value')!;
  Object.defineProperty(Attr.prototype, 'value', {
    ...value,
    get(this: Attr) {
      return told(this.ownerElement, this.name, get!.call(this) as string);
    },
  });
}

function patchMarkup({ markup, markupToPrivate }: Translation): void {
  for (const name of ['innerHTML', 'outerHTML']) patchProperty(Element, name, markupToPrivate, markup);
  patchProperty(ShadowRoot, 'innerHTML', markupToPrivate, markup);
  patchMethod(Element.prototype, 'insertAdjacentHTML', ([where, html]) => [where, markup(html)]);
  patchMethod(Range.prototype, 'createContextualFragment', ([html]) => [markup(html)]);
  patchMethod(XMLSerializer.prototype, 'serializeToString', (args) => args, markupToPrivate);
}

function patchRequests({ toWeb }: Translation): void {
  patchMethod(window, 'fetch', ([input, ...rest]) => [toWeb(input), ...rest]);
  patchMethod(XMLHttpRequest.prototype, 'open', ([verb, url, ...rest]) => [verb, toWeb(url), ...rest]);
  for (const name of ['Audio', 'FontFace', 'Request'] as const) {
    (window as any)[name] = new Proxy(window[name], {
      construct: (native, args, self) => Reflect.construct(native, args.map(toWeb), self),
    });
  }
}

/** A style element is put right as soon as it is in the page, before its fonts are used. */
function patchStyles({ toWeb }: Translation): void {
  for (const name of ['replace', 'replaceSync', 'insertRule'])
    patchMethod(CSSStyleSheet.prototype, name, ([css, ...rest]) => [toWeb(css), ...rest]);

  const putRight = (changes: MutationRecord[]): void => {
    for (const node of changes.flatMap(({ target, addedNodes }) => [target, ...addedNodes])) {
      if (!(node instanceof HTMLStyleElement || node instanceof SVGStyleElement)) continue;
      const mapped = toWeb(node.textContent);
      if (mapped !== node.textContent) node.textContent = String(mapped);
    }
  };
  const observer = new MutationObserver(putRight);
  const watch = (node: Node): void => observer.observe(node, { childList: true, subtree: true });
  watch(document);
  // From here on only the head is watched: watching the body makes adding elements four times slower.
  addEventListener('DOMContentLoaded', () => {
    putRight(observer.takeRecords());
    observer.disconnect();
    watch(document.head);
  });
}
