import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../map/view/view.ts';

const INSECTS = 220;
/** The zoom from which insects are visible. */
const MIN_ZOOM = 0.6;
const WINGS = ['#ffffff', '#ffd84d', '#ff9f6b', '#a9c8ff'];

/** Draws butterflies by day and fireflies at night, over a map with `cells` cells a side. */
export function drawInsects(
  surface: Surface,
  view: View,
  cells: number,
  project: (u: number, v: number) => Point,
) {
  const { night, w } = CUR;
  if (view.zoom < MIN_ZOOM || w !== 'clear') return;
  for (let index = 0; index < INSECTS; index++) {
    const time = 0.25 * view.seconds + index;
    const u = (hsh(index, 31) * cells) / 1000 + 0.9 * Math.sin(time) + 0.3 * Math.sin(2.7 * time);
    const v = (hsh(31, index) * cells) / 1000 + 0.9 * Math.cos(0.8 * time);
    const [x, y] = project(u, v);
    if (!isVisible(view, x, y)) continue;
    const up = 9 + 4 * Math.sin(3.1 * time);
    if (night > 0.5) drawFirefly(surface, x, y - up, Math.sin(5 * time + index));
    else if (index % 3 === 0) drawButterfly(surface, x, y - up, view.seconds + index, index);
  }
}

function drawFirefly(surface: Surface, x: number, y: number, light: number) {
  if (light < 0) return;
  shine(surface, glowImg(214, 255, 120), 0.75 * light, x, y, 11, 11);
  spot(surface, `rgba(248,255,200,${light.toFixed(2)})`, x, y, 0.7);
}

function drawButterfly(surface: Surface, x: number, y: number, time: number, index: number) {
  const open = 0.3 + 1.2 * Math.abs(Math.sin(11 * time));
  for (const side of [-1, 1])
    spot(surface, WINGS[index % WINGS.length] as string, x + side * open, y, 0.2 + open * 0.75, 1.4);
}
