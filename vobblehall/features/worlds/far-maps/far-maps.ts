import { percent } from '../../../../records/text.ts';
import { MAX_BONUS } from '../../../../records/worlds/far-maps/korl-goods.ts';
import {
  type FarMap,
  XN,
  XNAME,
  XO,
  XWORLD,
  xGround,
  xLotAt,
} from '../../../../records/worlds/far-maps/layout.ts';
import { MAX_BUILDINGS } from '../../../../records/worlds/far-maps/rules.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import type { WorldRecord } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { goodsChanged } from '../../players/shop/korl-goods.ts';
import { tooLate } from '../../wallet/payments/paid-for.ts';
import { openWorld } from '../open-world.ts';
import { barButtons } from '../travel/world-bar.ts';
import { NEONENV } from './light.ts';
import { showNews, xMapNow } from './state.ts';

const HINT = '👆 Tap a lot with a FOR SALE sign to build on it.';

const SHARED_SETTINGS = {
  zoom: { narrow: 0.42, wide: 0.62 },
  edges: { x: XO - 0.5, y: XO - 0.5, across: XN, down: XN },
  /** Only lots, spots and grounds with a card can be tapped. */
  cellAt(x, y) {
    const map = xMapNow();
    const [u, v] = [x - XO, y - XO];
    if (!map || Math.min(u, v) < 0 || Math.max(u, v) >= XN) return null;
    return xLotAt(map, u, v) || ['slope', 'sea'].includes(xGround(map, u, v)) ? { x, y } : null;
  },
} satisfies Partial<WorldRecord>;

/** Adds a ski resort, and a city where it is always night. */
export function install() {
  Object.assign(CERR, REFUSALS);
  tooLate.set('max_map_buildings', REFUSALS.max_map_buildings);
  Object.assign(CG_IT, ENTRIES);
  V3P.xshop = whenOpened(() => import('./x-shop.ts'));
  const panel = whenOpened(() => import('./map-screen.ts'));
  for (const map of ['snow', 'neon'] as const) {
    V3P[map] = (body) => panel(body, map);
    entryActions[map] = () => flyTo(map);
  }
  barButtons.after('boosters', (row) => {
    if (xMapNow()) v3Btn(row, '⚡ Boosters', () => showScreen('xshop'), 'ghost');
  });
  goodsChanged.after('far maps', showNews);
  openWorld(
    {
      ...SHARED_SETTINGS,
      number: XWORLD.snow,
      icon: '🏔️',
      name: XNAME.snow,
      about:
        'NEW · Ski chalets, lodges and a mountain hotel, plus 10 ski lifts. Paid in $KORL, every building earns daily income and a bonus.',
      postcard: 'pictures/card-snow.webp',
      flight: `Flying to ${XNAME.snow}…`,
      panel: 'snow',
      hint: HINT,
      look: { x: XO + 19, y: XO + 17 },
    },
    () => import('./vude-dadu.ts'),
    { falling: 'snow', weather: () => 'snow' },
  );
  openWorld(
    {
      ...SHARED_SETTINGS,
      number: XWORLD.neon,
      icon: '🌃',
      name: XNAME.neon,
      about:
        'NEW · The city that never sleeps: neon lofts, night clubs, towers, marinas and arenas. Paid in $KORL, with daily income and a bonus.',
      postcard: 'pictures/card-neon.webp',
      flight: `Flying to ${XNAME.neon}…`,
      panel: 'neon',
      hint: HINT,
      look: { x: XO + 19, y: XO + 20 },
    },
    () => import('./vuvu-rud.ts'),
    { falling: 'rain', light: NEONENV, weather: () => NEONENV.w },
  );
}

/** Returns false if the player is already there. The menu opens the screen instead. */
function flyTo(map: FarMap) {
  if (ZEZO.world === XWORLD[map]) return false;
  v5World(XWORLD[map]);
  return true;
}

const ENTRIES = {
  xshop: {
    icon: '⚡',
    title: '$KORL boosters',
    subtitle: `Up to +${percent(MAX_BONUS / 10_000)} rent for your empire`,
    words: 'boost rent bonus vehicles landmarks',
    groups: { build: 60 },
    picture: 'goldbull',
  },
  snow: {
    icon: '🏔️',
    title: XNAME.snow,
    mark: 'NEW',
    subtitle: 'Ski chalets and lifts for $KORL',
    words: 'snow ski mountain hotel lodge',
    groups: { travel: 30 },
    picture: 'pictures/card-snow.webp',
  },
  neon: {
    icon: '🌃',
    title: XNAME.neon,
    mark: 'NEW',
    subtitle: 'Neon towers, clubs and marinas',
    words: 'night club tower marina arena yacht',
    groups: { travel: 40 },
    picture: 'pictures/card-neon.webp',
  },
};

const REFUSALS = {
  max_map_buildings: `You already own ${MAX_BUILDINGS} buildings on this map.`,
  bad_spot: 'Nothing can be built there.',
};
