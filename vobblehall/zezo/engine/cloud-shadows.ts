import { CN } from '../../../records/plots.ts';
import { glowImg } from './glow.ts';
import { TH, TW } from './grid.ts';
import { CUR } from './light.ts';
import type { View } from './view.ts';

/** Half of a shadow, in world pixels. */
const ACROSS = 260;
const DOWN = 110;
/** The way on which a shadow crosses the city and comes back. */
const WAY = CN * TW + 800;

/** Lets the shadows of four clouds drift over the ground. */
export function drawCloudShadows(surface: CanvasRenderingContext2D, { seconds }: View) {
  const { day, cloud } = CUR;
  if (day <= 0.3 || cloud <= 0.25) return;
  const shadow = glowImg(0, 0, 20);
  surface.globalAlpha = 0.2 * cloud * day;
  for (let index = 0; index < 4; index++) {
    const x = ((640 * index + 6 * seconds * (8 + 3 * index)) % WAY) - WAY / 2;
    const y = (300 * index + 200) % (CN * TH);
    surface.drawImage(shadow, x - ACROSS, y - DOWN, 2 * ACROSS, 2 * DOWN);
  }
}
