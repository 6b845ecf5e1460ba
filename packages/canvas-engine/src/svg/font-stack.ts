/** The names of a font stack, without their quotes. */
export const familiesOf = (stack: string): string[] =>
  stack
    .split(',')
    .map((name) => name.trim().replace(/^["']|["']$/g, ''))
    .filter(Boolean);

const quoted = (name: string): string => `'${name.replace(/'/g, "\\'")}'`;

/** A font stack with each name in single quotes. */
export const quotedStack = (stack: string): string => familiesOf(stack).map(quoted).join(', ');

/** A font stack with quotes where CSS wants them: around "Source Sans 3", not around "serif". */
export const readableStack = (stack: string): string =>
  familiesOf(stack)
    .map((name) => (/^[a-z_][\w-]*(?: [a-z_][\w-]*)*$/i.test(name) ? name : quoted(name)))
    .join(', ');
