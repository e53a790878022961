/** One small shader per pattern: software rendering pays for every branch. */

/** The pattern of the ground that only catches shadows. */
export const GROUND = 99;
export const MOST_LAMPS = 48;

export const MESH_VERTEX = `#version 300 es
layout(location=0) in vec3 aPlace;
layout(location=1) in vec3 aNormal;
layout(location=2) in vec3 aColor;
layout(location=3) in vec3 aGlow;
layout(location=4) in vec2 aCoordinates;
layout(location=5) in vec4 aFinish;
uniform mat4 view;
invariant gl_Position;
out vec3 place, facing, color, glow;
out vec2 coordinates;
flat out vec4 finish;
void main() {
  place = aPlace; facing = aNormal; color = aColor; glow = aGlow;
  coordinates = aCoordinates; finish = aFinish;
  gl_Position = view * vec4(aPlace, 1.);
}`;

export const DEPTH_VERTEX = `#version 300 es
layout(location=0) in vec3 aPlace;
uniform mat4 view;
invariant gl_Position;
void main() { gl_Position = view * vec4(aPlace, 1.); }`;

export const DEPTH_FRAGMENT = `#version 300 es
precision mediump float;
void main() {}`;

export const SCREEN_VERTEX = `#version 300 es
void main() {
  vec2 corner = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
  gl_Position = vec4(corner * 2. - 1., 0., 1.);
}`;

export const SCENE = `#version 300 es
precision highp float;
precision highp sampler2DShadow;
in vec3 place, facing, color, glow;
in vec2 coordinates;
flat in vec4 finish; // pattern, size, gloss, chance
layout(location=0) out vec4 dayPicture;
layout(location=1) out vec4 nightPicture;
layout(location=2) out vec4 shape;
layout(location=3) out vec4 ground;
uniform mat4 sunView, skyView;
uniform sampler2DShadow sunShadow, skyShadow;
uniform vec3 towardsSun, towardsSky, towardsCamera;
uniform vec3 lightColors[6]; // sun, sky and bounce by day, then by night
uniform float modelHeight, lot;
uniform int lampCount;
uniform vec4 lampPlaces[${MOST_LAMPS}]; // w is the reach
uniform vec3 lampColors[${MOST_LAMPS}];

float hash(uint x) {
  x ^= x >> 16; x *= 0x7feb352du; x ^= x >> 15; x *= 0x846ca68bu; x ^= x >> 16;
  return float(x >> 8) * (1. / 16777216.);
}
float random(vec2 p) {
  ivec2 q = ivec2(floor(p + .5));
  return hash(uint(q.x) * 0x9E3779B1u + uint(q.y) * 0x85EBCA77u);
}
float random(float n) { return random(vec2(n, 7.)); }
float random(vec3 p) { return random(vec2(p.x + 57. * p.z, p.y + 131. * p.z)); }
float noise(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3. - 2. * f);
  float near = mix(random(i), random(i + vec2(1, 0)), f.x);
  float far = mix(random(i + vec2(0, 1)), random(i + vec2(1, 1)), f.x);
  return mix(near, far, f.y);
}
float visible(sampler2DShadow map, mat4 view, vec3 point) {
  vec3 seen = (view * vec4(point, 1.)).xyz * .5 + .5;
  return texture(map, vec3(seen.xy, seen.z - .0006));
}
/** 1 at whole numbers, 0 between them. */
float joint(float x, float width) {
  return smoothstep(.5 - width, .5 - width * .4, abs(fract(x) - .5));
}
float lampReach(int lamp) {
  vec3 way = lampPlaces[lamp].xyz - place;
  float reach = lampPlaces[lamp].w, near = clamp(1. - dot(way, way) / (reach * reach), 0., 1.);
  return near * near;
}
`;

/** Transparent ground that only keeps shadows and lamp light. */
export const GROUND_FRAGMENT = `${SCENE}
void main() {
  vec3 point = place + vec3(0., .03, 0.);
  float sunlit = visible(sunShadow, sunView, point), skylit = visible(skyShadow, skyView, point);
  float outside = length(max(abs(place.xz) - lot, 0.));
  float sun = lightColors[0].g * max(towardsSun.y, 0.), sky = lightColors[1].g * towardsSky.y;
  vec3 lampLight = vec3(0.);
  for (int lamp = 0; lamp < ${MOST_LAMPS}; lamp++) {
    if (lamp >= lampCount) break;
    float above = clamp(normalize(lampPlaces[lamp].xyz - place).y + .25, 0., 1.);
    lampLight += lampColors[lamp] * lampReach(lamp) * above;
  }
  dayPicture = vec4(0.);
  nightPicture = vec4(0.);
  shape = vec4(0., 0., 0., -1.);
  float shade = (sun * (1. - sunlit) + sky * (1. - skylit)) * (1. - smoothstep(0., 2.6, outside));
  ground = vec4(shade, lampLight * (1. - smoothstep(0., 1.6, outside)));
}`;

