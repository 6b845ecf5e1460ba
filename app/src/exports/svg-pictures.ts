const PERCENT = /(\s(?:xlink:)?href=")data:image\/svg\+xml(?:;charset=utf-?8)?,([^"]*)"/gi;

const MARKS: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

/** Writes SVG pictures inside an SVG text in base64: drawing programs show a cross for those with percent escapes. */
export const withBase64Pictures = (svg: string): string =>
  svg.replace(PERCENT, (all, before: string, content: string) => {
    try {
      const text = decodeURIComponent(content.replace(/&(lt|gt|quot|apos|amp);/g, (_, name) => MARKS[name]!));
      return `${before}data:image/svg+xml;base64,${Buffer.from(text).toString('base64')}"`;
    } catch {
      return all;
    }
  });
