/** Two presses within this time and distance are a double click: a press that is taken brings none of its own. */
const MILLISECONDS = 400;
const WAY = 4;

/** Answers, for each press in turn, whether it is the second of a double click. */
export function doublePresses(): (press: PointerEvent) => boolean {
  let last: PointerEvent | null = null;
  return (press) => {
    const before = last;
    last = press;
    if (!before || press.timeStamp - before.timeStamp > MILLISECONDS) return false;
    return Math.hypot(press.clientX - before.clientX, press.clientY - before.clientY) <= WAY;
  };
}
