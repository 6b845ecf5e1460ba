// How long a page with two photos takes as SVG, EPS and DXF: npx node app/bench/vector-exports.ts
import path from 'node:path';
import { median, millisecondsOf, reportTime } from '../../packages/vault/bench/measure.ts';
import { exportDesignDxf } from '../exports/drawings/export-dxf.ts';
import { exportDesignEps } from '../exports/drawings/export-eps.ts';
import { exportDesignSvg } from '../exports/drawings/export-svg.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { cards, makePhotos } from './workload.ts';

const { desktop, library, end } = await startExportDesktop();
await makePhotos(library);
const doc = cards(1);
const out = (extension: string): string => path.join(library, `card.${extension}`);

/** The limit of each format in milliseconds, and its export. */
const works: Readonly<Record<string, [limit: number, work: () => Promise<unknown>]>> = {
  SVG: [110, () => exportDesignSvg(desktop, { doc, outFile: out('svg'), vaultRoot: library })],
  EPS: [110, () => exportDesignEps(desktop, { doc, outFile: out('eps') })],
  DXF: [50, () => exportDesignDxf(desktop, { doc, outFile: out('dxf') })],
};

for (const [format, [limit, work]] of Object.entries(works)) {
  const times: number[] = [];
  for (let run = 0; run < 12; run++) times.push(await millisecondsOf(work));
  reportTime(`a page with two photos to ${format}`, median(times.slice(2)), limit);
}
await end();
