import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { heightOf, nameStyle } from '../../../map/labels/owner-names.ts';
import { putSign } from '../../../map/labels/signs.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { isSeen } from '../../../map/view/view.ts';
import { onlineRead, othersOnline } from '../social/who-is-online.ts';
import { homeOf } from './homes.ts';

/** From further away they would cover the city. */
const FARTHEST = 0.45;
const GREEN = { box: 'rgba(16,120,70,.92)', dot: '#7dffb6' };

/** Names of players who are online are green: over their best building already from far away. */
export function install() {
  let online = new Set<string>();
  onlineRead.after('green names', () => {
    online = new Set(othersOnline().map(({ h }) => h));
  });
  nameStyle.wrap('players online', (inner) => (owner) => {
    const style = inner(owner);
    return online.has(owner.handle) ? { ...style, ...GREEN } : style;
  });
  UPRIGHT.onlineNames.after('players online', (surface, view) => {
    if (ZEZO.nolab || ZEZO.promo || view.zoom < FARTHEST) return;
    for (const handle of online) {
      const home = homeOf(handle);
      if (!home) continue;
      const back = (sizeOf(home) - 1) / 2;
      const [x, y] = GP(home.x - back, home.y - back);
      if (!isSeen(view, x, y)) continue;
      const lift = 1.5 * Math.sin(2 * view.seconds + home.x);
      const font = '800 10px "DM Sans", sans-serif';
      putSign(
        surface,
        { text: handle, names: handle, font, ink: '#fff', ...GREEN },
        x,
        y - heightOf(home),
        lift,
      );
    }
  });
}
