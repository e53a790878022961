import { DoubleSide, ShaderMaterial, UniformsLib, UniformsUtils } from 'three';
import { LOW_WALL_HEIGHT, LVH, WH } from './heights.ts';
import { NEVER_OPEN } from './open-walls.ts';
import { REPEAT } from './patterns.ts';

/** Cells around the lot for which the light of rooms is known. */
export const MARGIN = 1;

const VERTEX = `
#include <common>
attribute vec4 paint, glow, tint;
attribute vec3 pattern;
attribute vec2 sides;
uniform float opened[${NEVER_OPEN + 1}];
#ifndef DEPTH
#include <shadowmap_pars_vertex>
varying vec3 world, facing, albedo, light;
varying vec2 at;
flat varying vec2 finish;

const vec3 BRIGHTNESS = vec3(.3, .59, .11);
/** How bright white is in the map's pictures, where dye is laid over them. */
const float WHITE = .86;
/** Another colour with the same brightness. */
vec3 dyed(vec3 colour, vec3 dye) {
  vec3 seen = dye + dot(WHITE * sqrt(colour) - dye, BRIGHTNESS);
  float middle = dot(seen, BRIGHTNESS), low = min(seen.r, min(seen.g, seen.b)), high = max(seen.r, max(seen.g, seen.b));
  if (low < 0.) seen = middle + (seen - middle) * middle / (middle - low);
  if (high > 1.) seen = middle + (seen - middle) * (1. - middle) / (high - middle);
  return seen * seen / (WHITE * WHITE);
}
#endif

void main() {
  #include <beginnormal_vertex>
  #include <begin_vertex>
  float open = min(opened[int(sides.x)], opened[int(sides.y)]);
  if (open > 0.) {
    transformed.y = min(transformed.y, mix(${WH.toFixed(3)}, ${LOW_WALL_HEIGHT.toFixed(3)}, open));
    #ifdef GLASS
      if (open > .6) transformed = vec3(0.);
    #endif
    if (pattern.z > 63. && open > .6) transformed = vec3(0.);
  }
  #include <project_vertex>
  #ifndef DEPTH
    #include <defaultnormal_vertex>
    #include <worldpos_vertex>
    #include <shadowmap_vertex>
    world = worldPosition.xyz;
    facing = mat3(instanceMatrix) * normal;
    albedo = 2. * paint.rgb * paint.rgb;
    if (tint.a > .5 && mod(pattern.z, 64.) > 31.)
      albedo = tint.a > 1.5 ? albedo * tint.rgb * tint.rgb : dyed(albedo, tint.rgb);
    light = 4. * glow.rgb * glow.rgb;
    at = pattern.xy;
    finish = vec2(mod(pattern.z, 32.), paint.a);
  #endif
}`;

