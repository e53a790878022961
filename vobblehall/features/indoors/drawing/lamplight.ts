/*
 * Puts a warm glow 44 units above the middle of a tile, stronger at night but present by day.
 */
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { at } from '../view.ts';

export function drawLamplight(surface: Surface, i: number, j: number) {
  const [x, y] = at(i + 0.5, j + 0.5, 44);
  shine(surface, glowImg(255, 196, 116), 0.28 + 0.3 * CUR.night, x, y, 110, 110);
}
