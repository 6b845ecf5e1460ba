import { expect, test } from 'vitest';
import { askOutside } from './outside-request.ts';

/** Whether an address is refused for where it leads. Any other fails here because nobody waits for its answer. */
const isRefused = async (host: string): Promise<boolean> => {
  const failure = await askOutside(`http://${host}/a.png`, AbortSignal.abort()).catch(
    (reason: Error) => reason,
  );
  return (failure as Error).message === 'not a file on the web';
};

test('no address of this computer, of a private network or of several computers is asked', async () => {
  const inside = [
    ...['127.0.0.1', '0x7f.1', '10.1.2.3', '100.64.0.1', '100.127.255.254', '169.254.169.254', '192.0.0.8'],
    ...['224.0.0.251', '255.255.255.255', '[::1]', '[fd00::1]', '[fe80::1]', '[fec0::1]', '[ff02::fb]'],
    ...['[::ffff:10.1.2.3]', '[::ffff:100.64.0.1]', '[64:ff9b::10.1.2.3]', '[64:ff9b::127.0.0.1]'],
  ];
  const outside = ['100.63.0.1', '100.128.0.1', '198.18.0.7', '[2606:4700::1]', '[64:ff9b::8.8.8.8]'];
  const refused = await Promise.all([...inside, ...outside].map(isRefused));
  expect([...inside, ...outside].filter((_, index) => refused[index])).toEqual(inside);
});
