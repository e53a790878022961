import { isWork } from '../../../../records/creations/on-maps.ts';
import { picturesChanged } from '../../../map/pictures/cached-sprites.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { drawWorksAgain } from '../../houses/drawing/works.ts';

/** Each time parts of the city are painted again, so many pictures are told of at once. In milliseconds. */
const FIRST = 150;
const LATER = 5000;

let changed = new Set<object>();
/** Something else stood in for some of them. */
let hasNew = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let due = Number.POSITIVE_INFINITY;

/** Has the maps painted again where this picture is better now. What something else stands in for can't wait for long. */
export function tellSoon(picture: object, isBetter = false) {
  changed.add(picture);
  hasNew ||= !isBetter;
  const at = performance.now() + (isBetter ? LATER : FIRST);
  if (at >= due) return;
  clearTimeout(timer);
  due = at;
  timer = setTimeout(tell, isBetter ? LATER : FIRST);
}

function tell() {
  due = Number.POSITIVE_INFINITY;
  picturesChanged(changed);
  changed = new Set();
  // In the Village, a home's own picture stood there.
  if (hasNew && ZEZO.world) groundChanged();
  // Those that stand in rooms were flat until now.
  if (hasNew) drawWorksAgain();
  hasNew = false;
  if (ZEZO.sel && isWork(tileAt(ZEZO.sel.x, ZEZO.sel.y)?.item)) tileCard();
}
