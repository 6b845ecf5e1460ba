import { paper } from './shapes.ts';
import { FRAG, VERT } from './shader.ts';

/** A picture that the graphics card can take. */
export type Picture = HTMLImageElement | HTMLCanvasElement | ImageBitmap | OffscreenCanvas;

/** A picture's own size, however large it is shown. */
export const sizeOf = (picture: Picture): { width: number; height: number } =>
  'naturalWidth' in picture
    ? { width: picture.naturalWidth, height: picture.naturalHeight }
    : { width: picture.width, height: picture.height };

const NO_GRAPHICS =
  'Mockups can’t be drawn, as the graphics card doesn’t answer. Close Vantelle and open it again. If that doesn’t help, update the card’s driver.';

/** Photos with their masks take 22 MB each. */
const MOST_KEPT = 12;

const FOR_WHOLE_PICTURE = new Float32Array([-1, -1, 3, -1, -1, 3]);

/** A part of a picture, in whole pixels from its top left corner. */
export interface PicturePart {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Uniforms = Readonly<Record<string, number | readonly number[]>>;

/** The program that draws mockups, on one context of the graphics card, with the pictures that it holds there. */
export class Graphics {
  readonly canvas = document.createElement('canvas');
  readonly #gl: WebGL2RenderingContext;
  readonly #program: WebGLProgram;
  readonly #kept = new Map<string, WebGLTexture>();
  #designs = new WeakMap<Picture, WebGLTexture>();

  constructor() {
    const gl = this.canvas.getContext('webgl2', {
      preserveDrawingBuffer: true,
      premultipliedAlpha: false,
      antialias: false,
    });
    if (!gl) throw new Error(NO_GRAPHICS);
    this.#gl = gl;
    this.#program = link(gl);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, FOR_WHOLE_PICTURE, gl.STATIC_DRAW);
    const corner = gl.getAttribLocation(this.#program, 'a');
    gl.enableVertexAttribArray(corner);
    gl.vertexAttribPointer(corner, 2, gl.FLOAT, false, 0, 0);
  }

  /** A picture that belongs to the library: the first one of a name is taken, and those used last are kept. */
  kept(name: string, picture: () => Picture): WebGLTexture {
    const texture = this.#kept.get(name) ?? this.#upload(picture());
    this.#kept.delete(name);
    this.#kept.set(name, texture);
    const [oldest] = this.#kept;
    if (this.#kept.size > MOST_KEPT && oldest) {
      this.#kept.delete(oldest[0]);
      this.#gl.deleteTexture(oldest[1]);
    }
    return texture;
  }

  /** A design's picture, as it was when it was first drawn. */
  design(picture: Picture): WebGLTexture {
    const texture = this.#designs.get(picture) ?? this.#upload(picture);
    this.#designs.set(picture, texture);
    return texture;
  }

  forget(picture: Picture): void {
    this.#gl.deleteTexture(this.#designs.get(picture) ?? null);
    this.#designs.delete(picture);
  }

  /** Draws a picture of this size, or a part of it; the textures go to the samplers of these names. */
  draw(
    width: number,
    height: number,
    textures: Readonly<Record<string, WebGLTexture | null>>,
    uniforms: Uniforms,
    part: PicturePart = { x: 0, y: 0, width, height },
  ): void {
    const gl = this.#gl;
    Object.assign(this.canvas, { width, height });
    gl.viewport(0, 0, width, height);
    gl.useProgram(this.#program);
    for (const [unit, [name, texture]] of Object.entries(textures).entries()) {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, texture);
      gl.uniform1i(gl.getUniformLocation(this.#program, name), unit);
    }
    for (const [name, value] of Object.entries(uniforms)) this.#set(name, value);
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(part.x, height - part.y - part.height, part.width, part.height);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
  }

  #set(name: string, value: number | readonly number[]): void {
    const gl = this.#gl;
    const at = gl.getUniformLocation(this.#program, name);
    if (name === 'uMode') gl.uniform1i(at, value as number);
    else if (typeof value === 'number') gl.uniform1f(at, value);
    else if (value.length === 9) gl.uniformMatrix3fv(at, true, value as number[]);
    else if (value.length === 4) gl.uniform4fv(at, value as number[]);
    else if (value.length === 3) gl.uniform3fv(at, value as number[]);
    else gl.uniform2fv(at, value as number[]);
  }

  #upload(picture: Picture): WebGLTexture {
    const gl = this.#gl;
    gl.activeTexture(gl.TEXTURE0);
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, this.#fitting(picture));
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    return texture;
  }

  /** Larger pictures than the card can hold would come out black. */
  #fitting(picture: Picture): Picture {
    const { width, height } = sizeOf(picture);
    const most = this.#gl.getParameter(this.#gl.MAX_TEXTURE_SIZE) as number;
    const scale = most / Math.max(width, height);
    if (!(scale < 1)) return picture;
    const context = paper(width * scale, height * scale);
    context.drawImage(picture, 0, 0, context.canvas.width, context.canvas.height);
    return context.canvas;
  }
}

function link(gl: WebGL2RenderingContext): WebGLProgram {
  const program = gl.createProgram();
  for (const [kind, source] of [
    [gl.VERTEX_SHADER, VERT],
    [gl.FRAGMENT_SHADER, FRAG],
  ] as const) {
    const shader = gl.createShader(kind)!;
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS) && !gl.isContextLost())
      throw new Error(`mockup shader: ${gl.getShaderInfoLog(shader)}`);
    gl.attachShader(program, shader);
  }
  gl.linkProgram(program);
  if (!gl.getProgramParameter(program, gl.LINK_STATUS) && !gl.isContextLost())
    throw new Error(`mockup program: ${gl.getProgramInfoLog(program)}`);
  return program;
}
