import type { StaticCanvas } from './scene.ts';

export { gradientLine, type GradientLine } from '@vantelle/design-format';

/** A number as the engine writes it into SVG: at most three decimals. */
export const num = (value: number): string => String(Math.round(value * 1000) / 1000);

/** The colour with an opacity folded in. Colour names and short forms come back as they are. */
export function fade(colour: string, opacity = 1): string {
  if (opacity >= 1) return colour;
  const text = colour.trim();
  const hex = /^#?([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})$/i.exec(text);
  if (hex) {
    const channels = hex.slice(1).map((pair) => parseInt(pair, 16));
    return `rgba(${channels.join(', ')}, ${Math.max(0, opacity)})`;
  }
  const parts = /^rgba?\(([^)]*)\)$/i
    .exec(text)?.[1]!
    .split(',')
    .map((part) => part.trim());
  if (!parts || parts.length < 3) return colour;
  const alpha = Number(parts[3] ?? 1);
  return `rgba(${parts.slice(0, 3).join(', ')}, ${Math.max(0, alpha * opacity)})`;
}

/** The page's size in page units, whatever the zoom and the margin around it. */
export function pageSize(canvas: StaticCanvas): { width: number; height: number } {
  const zoom = canvas.getZoom() || 1;
  return {
    width: canvas.qtv_canvas_width || canvas.width / zoom,
    height: canvas.qtv_canvas_height || canvas.height / zoom,
  };
}

/** The colour that stands out from a background: its opposite, or black or white where that would be too much alike. */
export function oppositeColour(background: string): string {
  const channels = channelsOf(background);
  if (!channels) return '#000000';
  const opposite = channels.map((channel) => 255 - channel);
  const clearest =
    contrast(channels, opposite) >= 2 ? opposite : luminance(channels) > 0.18 ? [0, 0, 0] : [255, 255, 255];
  return `#${clearest.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}

/** Red, green and blue of a hexadecimal or an rgb colour. */
function channelsOf(colour: string): number[] | undefined {
  const text = colour.trim();
  const hex = /^#?(?:([0-9a-f]{6})|([0-9a-f]{3}))$/i.exec(text);
  if (hex) {
    const digits = hex[1] ?? hex[2]!.replace(/./g, '$&$&');
    return [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16));
  }
  const numbers = /^rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)/i.exec(text)?.slice(1).map(Number);
  return numbers?.map((channel) => Math.min(255, channel));
}

/** How bright a colour looks, 0 to 1. */
function luminance(channels: readonly number[]): number {
  const [red, green, blue] = channels.map((channel) => {
    const share = channel / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!;
}

/** 1 for colours that look alike, 21 for black on white. */
function contrast(one: readonly number[], other: readonly number[]): number {
  const [dark, bright] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (bright! + 0.05) / (dark! + 0.05);
}
