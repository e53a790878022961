import { isCanal, LAND, RIVER_Y } from '../../../../../records/plots.ts';
import { addP } from '../../../../map/buildings/standing-order.ts';
import { type Layer, ON_THE_GROUND, UPRIGHT } from '../../../../map/frame/layers.ts';
import { CUR } from '../../../../map/light/light.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { isDriven } from '../../../../map/street-life/driving.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible } from '../../../../map/view/view.ts';
import { isDeadEnd } from '../road-kinds.ts';
import { mBoat } from './boat.ts';

/** Shows boats and glitter on the river, and closes it to cars. */
export function install() {
  isDriven.wrap('river', (isOpen) => (x, y) => !isCanal(x, y) && !isDeadEnd(x, y) && isOpen(x, y));
  ON_THE_GROUND.v4Waves.after('river', drawGlitter);
  UPRIGHT.v4Boats.after('river boats', (_, view) => {
    for (let boat = 0; boat < 4; boat++) {
      const isBackwards = boat % 2 === 0;
      const { x, y } = positionOnRiver(view.seconds * (0.35 + 0.07 * boat) + 17 * boat, isBackwards);
      const place = GP(x, y);
      if (isUnderBridge(x, 0.7) || !isVisible(view, ...place)) continue;
      addP(x, y, (surface) => mBoat(surface, ...place, 3 * boat + 1, { isMoving: true, isBackwards }));
    }
  });
}

/** Where a boat is after a number of plots. It starts over at the end of the river. Boats keep to the right. */
function positionOnRiver(plots: number, isBackwards: boolean) {
  const distance = (plots % (LAND + 2)) - 1;
  return isBackwards ? { x: LAND - 1 - distance, y: RIVER_Y - 0.14 } : { x: distance, y: RIVER_Y + 0.14 };
}

function isUnderBridge(x: number, half: number) {
  return Math.abs((((x % 8) + 8) % 8) - 7) < half;
}

const drawGlitter: Layer = (surface, view) => {
  surface.strokeStyle = '#fff';
  surface.lineWidth = 1;
  const { globalAlpha } = surface;
  for (let glint = 0; glint < 70; glint++) {
    const x = (hsh(glint, RIVER_Y) % 640) / 10;
    const strength = Math.sin(2.2 * view.seconds + 1.7 * glint);
    if (strength < 0.45 || isUnderBridge(x, 0.5)) continue;
    const [left, top] = GP(x, RIVER_Y + (hsh(RIVER_Y, glint) % 50) / 100 - 0.25);
    const reach = 2 + 2 * strength;
    surface.globalAlpha = 0.5 * (1 - 0.6 * CUR.night);
    surface.beginPath();
    surface.moveTo(left - reach, top - strength);
    surface.lineTo(left + reach, top + strength);
    surface.stroke();
  }
  surface.globalAlpha = globalAlpha;
};
