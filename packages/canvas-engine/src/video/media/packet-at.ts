import type { EncodedPacket, EncodedPacketSink } from 'mediabunny';

/** Seconds up to which it is worth looking for the end of what has come. */
const EXACT = 1e-3;

const WITHOUT_DATA = { metadataOnly: true };

/** The last picture of a file that was cut off somewhere before a second. */
async function lastBefore(packets: EncodedPacketSink, seconds: number): Promise<EncodedPacket | null> {
  const first = await packets.getFirstPacket(WITHOUT_DATA);
  if (!first || first.timestamp >= seconds) return first;
  let [there, missing] = [first.timestamp, seconds];
  while (missing - there > EXACT) {
    const middle = (there + missing) / 2;
    if (await packets.getPacket(middle, WITHOUT_DATA)) there = middle;
    else missing = middle;
  }
  // Pictures aren't stored in the order in which they show.
  let last = first;
  let next = await packets.getKeyPacket(there, WITHOUT_DATA);
  for (; next; next = await packets.getNextPacket(next, WITHOUT_DATA))
    if (next.timestamp > last.timestamp) last = next;
  return last;
}

/** What of a clip's pictures shows at a second: the first before it begins, and the last where a file was cut off. */
export const packetAt = async (packets: EncodedPacketSink, seconds: number): Promise<EncodedPacket | null> =>
  (await packets.getPacket(seconds, WITHOUT_DATA)) ?? lastBefore(packets, seconds);
