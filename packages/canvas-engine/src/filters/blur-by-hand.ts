/** How much the pixels of a line count for the one in their middle. */
function bell(deviation: number): Float32Array {
  const reach = Math.ceil(3 * deviation);
  const shares = Float32Array.from({ length: 2 * reach + 1 }, (_, at) =>
    Math.exp(-((at - reach) ** 2) / (2 * deviation ** 2)),
  );
  const sum = shares.reduce((total, share) => total + share, 0);
  return shares.map((share) => share / sum);
}

/** Blurs a picture as a canvas does whose browser has filters. Beyond its edge its last pixels go on. */
export function blurByHand({ data, width, height }: ImageData, deviation: number): ImageData {
  const shares = bell(deviation);
  const reach = (shares.length - 1) / 2;
  const along = (from: Float32Array, length: number, step: number, lines: number, line: number) => {
    const to = new Float32Array(from.length);
    for (let start = 0; start < lines * line; start += line)
      for (let at = 0; at < length; at++)
        for (let offset = -reach; offset <= reach; offset++) {
          const source = start + Math.min(length - 1, Math.max(0, at + offset)) * step;
          const share = shares[offset + reach]!;
          for (let part = 0; part < 4; part++) to[start + at * step + part]! += from[source + part]! * share;
        }
    return to;
  };
  // A clear pixel has a colour, too, which nobody may see.
  const covering = Float32Array.from(data, (value, at) =>
    at % 4 === 3 ? value : (value * data[at | 3]!) / 255,
  );
  const wide = along(covering, width, 4, height, 4 * width);
  const soft = along(wide, height, 4 * width, width, 4);
  const result = new ImageData(width, height);
  soft.forEach((value, at) => {
    const alpha = soft[at | 3]!;
    result.data[at] = at % 4 === 3 ? value : alpha && (value * 255) / alpha;
  });
  return result;
}
