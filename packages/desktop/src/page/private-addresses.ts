// Lets `pellu://<root>/<path>` addresses load in a page. The browser gives an unknown scheme neither fonts nor fetch,
// seeking or clean canvases. So each place that takes an address to load hands the browser the page's own origin
// instead, and gives the `pellu://` address back when it is read. Pictures that an element's own style names stay as
// they are: the host sends those requests on. (Only masks don't load that way: name them in a style sheet.)

const SCHEME = 'pellu://';
const ADDRESS = /pellu:\/\/[^\s"'()<>\\]*/g;
const LOADING_ATTRIBUTE = /^(src|srcset|href|xlink:href|poster)$/i;
/** What markup may load: attributes, and fonts in the style elements of drawings. */
const LOADING_IN_MARKUP =
  /\s(?:src|srcset|href|xlink:href|poster)\s*=\s*(?:"[^"]*"|'[^']*'|[^\s>]*)|@font-face\s*\{[^}]*\}/gi;

interface Translation {
  /** Any value that may hold private addresses, as the browser can load it. */
  toWeb(this: void, value: unknown): unknown;
  /** What the page is told. */
  toPrivate(this: void, value: unknown): unknown;
  /** Markup, but not its texts and other attributes. */
  markup(this: void, value: unknown): unknown;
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
  return {
    toWeb,
    toPrivate: (value) =>
      typeof value === 'string' && value.includes(assets) ? value.replaceAll(assets, SCHEME) : value,
    markup: (value) =>
      String(value).includes(SCHEME)
        ? String(value).replace(LOADING_IN_MARKUP, (place) => String(toWeb(place)))
        : value,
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
    [HTMLAnchorElement, ['href']],
    [SVGAnimatedString, ['baseVal', 'animVal']],
  ];
  for (const [owner, names] of places) for (const name of names) patchProperty(owner, name, toPrivate, toWeb);
}

/** Every element on the screen passes through here, so these stand without lists of arguments. */
function patchAttributes({ toWeb, toPrivate }: Translation): void {
  const { setAttribute, setAttributeNS, getAttribute, getAttributeNS } = Element.prototype;
  const loadable = (name: string, value: string): string =>
    String(value).includes(SCHEME) && LOADING_ATTRIBUTE.test(name) ? String(toWeb(String(value))) : value;
  Element.prototype.setAttribute = function (name, value) {
    setAttribute.call(this, name, loadable(name, value));
  };
  Element.prototype.setAttributeNS = function (space, name, value) {
    setAttributeNS.call(this, space, name, loadable(name, value));
  };
  Element.prototype.getAttribute = function (name) {
    return toPrivate(getAttribute.call(this, name)) as string | null;
  };
  Element.prototype.getAttributeNS = function (space, name) {
    return toPrivate(getAttributeNS.call(this, space, name)) as string | null;
  };
  patchProperty(Attr, 'value', toPrivate, (value) => value);
}

function patchMarkup({ markup, toPrivate }: Translation): void {
  for (const name of ['innerHTML', 'outerHTML']) patchProperty(Element, name, toPrivate, markup);
  patchProperty(ShadowRoot, 'innerHTML', toPrivate, markup);
  patchMethod(Element.prototype, 'insertAdjacentHTML', ([where, html]) => [where, markup(html)]);
  patchMethod(Range.prototype, 'createContextualFragment', ([html]) => [markup(html)]);
  patchMethod(XMLSerializer.prototype, 'serializeToString', (args) => args, toPrivate);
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
