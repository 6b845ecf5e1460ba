// node packages/desktop/bench/measure.ts [rounds]
// What the window host costs over the bare browser, and how fast its connection and its files are. Compare figures of
// one run only. Needs a display, and ffmpeg for the video.
import { spawnSync } from 'node:child_process';
import path from 'node:path';
import { library, startApplication, startBrowser, type Run } from './runs.ts';
import { compareStarts, end, median, show } from './starts.ts';

const rounds = Number(process.argv[2] ?? 7);

/** Milliseconds that some statements take in the page; the best of a few tries. */
async function timed({ ask }: Run, statements: string, tries = 3): Promise<number> {
  const times: number[] = [];
  for (let number = 0; number < tries; number++)
    times.push(
      await ask(
        `(async () => { const begin = performance.now(); ${statements}; return performance.now() - begin })()`,
      ),
    );
  // Other work on the machine can only make a try longer, so the shortest is nearest to the real
  // cost.
  return Math.min(...times);
}

async function measureConnection(): Promise<void> {
  const run = await startApplication();
  // Each call waits for the one before. The total of 1000 calls is divided by 1000 below: 250 ms
  // would be 0.25 ms a call.
  const calls = "for (let number = 0; number < 1000; number++) await pellu.invoke('echo', number)";
  show('a call (goal: under 1)', (await timed(run, calls)) / 1000, 'ms');
  // Making the array is part of the measured time; the answer is only its length, so the bytes
  // travel one way.
  const there = await timed(run, "await pellu.invoke('count', new Uint8Array(100e6))");
  show('100 MB to the host (goal: under 1000)', there, 'ms');
  show(
    '100 MB from the host (goal: under 1000)',
    await timed(run, "await pellu.invoke('make', 100e6)"),
    'ms',
  );
  await end(run);
}

async function compareSeeks(): Promise<void> {
  const video = path.join(library, 'video.mp4');
  const source = ['-f', 'lavfi', '-i', 'testsrc2=size=3840x2160:rate=30:duration=60'];
  // A key frame comes at least every 30 frames, which is one second here, so no seek has to decode
  // more than about a second of pictures.
  const format = ['-preset', 'ultrafast', '-g', '30', '-pix_fmt', 'yuv420p'];
  // The status is null when ffmpeg can't be started at all, so this covers a missing program as
  // well as a failed run.
  const made = spawnSync('ffmpeg', ['-v', 'error', ...source, ...format, video]).status === 0;
  if (!made) return console.log('(no ffmpeg: the 4K video is left out)');
  // The seconds jump back and forth so that playing on from the last place doesn't help.
  // `onseeked` is set in the same turn as `currentTime`, before the event can fire.
  const seeks = (address: string): string => `(async () => {
    const video = Object.assign(document.createElement('video'), { src: '${address}', muted: true });
    await new Promise((resolve) => video.onloadeddata = resolve);
    const times = [];
    for (const second of [50, 5, 30, 12, 58, 1, 44, 22, 37, 9, 53]) {
      const begin = performance.now();
      video.currentTime = second;
      await new Promise((resolve) => video.onseeked = resolve);
      times.push(performance.now() - begin);
    }
    return times;
  })()`;
  const bare = await startBrowser(`file://${path.join(library, 'index.html')}`);
  show('a seek in a 4K video, bare browser and file', median(await bare.ask(seeks(`file://${video}`))), 'ms');
  // The browser is closed before the application starts, so that the two don't compete for the
  // machine.
  await end(bare);
  const ours = await startApplication();
  show('a seek in a 4K video, ours', median(await ours.ask(seeks('pellu://vault/video.mp4'))), 'ms');
  await end(ours);
}

// One measurement after another, for the same reason: run together, they would slow each other
// down.
await measureConnection();
await compareSeeks();
await compareStarts(
  rounds,
  { name: 'the bare browser with an empty page', start: startBrowser },
  { name: 'the application, its host included,', start: startApplication },
);
