/*
 * Runs `zipTime` in a fresh process for each time zone, since `TZ` is set through the environment,
 * and compares the clock time it shows.
 */
import { execFileSync } from 'node:child_process';
import { expect, test } from 'vitest';

test('ZIP files tell the same time wherever the computer stands', () => {
  const module = JSON.stringify(new URL('zip-time.ts', import.meta.url));
  const script = `import { zipTime } from ${module};
    const time = zipTime(new Date('2026-03-01T21:30:00Z'));
    console.log(time.getDate(), time.getHours(), time.getMinutes());`;
  for (const TZ of ['Pacific/Auckland', 'America/Los_Angeles', 'Asia/Kolkata']) {
    const options = { env: { ...process.env, TZ }, encoding: 'utf8' } as const;
    const told = execFileSync(process.execPath, ['--input-type=module', '-e', script], options);
    // In Auckland this moment is 10:30 on 2 March, yet the shifted date must show 21:30 on the
    // 1st, as in UTC.
    expect(told).toBe('1 21 30\n');
  }
});
