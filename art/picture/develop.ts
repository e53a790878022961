import { DAY, type Daylight, NIGHT, SUN } from './daylight.ts';
import { bindTextures, createProgram, createTarget, type Graphics, type Program } from './graphics.ts';
import { SCREEN_VERTEX } from './shaders.ts';

/** The summed frames of one picture. */
export interface Sums {
  readonly size: readonly [width: number, height: number];
  readonly frames: number;
  readonly day: WebGLTexture | undefined;
  readonly night: WebGLTexture | undefined;
  /** Shade, then lamp light in red, green and blue. */
  readonly ground: WebGLTexture | undefined;
}

/** What open ground receives by day; the shade on the ground is measured against it. */
const OPEN_LIGHT = DAY.sun[1] * SUN[1] + DAY.horizon[1] * 0.4 + DAY.zenith[1] * 0.6;

/** Turns summed light into the pixels of a picture with transparent ground. */
export class Darkroom {
  private readonly expose: Program;
  private readonly blur: Program;
  private readonly print: Program;
  private readonly emptyMesh: WebGLVertexArrayObject;

  constructor(private readonly graphics: Graphics) {
    this.expose = createProgram(graphics, SCREEN_VERTEX, EXPOSE_FRAGMENT);
    this.blur = createProgram(graphics, SCREEN_VERTEX, BLUR_FRAGMENT);
    this.print = createProgram(graphics, SCREEN_VERTEX, PRINT_FRAGMENT);
    this.emptyMesh = graphics.createVertexArray();
  }

  /** Rows from the top, red, green, blue and alpha. */
  develop({ size, frames, ground, ...sums }: Sums, daylight: Daylight): Uint8Array<ArrayBuffer> {
    const { graphics } = this;
    const [width, height] = size;
    const exposed = createTarget(graphics, size, graphics.RGBA32F, 2);
    const blurredAcross = createTarget(graphics, size, graphics.RGBA32F);
    const blurred = createTarget(graphics, size, graphics.RGBA32F);
    const printed = createTarget(graphics, size, graphics.RGBA8);
    const [colors, halo] = exposed.textures;
    graphics.viewport(0, 0, width, height);
    graphics.disable(graphics.DEPTH_TEST);
    graphics.bindVertexArray(this.emptyMesh);

    this.draw(exposed.frame, this.expose, { sums: daylight === NIGHT ? sums.night : sums.day }, (uniform) => {
      graphics.uniform1f(uniform('frames'), frames);
      graphics.uniform1f(uniform('exposure'), daylight.exposure);
      graphics.uniform1f(uniform('saturation'), daylight.saturation);
    });
    this.draw(blurredAcross.frame, this.blur, { halo }, (uniform) =>
      graphics.uniform2i(uniform('direction'), 1, 0),
    );
    this.draw(blurred.frame, this.blur, { halo: blurredAcross.textures[0] }, (uniform) =>
      graphics.uniform2i(uniform('direction'), 0, 1),
    );
    this.draw(printed.frame, this.print, { colors, ground, halo: blurred.textures[0] }, (uniform) => {
      graphics.uniform1f(uniform('frames'), frames);
      graphics.uniform1f(uniform('openLight'), OPEN_LIGHT);
      graphics.uniform1f(uniform('byNight'), daylight === NIGHT ? 1 : 0);
      graphics.uniform3fv(uniform('shadow'), daylight.shadow);
      graphics.uniform1f(uniform('shadowStrength'), daylight.shadowStrength);
    });

    const pixels = new Uint8Array(width * height * 4);
    graphics.readPixels(0, 0, width, height, graphics.RGBA, graphics.UNSIGNED_BYTE, pixels);
    for (const target of [exposed, blurredAcross, blurred, printed]) target.free();
    return pixels;
  }

  private draw(
    frame: WebGLFramebuffer,
    program: Program,
    textures: Record<string, WebGLTexture | undefined>,
    setUniforms: (uniform: Program['uniform']) => void,
  ): void {
    const { graphics } = this;
    graphics.bindFramebuffer(graphics.FRAMEBUFFER, frame);
    graphics.useProgram(program.program);
    bindTextures(graphics, program, textures);
    setUniforms(program.uniform);
    graphics.drawArrays(graphics.TRIANGLES, 0, 3);
  }
}

