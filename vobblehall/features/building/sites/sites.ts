import { toast } from '../../../core/message.ts';
import { drawTile } from '../../../map/buildings/buildings.ts';
import { bqAt, bqLeft } from '../../../map/plots/building-jobs.ts';
import { standingChanged, tileCard, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityLoaded, zezoLoad } from '../../../map/sync/loading.ts';
import { itemOf } from '../../land/building-rules.ts';
import * as atWork from './at-work.ts';
import { drawSite } from './site.ts';

/** Buildings that aren't ready yet stand as sites on the map, until their time has come. */
export function install() {
  drawTile.wrap('building sites', (inner) => (surface, tile, sx, sy) => {
    const job = bqAt(tile);
    if (job) drawSite(surface, tile, job, sx, sy, inner);
    else inner(surface, tile, sx, sy);
  });
  atWork.install();
  cityLoaded.after('building sites', waitForNext);
}

let timer: ReturnType<typeof setTimeout> | undefined;

/** What is ready opens at that moment, whether the server can be reached or not. */
function waitForNext() {
  clearTimeout(timer);
  const sites = Object.values(ZEZO.map).flatMap((tile) => bqAt(tile) ?? []);
  if (!sites.length) return;
  const next = sites.reduce((one, other) => (bqLeft(other) < bqLeft(one) ? other : one));
  timer = setTimeout(
    () => {
      standingChanged();
      zezoDraw();
      tileCard();
      const item = ZEZO.map[`${next.x},${next.y}`]?.item;
      if (next.mine && item) {
        toast(`🎉 Your ${itemOf(item).name} is open!`);
        zezoLoad(true);
      }
      waitForNext();
    },
    1000 * bqLeft(next) + 20,
  );
}
