import {
  LinearMipmapLinearFilter,
  Mesh,
  OrthographicCamera,
  PlaneGeometry,
  RepeatWrapping,
  ShaderMaterial,
  WebGLArrayRenderTarget,
  type WebGLRenderer,
} from 'three';
import { PATTERN_CODE, SCENE } from '../../../../art/picture/shaders.ts';

/** Bricks, planks or tiles along each side of a texture, and its size in pixels. */
export const REPEAT = 8;
const PIXELS = 256;

/** Functions that the patterns use, from the shaders of the map's pictures. */
const CHANCE = SCENE.slice(SCENE.indexOf('float hash'), SCENE.indexOf('float visible'));
const JOINTS = SCENE.slice(SCENE.indexOf('/** 1 at whole'), SCENE.indexOf('float lampReach'));

/** Irregular patterns, which would show a seam where their texture repeats. */
const UNEVEN = [0, 9, 10, 11, 12];

function fragmentOf(code: string, isUneven: boolean) {
  return `
varying vec2 spot;
${CHANCE}
${JOINTS}

/** What a pattern makes of a colour. */
vec3 patterned(vec3 albedo, vec2 at) {
  vec3 place = vec3(at.x * 1.25, 0., at.y * 1.25), emission = vec3(0.), mirrored = vec3(0.);
  vec2 coordinates = vec2(.5);
  float variation = 1., chance = .7;
  const float modelHeight = 20.;
  ${code}
  return albedo * variation;
}

vec3 seamless(vec3 albedo) {
  vec2 at = spot * ${REPEAT.toFixed(1)};
  if (${!isUneven}) return patterned(albedo, at);
  vec2 before = at - ${REPEAT.toFixed(1)}, next = smoothstep(.75, 1., spot);
  vec3 low = mix(patterned(albedo, at), patterned(albedo, vec2(before.x, at.y)), next.x);
  vec3 high = mix(patterned(albedo, vec2(at.x, before.y)), patterned(albedo, before), next.x);
  return mix(low, high, next.y);
}

void main() {
  vec3 added = seamless(vec3(0.));
  gl_FragColor = vec4((seamless(vec3(1.)) - added) / 2., added.g);
}`;
}

/**
 * Renders the patterns of the map's pictures to textures: how they shade a colour, and how much white they add. That
 * costs less than computing them for every pixel, and doesn't flicker when zoomed out.
 */
export function drawPatterns(renderer: WebGLRenderer) {
  const target = new WebGLArrayRenderTarget(PIXELS, PIXELS, PATTERN_CODE.length, {
    minFilter: LinearMipmapLinearFilter,
    generateMipmaps: true,
    wrapS: RepeatWrapping,
    wrapT: RepeatWrapping,
    anisotropy: 4,
    depthBuffer: false,
  });
  const plane = new PlaneGeometry(2, 2);
  const camera = new OrthographicCamera();
  const meshes = PATTERN_CODE.map((code, pattern) => {
    const vertexShader =
      'varying vec2 spot; void main() { spot = uv; gl_Position = vec4(position.xy, 0., 1.); }';
    const fragmentShader = fragmentOf(code, UNEVEN.includes(pattern));
    const mesh = new Mesh(plane, new ShaderMaterial({ vertexShader, fragmentShader }));
    mesh.frustumCulled = false;
    return mesh;
  });
  renderer.setRenderTarget(target);
  // Browsers compile the shaders in parallel, until the first one is used.
  for (const mesh of meshes) renderer.compile(mesh, camera);
  for (const [pattern, mesh] of meshes.entries()) {
    renderer.setRenderTarget(target, pattern);
    renderer.render(mesh, camera);
    mesh.material.dispose();
  }
  renderer.setRenderTarget(null);
  plane.dispose();
  return target;
}
