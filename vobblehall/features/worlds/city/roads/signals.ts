import { isRoad, LANES } from '../../../../../records/plots.ts';
import { addP } from '../../../../map/buildings/standing-order.ts';
import { clockSeconds } from '../../../../map/clock.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { v4Red } from '../../../../map/street-life/driving.ts';
import { ahead, type Heading, STREETS } from '../../../../map/street-life/lanes.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible } from '../../../../map/view/view.ts';
import { roadKind } from '../road-kinds.ts';
import { CORNER, v4Light } from './signal-pictures.ts';

/** The zoom from which signals are visible. */
const SIGNALS_FROM_ZOOM = 0.5;

/** Adds signals to the crossings, which cars obey. */
export function install() {
  v4Red.wrap('signals', (isHeld) => (car) => {
    const { crossing, h } = car;
    const isRed =
      crossing && isSignalled(crossing.x, crossing.y) && lightPh(crossing.x, crossing.y) !== Number(h);
    return isRed || isHeld(car);
  });
  UPRIGHT.cars.after('signals', (_, view) => {
    if (view.zoom < SIGNALS_FROM_ZOOM) return;
    for (const [x, y] of SIGNALLED)
      for (const corner of [-CORNER, CORNER]) {
        const foot = GP(x + corner, y + corner);
        if (!isVisible(view, ...foot)) continue;
        addP(x + corner, y + corner, (surface) => v4Light(surface, ...foot, lightPh(x, y), corner));
      }
  });
}

/** Which cars may enter a crossing: 0 those along y, 1 those along x, 2 none. */
export function lightPh(x: number, y: number) {
  const second = (clockSeconds() + ((3 * x + y) % 7)) % 12;
  if (second < 5) return 0;
  return second >= 6 && second < 11 ? 1 : 2;
}

const SIGNALLED = LANES.flatMap((x) => STREETS.map((y) => [x, y] as const)).filter(([x, y]) =>
  isSignalled(x, y),
);

/** Whether a crossing has signals: at least three streets, and no roundabout. */
export function isSignalled(x: number, y: number) {
  const sides: Heading[] = [0, 1, 2, 3];
  const isCrossing = roadKind(x, y) === 'cross';
  return isCrossing && sides.filter((side) => isRoad(...ahead(x, y, side))).length > 2;
}
