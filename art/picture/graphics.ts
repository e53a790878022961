/** The few WebGL objects that a picture needs. */

export type Graphics = WebGL2RenderingContext;

export interface Program {
  readonly program: WebGLProgram;
  uniform(name: string): WebGLUniformLocation | null;
}

export interface Target {
  readonly frame: WebGLFramebuffer;
  readonly textures: readonly WebGLTexture[];
  free(): void;
}

export interface ShadowMap {
  readonly size: number;
  readonly texture: WebGLTexture;
  readonly frame: WebGLFramebuffer;
}

export function createGraphics(): Graphics {
  const graphics = document.createElement('canvas').getContext('webgl2', { antialias: false, depth: false });
  if (!graphics) throw new Error('This browser has no WebGL2');
  for (const extension of ['EXT_color_buffer_float', 'EXT_float_blend']) {
    if (!graphics.getExtension(extension)) throw new Error(`This browser lacks ${extension}`);
  }
  return graphics;
}

export function createProgram(graphics: Graphics, vertex: string, fragment: string): Program {
  const program = graphics.createProgram();
  for (const [type, source] of [
    [graphics.VERTEX_SHADER, vertex],
    [graphics.FRAGMENT_SHADER, fragment],
  ] as const) {
    const shader = graphics.createShader(type) as WebGLShader;
    graphics.shaderSource(shader, source);
    graphics.compileShader(shader);
    if (!graphics.getShaderParameter(shader, graphics.COMPILE_STATUS)) {
      throw new Error(graphics.getShaderInfoLog(shader) ?? 'A shader does not compile');
    }
    graphics.attachShader(program, shader);
  }
  graphics.linkProgram(program);
  const places = new Map<string, WebGLUniformLocation | null>();
  return {
    program,
    uniform(name) {
      if (!places.has(name)) places.set(name, graphics.getUniformLocation(program, name));
      return places.get(name) ?? null;
    },
  };
}

export function createTarget(
  graphics: Graphics,
  [width, height]: readonly [number, number],
  format: GLenum,
  count = 1,
  withDepth = false,
): Target {
  const frame = graphics.createFramebuffer();
  graphics.bindFramebuffer(graphics.FRAMEBUFFER, frame);
  const textures = Array.from({ length: count }, (_, index) => {
    const texture = createTexture(graphics, width, height, format, graphics.NEAREST);
    const slot = graphics.COLOR_ATTACHMENT0 + index;
    graphics.framebufferTexture2D(graphics.FRAMEBUFFER, slot, graphics.TEXTURE_2D, texture, 0);
    return texture;
  });
  graphics.drawBuffers(textures.map((_, index) => graphics.COLOR_ATTACHMENT0 + index));
  const depth = withDepth ? graphics.createRenderbuffer() : null;
  if (depth) {
    graphics.bindRenderbuffer(graphics.RENDERBUFFER, depth);
    graphics.renderbufferStorage(graphics.RENDERBUFFER, graphics.DEPTH_COMPONENT24, width, height);
    const slot = graphics.DEPTH_ATTACHMENT;
    graphics.framebufferRenderbuffer(graphics.FRAMEBUFFER, slot, graphics.RENDERBUFFER, depth);
  }
  return {
    frame,
    textures,
    free() {
      for (const texture of textures) graphics.deleteTexture(texture);
      graphics.deleteRenderbuffer(depth);
      graphics.deleteFramebuffer(frame);
    },
  };
}

export function createShadowMap(graphics: Graphics, size: number): ShadowMap {
  const texture = createTexture(graphics, size, size, graphics.DEPTH_COMPONENT24, graphics.LINEAR);
  const { TEXTURE_2D, TEXTURE_COMPARE_MODE, COMPARE_REF_TO_TEXTURE } = graphics;
  graphics.texParameteri(TEXTURE_2D, TEXTURE_COMPARE_MODE, COMPARE_REF_TO_TEXTURE);
  const frame = graphics.createFramebuffer();
  graphics.bindFramebuffer(graphics.FRAMEBUFFER, frame);
  graphics.framebufferTexture2D(graphics.FRAMEBUFFER, graphics.DEPTH_ATTACHMENT, TEXTURE_2D, texture, 0);
  return { size, texture, frame };
}

/** Makes the textures readable in a program under their names. */
export function bindTextures(
  graphics: Graphics,
  program: Program,
  textures: Readonly<Record<string, WebGLTexture | undefined>>,
): void {
  Object.entries(textures).forEach(([name, texture], slot) => {
    graphics.activeTexture(graphics.TEXTURE0 + slot);
    graphics.bindTexture(graphics.TEXTURE_2D, texture ?? null);
    graphics.uniform1i(program.uniform(name), slot);
  });
}

function createTexture(graphics: Graphics, width: number, height: number, format: GLenum, filter: GLenum) {
  const texture = graphics.createTexture();
  graphics.bindTexture(graphics.TEXTURE_2D, texture);
  graphics.texStorage2D(graphics.TEXTURE_2D, 1, format, width, height);
  for (const [setting, value] of [
    [graphics.TEXTURE_MIN_FILTER, filter],
    [graphics.TEXTURE_MAG_FILTER, filter],
    [graphics.TEXTURE_WRAP_S, graphics.CLAMP_TO_EDGE],
    [graphics.TEXTURE_WRAP_T, graphics.CLAMP_TO_EDGE],
  ] as const) {
    graphics.texParameteri(graphics.TEXTURE_2D, setting, value);
  }
  return texture;
}
