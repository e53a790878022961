/*
 * Registers the Village as a world that can be opened, and publishes a global object with
 * functions and data for callers outside the modules. Loading goes through `vLoad`, while the home
 * card and the sights are passed as functions that import them, so neither is fetched as part of
 * this module.
 */
import { homeAt, VN, VO } from '../../../../records/worlds/village/layout.ts';
import { whenCalled } from '../../../core/parts.ts';
import { timeCopying, timeGround } from '../../../map/ground/whole-ground.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { tileCard, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { fishGo } from '../../land/boxes/fishing-box.ts';
import { FOOD, fLoad } from '../../leisure/food.ts';
import { openWorld } from '../open-world.ts';
import { doorAt } from './doors.ts';
import { VIL, VILLAGE, vLoad } from './state.ts';

const vGoHome = whenCalled(() => import('./gardens/home-card.ts'), 'vGoHome');

/** Adds the Village, where players have homes with gardens and a farm. */
export function install() {
  globalThis.__V5 = {
    promo(isOn) {
      ZEZO.promo = isOn;
      zezoDraw();
    },
    // The wrapper drops whatever the caller passes, so `tileCard` runs without arguments.
    card: () => tileCard(),
    spr: () => [SPR.ok, SPR.t, SPR.m.size > 0],
    gdim: timeCopying,
    gc: timeGround,
    fload: fLoad,
    home: vGoHome,
    fish: (spot) => fishGo(spot),
    VIL,
    FOOD,
  };
  openWorld(
    {
      number: VILLAGE,
      icon: '🌾',
      name: 'The Village',
      short: 'Village',
      about:
        'Three quiet villages with winding roads. Buy a home with a big garden (paid in $KORL) and grow your own food.',
      postcard: 'pictures/card-village.webp',
      flight: 'Flying to the Village…',
      panel: 'village',
      hint: '👆 Tap a home, a garden bed or the lake.',
      zoom: { narrow: 0.5, wide: 0.72 },
      look: { x: VO + 30, y: VO + 22 },
      edges: { x: VO - 0.5, y: VO - 0.5, across: VN, down: VN },
      canTurn: true,
      // Passes no argument, so `force` keeps its default of false.
      load: () => vLoad(),
      // Homes and doors are looked up in the village's own cells, hence the subtraction of VO, but
      // the result keeps the map's coordinates. Cells with neither give null and can't be picked.
      cellAt: (x, y) => (homeAt(x - VO, y - VO) || doorAt(x - VO, y - VO) ? { x, y } : null),
    },
    () => import('./sights.ts'),
    { falling: 'rain' },
  );
}
