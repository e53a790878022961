import { DAY, NIGHT } from '../../../../../art/picture/daylight.ts';
import { blend, css, type Rgb } from '../../../../map/light/colours.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Light } from '../surface.ts';

type Three = readonly [number, number, number];

/**
 * The light from the sky and the ground, by day and at night. Approximates the map's pictures, which collect light from
 * all directions.
 */
const SKY: readonly [Three, Three] = [
  [0.7, 0.74, 0.88],
  [0.13, 0.17, 0.36],
];
const GROUND: readonly [Three, Three] = [
  [0.69, 0.56, 0.38],
  [0.07, 0.07, 0.12],
];
const EVENING_SUN: Three = [3.1, 1.62, 0.74];
const EVENING_SKY: Three = [0.74, 0.5, 0.66];

/** Sets the light for the city's current time and weather. */
export function followHour(light: Light) {
  const { night, dusk, gray } = CUR;
  const mix = (one: Three, other: Three, share: number): Three => [
    one[0] + (other[0] - one[0]) * share,
    one[1] + (other[1] - one[1]) * share,
    one[2] + (other[2] - one[2]) * share,
  ];
  const sun = mix(mix(DAY.sun as Three, NIGHT.sun as Three, night), EVENING_SUN, 0.9 * dusk * (1 - night));
  const cloudy = 1 - 0.75 * gray;
  light.sunLight.value = sun.map((value) => value * cloudy);
  light.skyLight.value = [...mix(mix(...SKY, night), EVENING_SKY, 0.6 * dusk * (1 - 0.6 * night))];
  light.groundLight.value = [...mix(...GROUND, night)];
  light.exposure.value = DAY.exposure + (NIGHT.exposure - DAY.exposure) * night;
  light.saturation.value = DAY.saturation + (NIGHT.saturation - DAY.saturation) * night;
  light.lamps.value = lamplight();
  light.night.value = night;
}

/** Where the gradient of the sky ends, as a fraction of the picture's height from the top. */
export const SKY_ENDS = 0.24;
export function skyColours() {
  const { day, dusk, gray } = CUR;
  const dull = (colour: Rgb) => css(blend(colour, [150, 156, 166], 0.5 * gray * day), 1);
  const high = blend(blend([14, 18, 46], [126, 190, 240], day), [226, 120, 110], 0.5 * dusk);
  const low = blend(blend([30, 40, 74], [214, 238, 250], day), [255, 196, 140], 0.7 * dusk);
  return [dull(high), dull(low)] as const;
}
