import { filters } from '../scene.ts';

interface Settings {
  /** Degrees on the colour wheel: the hue that stays in colour. */
  hue: number;
  /** Half the width of the band of hues that stay in full colour. */
  range: number;
  /** The degrees beyond the band over which a colour fades to grey. */
  soft: number;
  /** How far other colours go to grey. */
  strength: number;
}

type Bytes = Uint8ClampedArray;

const clamp = (value: number): number => Math.min(1, Math.max(0, value));

/** The hue of a colour in degrees, by its channels from 0 to 1 and the largest less the smallest of them. */
function hueOf(red: number, green: number, blue: number, chroma: number): number {
  if (chroma <= 0.0001) return 0;
  const most = Math.max(red, green, blue);
  if (most === red) return 60 * ((((green - blue) / chroma) % 6) + (green < blue ? 6 : 0));
  return most === green ? 60 * ((blue - red) / chroma + 2) : 60 * ((red - green) / chroma + 4);
}

/** Turns all colours to grey but those near one hue. */
export function popColour(data: Bytes, { hue, range, soft, strength }: Settings): void {
  const fade = Math.max(soft, 0.0001);
  for (let i = 0; i < data.length; i += 4) {
    const red = data[i]! / 255;
    const green = data[i + 1]! / 255;
    const blue = data[i + 2]! / 255;
    const chroma = Math.max(red, green, blue) - Math.min(red, green, blue);
    const apart = Math.abs(hueOf(red, green, blue, chroma) - hue);
    const inBand = 1 - clamp((Math.min(apart, 360 - apart) - range) / fade);
    // Colours with next to no hue count as grey.
    const keep = 1 - (1 - inBand * clamp(chroma / 0.12)) * strength;
    const grey = 0.299 * red + 0.587 * green + 0.114 * blue;
    data[i] = Math.floor((grey + (red - grey) * keep) * 255 + 0.5);
    data[i + 1] = Math.floor((grey + (green - grey) * keep) * 255 + 0.5);
    data[i + 2] = Math.floor((grey + (blue - grey) * keep) * 255 + 0.5);
  }
}

const FRAGMENT = `
  precision highp float;
  uniform sampler2D uTexture;
  uniform float uHue;
  uniform float uRange;
  uniform float uSoft;
  uniform float uStrength;
  varying vec2 vTexCoord;
  void main() {
    vec4 color = texture2D(uTexture, vTexCoord);
    float most = max(color.r, max(color.g, color.b));
    float chroma = most - min(color.r, min(color.g, color.b));
    float hue = 0.0;
    if (chroma > 0.0001) {
      if (most == color.r) hue = mod((color.g - color.b) / chroma, 6.0);
      else if (most == color.g) hue = (color.b - color.r) / chroma + 2.0;
      else hue = (color.r - color.g) / chroma + 4.0;
    }
    float apart = abs(hue * 60.0 - uHue);
    apart = min(apart, 360.0 - apart);
    float keep = 1.0 - clamp((apart - uRange) / max(uSoft, 0.0001), 0.0, 1.0);
    keep = 1.0 - (1.0 - keep * clamp(chroma / 0.12, 0.0, 1.0)) * uStrength;
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    gl_FragColor = vec4(grey + (color.rgb - grey) * keep, color.a);
  }`;

/** A picture's filter that keeps one hue and turns everything else to grey. */
export class ColourPop extends filters.BaseFilter<'ColourPop', Settings & Record<string, number>> {
  static override type = 'ColourPop';
  static override defaults = { hue: 0, range: 30, soft: 20, strength: 1 };
  static override uniformLocations = ['uHue', 'uRange', 'uSoft', 'uStrength'];
  declare hue: number;
  declare range: number;
  declare soft: number;
  declare strength: number;

  protected override getFragmentSource(): string {
    return FRAGMENT;
  }

  override applyTo2d({ imageData }: { imageData: ImageData }): void {
    popColour(imageData.data, this);
  }

  override sendUniformData(gl: WebGLRenderingContext, at: Record<string, WebGLUniformLocation | null>): void {
    gl.uniform1f(at.uHue!, this.hue);
    gl.uniform1f(at.uRange!, this.range);
    gl.uniform1f(at.uSoft!, this.soft);
    gl.uniform1f(at.uStrength!, this.strength);
  }
}
