import { CN } from '../../../records/plots.ts';
import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { isSeen, type View } from '../view/view.ts';

/** Half the size of a shadow, in world pixels. */
const ACROSS = 430;
const DOWN = 190;
/** The distance that a shadow crosses before it starts again. */
const WAY = CN * TW + 2 * ACROSS;
const CLOUDS = 8;

export function drawCloudShadows(surface: CanvasRenderingContext2D, view: View) {
  const { day, cloud, w } = CUR;
  if (day <= 0.3 || cloud <= 0.25) return;
  // On snow, a shadow as dark as on grass would look like soot.
  const shadow = w === 'snow' ? glowImg(96, 128, 190) : glowImg(8, 14, 44);
  surface.globalAlpha = (0.12 + 0.2 * cloud) * day;
  for (let index = 0; index < CLOUDS; index++) {
    const way = 1490 * index + view.seconds * (22 + ((7 * index) % 12));
    const x = (way % WAY) - WAY / 2;
    const y = ((index + 0.5) * CN * TH) / CLOUDS;
    const around = { ...view, left: view.left - ACROSS, right: view.right + ACROSS };
    if (!isSeen({ ...around, top: view.top - DOWN, bottom: view.bottom + DOWN }, x, y)) continue;
    surface.drawImage(shadow, x - ACROSS, y - DOWN, 2 * ACROSS, 2 * DOWN);
  }
  surface.globalAlpha = 1;
}
