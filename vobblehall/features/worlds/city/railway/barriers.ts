import { RAIL_Y } from '../../../../../records/plots.ts';
import { addP } from '../../../../map/buildings/standing-order.ts';
import { litc } from '../../../../map/light/colours.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { GP, GV } from '../../../../map/view/projection.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { barriersAt, CROSSINGS, isClosed } from './timetable.ts';

/**
 * The distance of a barrier from the middle of its crossing, in plots. It stands on the right of approaching traffic.
 */
const POST = 0.44;
/** The length of a barrier, in plots. */
const BARRIER_LENGTH = 0.42;
const HEIGHT = 7;
const STRIPES = 6;

export function addBarriers(view: View) {
  for (const x of CROSSINGS)
    for (const side of [-1, 1]) {
      const [column, row] = [x + POST * side, RAIL_Y + 0.46 * side];
      const foot = GP(column, row);
      if (isVisible(view, ...foot))
        addP(column, row, (surface) => drawBarrier(surface, foot, x, -side, view.seconds));
    }
}

function drawBarrier(
  surface: Surface,
  [x, y]: readonly [number, number],
  column: number,
  towards: number,
  seconds: number,
) {
  spot(surface, 'rgba(0,0,0,.22)', x + 1.4, y + 0.4, 2.4, 1.1);
  line(surface, litc([226, 222, 212], 1), 2, [x, y], [x, y - 15]);
  const rise = (1 - barriersAt(column, seconds)) * 1.4;
  const [dx, dy] = GV(32 * BARRIER_LENGTH * towards, 16 * BARRIER_LENGTH * towards);
  const length = Math.hypot(dx, dy);
  const at = (share: number) =>
    [
      x + dx * share * Math.cos(rise),
      y - HEIGHT + dy * share * Math.cos(rise) - length * share * Math.sin(rise),
    ] as const;
  for (let stripe = 0; stripe < STRIPES; stripe++)
    line(
      surface,
      litc(stripe % 2 ? [250, 248, 242] : [214, 52, 43], 1),
      1.7,
      at(stripe / STRIPES),
      at((stripe + 1) / STRIPES),
    );
  const isFlashing = isClosed(column, seconds);
  for (const lamp of [0, 1]) {
    const isLit = isFlashing && Math.floor(2 * seconds) % 2 === lamp;
    const place = [x - 1.7 + 3.4 * lamp, y - 14] as const;
    spot(surface, isLit ? '#ff4438' : '#4a1512', ...place, 1.5);
    if (isLit) shine(surface, glowImg(255, 70, 50), 0.7, ...place, 12, 12);
  }
}
