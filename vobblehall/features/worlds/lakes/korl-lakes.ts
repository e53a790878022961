/*
 * Registers the Korl Lakes world through install, which fills shared tables with refusal texts, a
 * screen, a menu entry and the world's settings. The screen is stored under the key "lakes", and
 * the world's panel setting names the same key, so the two must change together. The screen and
 * the sights sit behind dynamic imports. The world's cellAt decides which map cells a player can
 * select.
 */
import { MAX_PIECES } from '../../../../records/houses/house-design.ts';
import { mostLots } from '../../../../records/worlds/lakes/lakes.ts';
import { isCentre, LAKE, LN, LNU, LO, lkGround, lotAt } from '../../../../records/worlds/lakes/layout.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { pts } from '../../../shared/format.ts';
import { openWorld } from '../open-world.ts';
import { onSpritesLoaded } from '../sprites-loaded.ts';
import { treasureNear } from './life/life-data.ts';
import { KORL_LAKES, lkLoad } from './state.ts';

/** Adds Korl Lakes, where players build houses on large lots, and visit those of others. */
export function install() {
  Object.assign(CERR, REFUSALS);
  V3P.lakes = whenOpened(() => import('./lakes-screen.ts'));
  CG_IT.lakes = {
    icon: '🏡',
    title: 'Korl Lakes',
    mark: 'NEW',
    subtitle: 'Buy land with $KORL, build your dream house',
    words: 'house home lot',
    groups: { travel: 20 },
    picture: 'pictures/card-lakes.webp',
  };
  // Sprites can arrive after the world is already on show, so the ground is marked as changed
  // then, but only if the player is here.
  onSpritesLoaded('korl lakes', () => {
    if (ZEZO.world === KORL_LAKES) groundChanged();
  });
  // The edges begin half a cell before the first cell and span LNU by LN cells, so they end half a
  // cell beyond the last one, at LO + LNU - 0.5 across.
  openWorld(
    {
      number: KORL_LAKES,
      icon: '🏡',
      name: 'Korl Lakes',
      short: 'Lakes',
      about:
        'NEW · Big lots by the lake, paid in $KORL. Build your own house room by room, furnish it and design your garden with trees, a pool and more.',
      quick: {
        label: 'Korl Lakes',
        title: 'Fly to Korl Lakes: buy land with $KORL and build your house',
      },
      postcard: 'pictures/card-lakes.webp',
      flight: 'Flying to Korl Lakes…',
      panel: 'lakes',
      hint: '👆 Tap a lot to buy it or to build your house.',
      zoom: { narrow: 0.3, wide: 0.4 },
      look: { x: LO + LAKE.u, y: LO + LAKE.v },
      edges: { x: LO - 0.5, y: LO - 0.5, across: LNU, down: LN },
      load: () => lkLoad(),
      cellAt(x, y) {
        const [u, v] = [x - LO, y - LO];
        // With x = LO + 3, u is 3. Valid columns run from 0 to LNU - 1 and rows from 0 to LN - 1,
        // so the layout lookups below get only cells inside the grid.
        if (Math.min(u, v) < 0 || u >= LNU || v >= LN) return null;
        const isPlace = lotAt(u, v) || isCentre(u, v) || lkGround(u, v) === 'w';
        // Plain ground gives null unless a treasure is near. That check takes map coordinates,
        // while the layout functions take u and v.
        return isPlace || treasureNear({ x, y }) ? { x, y } : null;
      },
    },
    () => import('./sights.ts'),
    { falling: 'rain' },
  );
}

/**
 * The keys are the error codes, and install copies them into the shared table, where an equal key
 * would be overwritten.
 */
const REFUSALS = {
  bad_lot: 'There is no such lot at Korl Lakes.',
  bad_design: 'Something in the design is not allowed. Remove the last change and try again.',
  house_big: `A house has ${pts(MAX_PIECES)} pieces at most. Take some away first.`,
  level_locked: 'Something in your house unlocks at a higher level.',
  not_your_lot: 'That lot belongs to somebody else.',
  nothing_due: 'This house is paid for already. Just save it.',
  max_homes: `You already own ${mostLots.player} lots.`,
  max_vip_homes: `You already own ${mostLots.vip} lots.`,
};
