const REFERENCES: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' };

/** A text as it may stand between the double quotes of an SVG attribute. */
export const attr = (value: unknown): string =>
  String(value).replace(/[&"<>]/g, (character) => REFERENCES[character]!);

/** The links that an element may carry: web pages, mail addresses and phone numbers. */
export const SAFE = /^(?:https?:|mailto:|tel:)/i;
