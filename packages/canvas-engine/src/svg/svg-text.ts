/** What names an SVG document: data of that type, a file ending in ".svg", or one in the page itself with its name behind. */
const SVG_ADDRESSES = [
  /^data:image\/svg\+xml\b/i,
  /^(?!data:)[^?#]*\.svg(?:[?#]|$)/i,
  /^blob:[^#]*#.*\.svg$/i,
];

export const isSvgUrl = (address: string): boolean => SVG_ADDRESSES.some((form) => form.test(address));

const texts = new Map<string, Promise<string | undefined>>();

/** The text of the SVG document at an address; nothing when it can't be read. Each address is read once per window. */
export function svgText(address: string): Promise<string | undefined> {
  const pending = texts.get(address) ?? read(address).catch(() => undefined);
  texts.set(address, pending);
  return pending;
}

async function read(address: string): Promise<string | undefined> {
  if (/^data:/i.test(address)) return decodeData(address);
  const response = await fetch(address);
  return response.ok ? response.text() : undefined;
}

/** The text of a data address, read as UTF-8 from base64 or percent escapes. */
function decodeData(address: string): string {
  const comma = address.indexOf(',');
  // A percent sign that escapes nothing, as in width="50%", stands for itself.
  const content = decodeURIComponent(address.slice(comma + 1).replace(/%(?![0-9a-f]{2})/gi, '%25'));
  if (!/;base64/i.test(address.slice(0, comma))) return content;
  const bytes = Uint8Array.from(atob(content), (character) => character.charCodeAt(0));
  return new TextDecoder().decode(bytes);
}