const EXPOSE_FRAGMENT = `#version 300 es
precision highp float;
uniform sampler2D sums;
uniform float frames, exposure, saturation;
layout(location=0) out vec4 color;
layout(location=1) out vec4 halo;

vec3 toneCurve(vec3 light) {
  light = max(light, 0.);
  return pow(min(light * (1. + light / 5.5) / (1. + light * .78), 1.), vec3(1. / 2.2));
}

void main() {
  vec4 sum = texelFetch(sums, ivec2(gl_FragCoord.xy), 0);
  color = halo = vec4(0.);
  if (sum.a == 0.) return;
  vec3 light = sum.rgb / sum.a;
  float coverage = sum.a / frames, brightest = max(light.r, max(light.g, light.b));
  vec3 seen = toneCurve(light * exposure);
  color = vec4(mix(vec3(dot(seen, vec3(.3, .59, .11))), seen, saturation), coverage);
  if (brightest > .9) halo.rgb = light * min(brightest - .9, 2.) / brightest * coverage;
}`;

/** Three passes of a box nine pixels wide look like a soft lens; these are their weights in one. */
const BLUR_WEIGHTS = [61, 60, 57, 52, 45, 36, 28, 21, 15, 10, 6, 3, 1];

const BLUR_FRAGMENT = `#version 300 es
precision highp float;
uniform sampler2D halo;
uniform ivec2 direction;
out vec4 blurred;
const float weights[13] = float[](${BLUR_WEIGHTS.map((weight) => `${weight}./729.`).join()});

void main() {
  ivec2 pixel = ivec2(gl_FragCoord.xy), size = textureSize(halo, 0);
  blurred = vec4(0.);
  for (int step = -12; step <= 12; step++) {
    ivec2 place = pixel + direction * step;
    if (any(lessThan(place, ivec2(0))) || any(greaterThanEqual(place, size))) continue;
    blurred += texelFetch(halo, place, 0) * weights[abs(step)];
  }
}`;

/** Sharpens, then adds the shade on the ground, the pools of lamp light on it and the halos of bright lamps. */
const PRINT_FRAGMENT = `#version 300 es
precision highp float;
uniform sampler2D colors, ground, halo;
uniform float frames, openLight, byNight, shadowStrength;
uniform vec3 shadow;
out vec4 pixel;

vec3 sharpened(ivec2 place, vec4 here) {
  vec4 around = vec4(0.);
  for (int side = 0; side < 4; side++) {
    ivec2 next = place + ivec2[4](ivec2(1, 0), ivec2(-1, 0), ivec2(0, 1), ivec2(0, -1))[side];
    vec4 neighbour = texelFetch(colors, next, 0);
    if (neighbour.a > .5) around += vec4(neighbour.rgb, 1.);
  }
  if (around.a > 0.) here.rgb += .28 * (here.rgb - around.rgb / around.a);
  return clamp(here.rgb, 0., 1.);
}

void main() {
  ivec2 place = ivec2(gl_FragCoord.xy);
  place.y = textureSize(colors, 0).y - 1 - place.y;
  vec4 here = texelFetch(colors, place, 0);
  float alpha = here.a, open = 1. - here.a;
  vec3 color = here.a > 0. ? sharpened(place, here) * here.a : vec3(0.);

  if (open > 0.) {
    vec4 floor = texelFetch(ground, place, 0) / frames;
    float dark = min(max(floor.r / openLight, 0.) / max(open, .05), .96);
    float shade = min((1. - pow(1. - dark, 1. / 2.2)) * shadowStrength, .8) * open;
    vec3 lamps = floor.gba * byNight;
    float brightest = max(lamps.r, max(lamps.g, lamps.b));
    float pool = .4 * (1. - exp(-brightest / open * .9)) * open;
    shade *= 1. - pool / open;
    color += shadow * shade;
    if (brightest > 0.) color += pow(lamps / brightest, vec3(.38)) * pool * .95;
    alpha += shade + pool;
  }

  vec3 shine = texelFetch(halo, place, 0).rgb * byNight;
  float strongest = max(shine.r, max(shine.g, shine.b));
  if (strongest > .006) {
    float strength = .5 * (1. - exp(-strongest * 1.1));
    alpha += (1. - alpha) * strength;
    color = min(vec3(alpha), color + (1. - color) * pow(shine / strongest, vec3(.6)) * strength);
  }
  pixel = alpha > .006 ? vec4(color / alpha, alpha) : vec4(0.);
}`;
