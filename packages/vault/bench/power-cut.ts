// Kills a process that changes a library, again and again. Another number of times: node power-cut.ts 2000
import { killAtRandom } from '../src/power-cut/kill-at-random.ts';
import { inFolder } from './measure.ts';

const kills = Number(process.argv[2] ?? 300);
await inFolder(async (folder) => {
  const interrupted = await killAtRandom(folder, kills);
  const kinds = Object.entries(interrupted).map(([kind, count]) => `${kind} ${count}`);
  console.log(`${kills} kills, no design harmed; in the middle of ${kinds.join(', ')}`);
});
