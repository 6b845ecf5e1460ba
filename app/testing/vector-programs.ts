import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

const run = promisify(execFile);
const GHOSTSCRIPT = ['-q', '-dBATCH', '-dNOPAUSE', '-dSAFER', '-dEPSCrop', '-r300', '-dTextAlphaBits=4'];

/** Programs that show EPS and SVG files, by name; each draws `<base>.eps` or `<base>.svg` into a picture. */
export const VECTOR_PROGRAMS: Readonly<Record<string, (base: string, picture: string) => Promise<unknown>>> =
  {
    'EPS in Ghostscript': (base, picture) =>
      run('gs', [
        ...GHOSTSCRIPT,
        '-dGraphicsAlphaBits=4',
        '-sDEVICE=png16m',
        `-sOutputFile=${picture}`,
        `${base}.eps`,
      ]),
    'SVG in Inkscape': (base, picture) =>
      run('inkscape', [`${base}.svg`, '--export-dpi=300', `--export-filename=${picture}`]),
  };
