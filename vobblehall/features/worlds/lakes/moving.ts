import { LAKE } from '../../../../records/worlds/lakes/layout.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { drawRipples } from '../surroundings/ripples.ts';
import { lkP, onLake, traceLake } from './places.ts';

const RIPPLES = 44;
/** Seconds that the sailing boat takes for a round. */
const LAP_SECONDS = 52.4;

export function drawMoving(surface: Surface, { seconds }: View) {
  drawRipples(surface, seconds, RIPPLES, onLake);
  mirrorClouds(surface, seconds);
  const angle = (2 * Math.PI * seconds) / LAP_SECONDS;
  const [x, y] = onLake(0.55, angle);
  spot(surface, 'rgba(255,255,255,.35)', x - 8, y + 4, 34, 7);
  // The closest of the four directions.
  const [du, dv] = [-Math.sin(angle), Math.cos(angle)];
  const facing = Math.abs(du) > Math.abs(dv) ? (du > 0 ? 'px' : 'nx') : dv > 0 ? 'pz' : 'nz';
  sprDir(surface, 'boat_sail_', facing, x, y + Math.sin(2 * seconds), 2.4);
}

/** Clouds that are mirrored in the lake, and how far they drift before they come back, in world pixels. */
const CLOUDS = 5;
const CLOUD_PATH_LENGTH = 1340;

function mirrorClouds(surface: Surface, seconds: number) {
  if (ZEZO.lq || CUR.night > 0.6) return;
  const [middle, y] = lkP(LAKE.u, LAKE.v);
  surface.save();
  traceLake(surface, 0.96);
  surface.clip();
  for (let cloud = 0; cloud < CLOUDS; cloud++) {
    const x = middle - CLOUD_PATH_LENGTH / 2 + ((4 * seconds + 270 * cloud) % CLOUD_PATH_LENGTH);
    const size = 90 + 44 * (cloud % 3);
    shine(surface, glowImg(255, 255, 255), 0.13, x, y - 130 + 62 * cloud, 2.2 * size, size / 2);
  }
  surface.restore();
}
