import { zezoT } from '../../../core/language/language.ts';
import { v9Ori } from '../../../map/buildings/buildings.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { addP } from '../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel, type Label } from '../../../map/labels/labels.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { ZEZO } from '../../../map/state.ts';
import { person } from '../../../map/street-life/person.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { STREETS } from './street-data.ts';

/** The lowest zoom for people and for signs. */
const MIN_PEOPLE_ZOOM = 0.5;
const MIN_SIGN_ZOOM = 0.7;
const CLOTHES = ['#3b82f6', '#f59e0b'];
/** The side of the door by the building's rotation, and the direction that guests face. */
const DOORS = [
  [0, 1, 'nz'],
  [1, 0, 'nx'],
  [0, -1, 'pz'],
  [-1, 0, 'px'],
] as const;
const OPEN_SIGN: Label = {
  text: 'OPEN',
  font: '800 10px "DM Sans", sans-serif',
  ink: '#eafff3',
  box: '#3ecf8e',
  dot: '#3ecf8e',
};

/** Draws queues and signs at restaurants with food on their menu. */
export function install() {
  UPRIGHT.diners.after('guests', (_surface, view) => {
    if (view.zoom < MIN_PEOPLE_ZOOM || (ZEZO.lq && view.zoom < 0.55)) return;
    for (const [x, y] of STREETS.menus) if (isVisible(view, ...GP(x, y))) queueAt(x, y, view);
  });
  UPRIGHT.v6Over.after('open restaurants', (surface, view) => {
    if (view.zoom < MIN_SIGN_ZOOM || ZEZO.nolab) return;
    const sign = { ...OPEN_SIGN, text: zezoT(OPEN_SIGN.text) };
    for (const [x, y] of STREETS.menus) {
      const [left, top] = GP(x, y);
      const height = (IH.get(tileAt(x, y)?.item ?? '') ?? 24) + 4;
      if (isVisible(view, left, top) && !isHidden(x, y, height))
        drawLabel(surface, { ...sign, plot: { x, y } }, left, top - height);
    }
  });
}

/** Places guests in a row beside the door, facing it. */
function queueAt(x: number, y: number, { seconds }: View) {
  const tile = tileAt(x, y);
  if (!tile) return;
  const [outX, outY, facing] = DOORS[v9Ori(tile)] as (typeof DOORS)[number];
  const size = sizeOf(tile);
  for (const [index, colour] of CLOTHES.entries()) {
    const along = 0.24 * index - 0.28;
    const away = size / 2 + 0.02;
    const column = x - (size - 1) / 2 + away * outX + along * Math.abs(outY);
    const row = y - (size - 1) / 2 + away * outY + along * Math.abs(outX);
    const key = `guest ${x} ${y} ${index}`;
    const sway = 0.5 * Math.sin(0.9 * seconds + 2 * index + x);
    addP(column, row, (surface) => {
      const [left, top] = GP(column, row);
      person(surface, left + sway, top, { key, facing, ph: 0, colour });
    });
  }
}
