import type { BuildJob } from '../../../../records/building-time.ts';
import { toast } from '../../../core/message.ts';
import { drawTile } from '../../../map/buildings/buildings.ts';
import { bqAt, bqLeft } from '../../../map/plots/building-jobs.ts';
import { buildingsChanged, tileCard, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityLoaded, zezoLoad } from '../../../map/sync/loading.ts';
import { itemOf } from '../../land/building-rules.ts';
import * as atWork from './at-work.ts';
import { drawSite } from './site.ts';

/** Shows unfinished buildings as building sites, until they open. */
export function install() {
  drawTile.wrap('building sites', (inner) => (surface, tile, sx, sy) => {
    const job = bqAt(tile);
    if (job) drawSite(surface, tile, job, sx, sy, inner);
    else inner(surface, tile, sx, sy);
  });
  atWork.install();
  cityLoaded.after('building sites', scheduleNextOpening);
}

/** The site that opens next. */
let next: BuildJob | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Opens buildings on time, even if the server can't be reached. */
function scheduleNextOpening() {
  clearTimeout(timer);
  // The city may have been reloaded just before the timer ends.
  if (next && !bqLeft(next)) showOpened(next);
  const sites = Object.values(ZEZO.map).flatMap((tile) => bqAt(tile) ?? []);
  next = sites.sort((one, other) => bqLeft(one) - bqLeft(other))[0];
  if (next) timer = setTimeout(scheduleNextOpening, 1000 * bqLeft(next) + 20);
}

function showOpened({ x, y, mine }: BuildJob) {
  buildingsChanged();
  zezoDraw();
  tileCard();
  const item = ZEZO.map[`${x},${y}`]?.item;
  if (!mine || !item) return;
  toast(`🎉 Your ${itemOf(item).name} is open!`);
  zezoLoad(true);
}
