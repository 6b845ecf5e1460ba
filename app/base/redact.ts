const LABELS =
  'x-pellu-owner-key|authorization|x-api-key|access_token|refresh_token|poll_token|client_secret|code_verifier';

/** What credentials look like, and what stands in their place. The word "Bearer" would pass for a labelled value, so it goes first. */
const SECRETS: readonly [RegExp, string][] = [
  [/\bBearer\s+[\w.~+/-]+=*/gi, 'Bearer [redacted]'],
  [new RegExp(`((?:${LABELS})["'\\s:=]+(?:Basic\\s+)?)(?!Bearer \\[)[^\\s"'&,}]+`, 'gi'), '$1[redacted]'],
  [/((?:api[_ -]?key|id_token|password)["']?\s*[:=]\s*["']?)[^\s"'&,}]+/gi, '$1[redacted]'],
  // Programs end with a code, too, and failures have one: "code 1", "code: 'ENOENT'".
  [/(\bcode["']?\s*[:=]\s*["']?)(?!(?:[A-Z_]+|-?\d{1,5})(?![\w.-]))[^\s"'&,}]+/g, '$1[redacted]'],
  [/(:\/\/)[^\s/@]+@/g, '$1[redacted]@'],
  [/\bsk-[\w*-]{8,}/g, '[redacted]'],
  [/\b\d{3,}\.[\w-]{20,}/g, '[redacted-token]'],
  [/(?<![\w-])[\w-]{40,}/g, '[redacted]'],
];

/** The text without anything that could be a credential. */
export const redact = (text: unknown): string =>
  SECRETS.reduce((cleaned, [form, instead]) => cleaned.replace(form, instead), String(text));
