const PERCENT = /(\s(?:xlink:)?href=")data:image\/svg\+xml(?:;charset=utf-?8)?,([^"]*)"/gi;

const MARKS: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

const XLINK = 'xmlns:xlink="http://www.w3.org/1999/xlink"';

/** Many drawing programs follow only links of the older form, and leave out what a drawing repeats with newer ones. */
const withOlderLinks = (svg: string): string =>
  svg.includes('xlink') || !/\shref="/.test(svg)
    ? svg
    : svg.replace(/(\s)href="/g, '$1xlink:href="').replace(/<svg\b/, `<svg ${XLINK}`);

/** Writes SVG pictures inside an SVG text in base64: drawing programs show a cross for those with percent escapes. */
export const withBase64Pictures = (svg: string): string =>
  svg.replace(PERCENT, (all, before: string, content: string) => {
    try {
      const text = decodeURIComponent(content.replace(/&(lt|gt|quot|apos|amp);/g, (_, name) => MARKS[name]!));
      return `${before}data:image/svg+xml;base64,${Buffer.from(withOlderLinks(text)).toString('base64')}"`;
    } catch {
      return all;
    }
  });