const FRAGMENT = `
#include <common>
#include <shadowmap_pars_fragment>
varying vec3 world, facing, albedo, light;
varying vec2 at;
flat varying vec2 finish;
uniform vec3 towardsSun, sunLight, skyLight, groundLight;
uniform float exposure, saturation, lamps, night;
uniform mediump sampler2DArray rooms, patterns;

/** The tone mapping of the map's pictures. */
vec3 developed(vec3 seen) {
  seen = max(seen * exposure, 0.);
  seen = pow(min(seen * (1. + seen / 5.5) / (1. + seen * .78), 1.), vec3(1. / 2.2));
  return mix(vec3(dot(seen, vec3(.3, .59, .11))), seen, saturation);
}

void main() {
  vec3 towardsCamera = normalize(cameraPosition - world), normal = normalize(facing);
  if (dot(normal, towardsCamera) < 0.) normal = -normal;
  vec4 grain = texture(patterns, vec3(at / ${REPEAT.toFixed(1)}, finish.x));
  vec3 colour = albedo * grain.rgb * 2. + grain.a * vec3(.92, 1., 1.02);
  float storey = clamp(floor(world.y / ${LVH.toFixed(3)} + .03), 0., 3.);
  vec2 beside = (world.xz + normal.xz * .14 + ${MARGIN.toFixed(1)}) / ${(10 + 2 * MARGIN).toFixed(1)};
  vec4 room = texture(rooms, vec3(beside, storey));
  float above = world.y - storey * ${LVH.toFixed(3)};
  float shade = 1. - .62 * room.a * exp(-5. * max(above, 0.));

  float sunlit = getShadow(directionalShadowMap[0], directionalLightShadows[0].shadowMapSize,
    directionalLightShadows[0].shadowIntensity, directionalLightShadows[0].shadowBias,
    directionalLightShadows[0].shadowRadius, vDirectionalShadowCoord[0]);
  vec3 sun = sunLight * max(dot(normal, towardsSun), 0.) * sunlit;
  vec3 sky = mix(groundLight, skyLight, .5 + .5 * normal.y) * shade;
  vec3 inside = 4. * room.rgb * room.rgb * lamps * (.8 + .2 * normal.y) * mix(1., shade, .6);
  inside *= 1. - smoothstep(1.5, 1.6, above);
  vec3 seen = colour * (sun + sky + inside) + light * night;
  float gloss = finish.y;
  if (gloss > 0.) {
    float highlight = pow(max(dot(normal, normalize(towardsSun + towardsCamera)), 0.), mix(8., 60., gloss));
    float upwards = clamp(reflect(-towardsCamera, normal).y * .6 + .5, 0., 1.);
    seen += sunLight * highlight * gloss * .55 * sunlit + gloss * .2 * mix(groundLight, skyLight * .7, upwards) * shade;
  }
  float alpha = 1.;
  #ifdef GLASS
    float edge = 1. - abs(dot(normal, towardsCamera));
    alpha = mix(.22, .65, edge * edge) * mix(1., .5, night);
    // Adds the lamplight of the room behind the glass.
    vec2 beyond = (world.xz - normal.xz * .45 + ${MARGIN.toFixed(1)}) / ${(10 + 2 * MARGIN).toFixed(1)};
    vec3 within = texture(rooms, vec3(beyond, storey)).rgb;
    float lit = smoothstep(.1, .34, within.r) * lamps;
    seen = mix(seen, vec3(2.6, 1.35, .42), lit);
    alpha = mix(alpha, .66, lit);
  #endif
  #ifdef GHOST
    alpha = .6;
  #endif
  #ifdef MEADOW
    alpha = 1. - smoothstep(17., 30., length(world.xz - 5.));
  #endif
  gl_FragColor = vec4(developed(seen) * alpha, alpha);
}`;

export type Light = ReturnType<typeof lightUniforms>;

/** The uniforms that all surfaces share: the light of the hour and of the rooms, and which walls are open. */
export function lightUniforms() {
  return {
    towardsSun: { value: [0, 1, 0] },
    sunLight: { value: [0, 0, 0] },
    skyLight: { value: [0, 0, 0] },
    groundLight: { value: [0, 0, 0] },
    exposure: { value: 1 },
    saturation: { value: 1 },
    lamps: { value: 0 },
    night: { value: 0 },
    rooms: { value: null as unknown },
    patterns: { value: null as unknown },
    opened: { value: new Array<number>(NEVER_OPEN + 1).fill(0) },
  };
}

/** The material of solid things, of glass and translucent previews, or of the meadow that fades out in the distance. */
export function surface(light: Light, kind: 'SOLID' | 'GLASS' | 'GHOST' | 'MEADOW' = 'SOLID') {
  const isClear = kind !== 'SOLID';
  return new ShaderMaterial({
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
    defines: { [kind]: '' },
    uniforms: { ...UniformsUtils.clone(UniformsLib.lights), ...light },
    lights: true,
    side: DoubleSide,
    transparent: isClear,
    premultipliedAlpha: true,
    depthWrite: kind !== 'GLASS',
  });
}

/** Draws the same shapes into the sun's shadow map. */
export function shadowSurface({ opened }: Light) {
  return new ShaderMaterial({
    vertexShader: VERTEX,
    fragmentShader: 'void main() { gl_FragColor = vec4(1.); }',
    defines: { DEPTH: '' },
    uniforms: { opened },
    side: DoubleSide,
  });
}
