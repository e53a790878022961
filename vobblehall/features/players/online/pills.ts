import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { friendship, heightOf, nameStyle, signOf } from '../../../map/labels/owner-names.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';
import { homeOf } from '../../land/homes.ts';
import { onlineRead, othersAbout } from '../social/who-is-online.ts';

/** The zoom from which the names are shown. */
const MIN_ZOOM = 0.45;
const GREEN = { box: 'rgba(16,120,70,.92)', dot: '#7dffb6', isFilled: true } as const;
/** For AI players. */
const BLUE = { box: 'rgba(38,66,120,.92)', dot: '#9fc6ff' };

/** Colours the names of everyone online, and shows them above their best building from further away than others. */
export function install() {
  let online = new Map<string, typeof GREEN | typeof BLUE>();
  const friendsFirst = () => {
    const others = othersAbout().sort((one, other) => friendship(other.h) - friendship(one.h));
    online = new Map(others.map(({ h, npc }) => [h, npc ? BLUE : GREEN]));
  };
  onlineRead.after('green names', friendsFirst);
  cityLoaded.after('green names', friendsFirst);
  nameStyle.wrap('players online', (inner) => (owner) => {
    return { ...inner(owner), ...online.get(owner.handle) };
  });
  UPRIGHT.onlineNames.after('players online', (surface, view) => {
    if (ZEZO.nolab || ZEZO.promo || view.zoom < MIN_ZOOM) return;
    for (const [handle, colours] of online) {
      const home = homeOf(handle);
      if (!home) continue;
      const back = (sizeOf(home) - 1) / 2;
      const [x, y] = GP(home.x - back, home.y - back);
      if (!isVisible(view, x, y)) continue;
      const lift = 1.5 * Math.sin(2 * view.seconds + home.x);
      const font = '800 10px "DM Sans", sans-serif';
      drawLabel(surface, { ...signOf(home), font, ...colours, plot: home }, x, y - heightOf(home), lift);
    }
  });
}
