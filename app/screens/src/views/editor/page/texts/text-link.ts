const MAIL = /^[^\s@/:]+@[^\s@/]+\.[^\s@/]+$/;
const PHONE = /^\+?[\d\s().-]{6,}$/;
const SCHEME = /^[a-z][a-z\d+.-]*:/i;
const KEPT = new Set(['http:', 'https:', 'mailto:', 'tel:']);

const withScheme = (text: string): string => {
  if (MAIL.test(text)) return `mailto:${text}`;
  if (PHONE.test(text)) return `tel:${text.replace(/[\s().-]/g, '')}`;
  return SCHEME.test(text) ? text : `https://${text}`;
};

/** What was typed as a link to store: an address, "" for none, or null when it is neither a web address, an e-mail nor a phone number. */
export function cleanLink(typed: string): string | null {
  const text = typed.trim();
  if (!text) return '';
  const url = URL.parse(withScheme(text));
  if (!url || !KEPT.has(url.protocol)) return null;
  if (url.protocol.startsWith('http') && !url.hostname.includes('.')) return null;
  return url.href;
}