/** Each may change `albedo`, `variation`, `emission` and `mirrored`; `at` counts bricks, tiles or planks. */
export const PATTERN_CODE = [
  // plain
  `variation = .97 + .06 * noise(place.xz * .9 + place.y * .7);`,
  // brick
  `float row = floor(at.y);
  vec2 brick = vec2(at.x * .5 + .5 * mod(row, 2.), at.y);
  float mortar = max(joint(brick.x, .06), joint(at.y, .14));
  albedo = mix(albedo * (.86 + .26 * random(vec2(floor(brick.x), row) + 7.)), albedo * .55 + .22, mortar * .55);`,
  // siding
  `float board = fract(at.y);
  variation = mix(.72, 1., smoothstep(0., .22, board)) * (1. + .05 * board) * (.97 + .05 * random(floor(at.y)));`,
  // tile
  `float row = floor(at.y), x = at.x + .5 * mod(row, 2.);
  float lap = mix(.62, 1.06, smoothstep(0., .3, fract(at.y)));
  variation = (.82 + .30 * random(vec2(floor(x), row))) * lap * mix(1., .8, joint(x, .09));`,
  // plank
  `variation = (.86 + .22 * random(floor(at.x) + 3.)) * mix(1., .68, joint(at.x, .09));`,
  // stone
  `float row = floor(at.y);
  vec2 block = vec2(at.x * .5 + .5 * mod(row, 2.), at.y);
  float mortar = max(joint(block.x, .035), joint(at.y, .07));
  variation = (.93 + .11 * random(vec2(floor(block.x), row) + 3.)) * mix(1., .8, mortar);`,
  // slab
  `variation = (.93 + .12 * random(floor(at) + 11.)) * mix(1., .78, max(joint(at.x, .05), joint(at.y, .05)));`,
  // seam
  `variation = mix(1., .74, joint(at.x, .10)) * (.97 + .05 * random(floor(at.x)));`,
  // stripe
  `albedo = mix(albedo, vec3(.93, .91, .86), step(.5, fract(at.x)));`,
  // lawn
  `variation = .90 + .16 * step(.5, fract(at.x * .5));
  variation += .22 * (noise(place.xz * 4.) - .5) + .12 * (noise(place.xz * 11.) - .5);`,
  // leaf
  `float sunny = noise(place.xz * 1.7 + place.y * 1.3);
  variation = .74 + .52 * sunny + .34 * (random(floor(place * 3.2)) - .5);
  albedo = mix(albedo, albedo * vec3(1.35, 1.12, .55), .45 * smoothstep(.55, 1., sunny));`,
  // water
  `float wave = noise(place.xz * 2.3 + vec2(0., 3.)) + .5 * noise(place.xz * 5.1);
  variation = .86 + .22 * wave;
  albedo = mix(albedo, vec3(.85, .97, 1.), smoothstep(1.12, 1.3, wave));`,
  // rough
  `variation = .9 + .2 * noise(place.xz * 7.) + .1 * (random(floor(place.xz * 9.)) - .5);`,
  // pane: a house window with curtains or a blind, coordinates from 0 to 1
  `float curtain = 0., side = abs(coordinates.x - .5) * 2.;
  if (chance < .45) curtain = smoothstep(.42, .58, side + .05 * sin(coordinates.y * 9. + chance * 40.));
  else if (chance < .62) curtain = step(.48 + .3 * fract(chance * 17.), coordinates.y);
  float sky = clamp(.18 + .62 * coordinates.y + .22 * (coordinates.x - .5), 0., 1.);
  float slant = fract((coordinates.x * .7 + coordinates.y) * .8 + chance);
  float streak = smoothstep(.06, 0., abs(slant - .5) - .07);
  vec3 reflection = mix(vec3(.045, .075, .12), vec3(.32, .52, .70), sky * sky) + .16 * streak;
  albedo = mix(reflection, vec3(.72, .66, .55) * (.6 + .4 * coordinates.y), curtain * .62);
  emission *= mix(mix(.62, 1.18, coordinates.y), .80, curtain) * mix(1., .72, smoothstep(.75, 1., side));`,
  // glass: one painted sky runs over the whole facade, each pane tilted a little
  `float tilt = fract(chance * 7.31), height = clamp(place.y / max(modelHeight, 1.), 0., 1.);
  float along = (place.x - place.z) + (tilt - .5) * 2.2;
  float bright = clamp(height * .62 + .20 * coordinates.y + .30 * (tilt - .3), 0., 1.);
  float cloud = noise(vec2(along * .16 + 3., place.y * .13 + along * .05)) * .65;
  cloud = smoothstep(.50, .80, cloud + .35 * noise(vec2(along * .4, place.y * .33 + 9.)));
  mirrored = mix(albedo * .55, mix(albedo * 1.7, vec3(.45, .80, 1.), .30), bright);
  mirrored = mix(mirrored, vec3(.90, .96, 1.), cloud * .38 * (.25 + .75 * bright));
  albedo = mirrored * .20;
  emission *= mix(.72, 1.14, coordinates.y);`,
];
const LEAF = 10;

