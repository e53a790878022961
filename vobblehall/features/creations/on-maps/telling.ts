import { isWork } from '../../../../records/creations/on-maps.ts';
import { forgetCopiesOf } from '../../../map/pictures/fitted-pictures.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { standingChanged, tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';

/** Each time the whole city is painted again, so many pictures are told of at once. In milliseconds. */
const FIRST = 150;
const LATER = 5000;

let changed = new Set<object>();
let timer: ReturnType<typeof setTimeout> | undefined;
let due = Number.POSITIVE_INFINITY;

/** Has the maps painted again, on which some pictures are new. What shows nothing yet can't wait for long. */
export function tellSoon(picture?: object, isBetter = false) {
  if (picture) changed.add(picture);
  const at = performance.now() + (isBetter ? LATER : FIRST);
  if (at >= due) return;
  clearTimeout(timer);
  due = at;
  timer = setTimeout(tell, isBetter ? LATER : FIRST);
}

function tell() {
  due = Number.POSITIVE_INFINITY;
  for (const picture of changed) forgetCopiesOf(picture);
  changed = new Set();
  if (ZEZO.world) groundChanged();

  standingChanged();
  if (ZEZO.sel && isWork(tileAt(ZEZO.sel.x, ZEZO.sel.y)?.item)) tileCard();
}
