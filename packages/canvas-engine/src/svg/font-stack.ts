import { parseFontStack } from '@vantelle/design-format';

const quoted = (name: string): string => `'${name.replace(/'/g, "\\'")}'`;

/** A font stack with each name in single quotes. */
export const quotedStack = (stack: string): string => parseFontStack(stack).map(quoted).join(', ');

/** A font stack with quotes where CSS wants them: around "Source Sans 3", not around "serif". */
export const readableStack = (stack: string): string =>
  parseFontStack(stack)
    .map((name) => (/^[a-z_][\w-]*(?: [a-z_][\w-]*)*$/i.test(name) ? name : quoted(name)))
    .join(', ');
