import { isIslandBeach, ZARE_VUREZ } from '../../../../records/worlds/island.ts';
import { isLake } from '../../../../records/worlds/village/land.ts';
import { VO } from '../../../../records/worlds/village/layout.ts';
import { whenCalled } from '../../../core/parts.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { fishGo, fishSpotAt, readAngler } from '../../land/boxes/fishing-box.ts';
import { fLoad } from '../food.ts';

const cast = whenCalled(() => import('./cast.ts'), 'cast');

export function install() {
  CERR.fish_wait = 'Your line is still drying. Try again in a few minutes.';
  CERR.need_boat = 'The deep sea needs a fishing boat ($KORL gear shop).';
  V3P.fish = whenOpened(() => import('./fish-screen.ts'));
  CG_IT.fish = {
    icon: '🎣',
    title: 'Go fishing',
    subtitle: 'Catch fish to eat or sell',
    words: 'fishing food eat rod angler koi sea lake',
    groups: { food: 20 },
    picture: 'kb_fishing_nz',
  };
  readAngler.fill('fishing', async () => {
    const { next_cast: nextCast, gear } = await fLoad(true);
    return { nextCast, hasBoat: gear.includes('boat_fish') };
  });
  fishGo.after('fishing', (spot) => void cast(spot));
  fishSpotAt.wrap('other maps', (inner) => (x, y) => {
    if (ZEZO.world === ZARE_VUREZ && isIslandBeach(x, y)) return 'island';
    // The Village has its own check for places to fish.
    return isLake(x - VO, y - VO) ? 'lake' : inner(x, y);
  });
}