export function surfaceFragment(pattern: number): string {
  return `${SCENE}
void main() {
  vec3 normal = normalize(facing);
  if (dot(normal, towardsCamera) < 0.) normal = -normal;
  vec3 albedo = color, emission = glow, mirrored = vec3(0.);
  float gloss = finish.z, chance = finish.w, variation = 1.;
  vec2 at = coordinates / max(finish.y, .001);
  vec3 point = place + normal * .03;
  float sunlit = visible(sunShadow, sunView, point), skylit = visible(skyShadow, skyView, point);
  {
  ${PATTERN_CODE[pattern]}
  }
  albedo *= variation;

  float sun = max(dot(normal, towardsSun), 0.) * sunlit, sky = max(dot(normal, towardsSky), 0.) * skylit;
  float bounce = .62 - .5 * normal.y;
  vec3 day = albedo * (lightColors[0] * sun + lightColors[1] * sky + lightColors[2] * bounce);
  vec3 dark = lightColors[3] * sun + lightColors[4] * sky + lightColors[5] * bounce;
  for (int lamp = 0; lamp < ${MOST_LAMPS}; lamp++) {
    if (lamp >= lampCount) break;
    vec3 way = normalize(lampPlaces[lamp].xyz - place);
    dark += lampColors[lamp] * lampReach(lamp) * clamp(dot(way, normal) * .85 + .15, 0., 1.);
  }
  float unlit = 1. - step(.4, glow.r);
  vec3 night = albedo * dark * (.2 + .8 * unlit);
  day += mirrored * (1. + .75 * normal.z);
  night += mirrored * vec3(.05, .08, .17) * unlit;
  if (gloss > 0.) {
    float highlight = pow(max(dot(normal, normalize(towardsSun + towardsCamera)), 0.), mix(8., 60., gloss));
    highlight *= gloss * .55 * sunlit;
    float upwards = clamp(reflect(-towardsCamera, normal).y * .6 + .5, 0., 1.);
    day += lightColors[0] * highlight + gloss * .20 * mix(lightColors[2], lightColors[1] * .55, upwards);
    vec3 sheen = lightColors[3] * highlight + gloss * .20 * mix(lightColors[5], lightColors[4] * .55, upwards);
    night += sheen * unlit;
  }
  vec3 right = vec3(.70710678, 0., -.70710678), up = cross(towardsCamera, right);
  dayPicture = vec4(day, 1.);
  nightPicture = vec4(night + emission, 1.);
  shape = vec4(dot(normal, right), dot(normal, up), dot(place, towardsCamera), ${pattern === LEAF ? '2.' : '1.'});
  ground = vec4(0.);
}`;
}

/** Adds one frame to the sums; brightens ridges, darkens creases and whatever lies behind an outline. */
export const SUM_FRAGMENT = `#version 300 es
precision highp float;
uniform sampler2D dayPicture, nightPicture, shape, ground;
layout(location=0) out vec4 daySum;
layout(location=1) out vec4 nightSum;
layout(location=2) out vec4 groundSum;

float behind(vec4 neighbour, vec4 here) {
  return neighbour.w > 0. ? smoothstep(.35, 1.6, neighbour.z - here.z) : 0.;
}
bool joined(vec4 a, vec4 b) { return a.w > 0. && b.w > 0. && abs(a.z - b.z) < 1.2; }

void main() {
  ivec2 pixel = ivec2(gl_FragCoord.xy), last = textureSize(dayPicture, 0) - 1;
  daySum = texelFetch(dayPicture, pixel, 0);
  nightSum = texelFetch(nightPicture, pixel, 0);
  groundSum = texelFetch(ground, pixel, 0);
  if (daySum.a == 0.) return;
  vec4 here = texelFetch(shape, pixel, 0);
  vec4 left = texelFetch(shape, max(pixel - ivec2(1, 0), ivec2(0)), 0);
  vec4 right = texelFetch(shape, min(pixel + ivec2(1, 0), last), 0);
  vec4 below = texelFetch(shape, max(pixel - ivec2(0, 1), ivec2(0)), 0);
  vec4 above = texelFetch(shape, min(pixel + ivec2(0, 1), last), 0);
  float ridge = 0.;
  if (joined(left, right)) ridge += right.x - left.x;
  if (joined(above, below)) ridge += above.y - below.y;
  ridge = ridge > 0. ? min(ridge, .9) * .34 : max(ridge, -.9) * .26;
  float hidden = behind(left, here) + behind(right, here) + behind(above, here) + behind(below, here);
  float leafy = here.w > 1.5 ? .25 : 1.;
  float change = 1. + leafy * (ridge - .20 * min(hidden, 1.5));
  daySum.rgb *= change;
  nightSum.rgb *= change;
}`;
