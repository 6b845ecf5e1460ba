import { svgOfPage } from '../svg/to-svg.ts';
import { svgToDxfLines } from './svg-to-dxf-lines.ts';
import { svgToEps } from './svg-to-eps.ts';

interface PageSize {
  width: number;
  height: number;
}

/** The drawn page as an EPS file of this size in points; texts in the prepared fonts are shapes. */
export const toEps = ({ title, ...page }: PageSize & { title: string }): ReturnType<typeof svgToEps> =>
  svgToEps(svgOfPage({ outline: true }), page, title);

/** The drawn page's outlines as lines on a page of this size in millimetres. */
export const toDxfLines = (page: PageSize): ReturnType<typeof svgToDxfLines> =>
  svgToDxfLines(svgOfPage({ outline: true }), page);
