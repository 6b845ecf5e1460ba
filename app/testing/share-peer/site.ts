import fs from 'node:fs';
import path from 'node:path';
import type { Answer } from './answer.ts';

/** The folders of a build that make the page behind a link. */
const SITE = /^\/(?:editor|renderer|share)\/(?:[\w-]+\/)?[\w.-]+$/;

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};

/** The builder names these after their content. */
const LASTING = /\/chunk-[\w-]+\.js$/;

/** A file of the page behind a link. The page brings its content policy itself; only who may frame it is said here. */
export function siteFile(build: string, pathname: string): Answer {
  const file = path.join(build, pathname);
  const type = TYPES[path.extname(file)];
  if (!SITE.test(pathname) || !type || !fs.existsSync(file)) return { status: 404 };
  const headers = {
    'content-type': type,
    'content-security-policy': "frame-ancestors 'self'",
    'cache-control': LASTING.test(pathname) ? 'max-age=31536000, immutable' : 'no-cache',
  };
  return { headers, body: fs.readFileSync(file) };
}
