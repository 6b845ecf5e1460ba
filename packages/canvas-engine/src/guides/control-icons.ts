/** Where the application keeps the pictures on the handles. */
let base = 'pellu://app/icons';

/** The rotation handle's picture, or none while it can't be had. */
let picture: HTMLImageElement | undefined;

/** Names the folder of the pictures on the selection's handles, or none. Hosts do it before they draw. */
export function setControlIconBase(address?: string | null): void {
  base = String(address ?? '').replace(/\/+$/, '');
}

export const getControlIconBase = (): string => base;

/** Fetches the rotation handle's picture. False when there is none: the handle draws an arrow of its own then. */
export async function loadRotationIcon(): Promise<boolean> {
  picture = undefined;
  if (!base) return false;
  const icon = new Image();
  icon.src = `${base}/control-rotate_1.png`;
  await icon.decode().then(
    () => (picture = icon),
    () => undefined,
  );
  return picture !== undefined;
}

/** Screen pixels. */
const ICON = 15;

/** Draws the rotation handle's sign about the context's origin, in its colours. */
export function drawRotationIcon(ctx: CanvasRenderingContext2D): void {
  if (picture) {
    ctx.imageSmoothingQuality = 'high';
    ctx.drawImage(picture, -ICON / 2, -ICON / 2, ICON, ICON);
    return;
  }
  const radius = 5.2;
  const end = 1.78 * Math.PI;
  ctx.beginPath();
  ctx.arc(0, 0, radius, 0.2 * Math.PI, end);
  ctx.stroke();
  // The head stands at the end of the arc and looks along it.
  ctx.translate(radius * Math.cos(end), radius * Math.sin(end));
  ctx.rotate(end + Math.PI / 2);
  ctx.beginPath();
  ctx.moveTo(3.6, 0);
  ctx.lineTo(-1.2, -3);
  ctx.lineTo(-1.2, 3);
  ctx.fill();
}
