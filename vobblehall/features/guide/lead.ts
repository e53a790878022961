import { CITY_ACCOUNT } from '../../../records/city.ts';
import { LAND } from '../../../records/plots.ts';
import { v3Mine, v3Perks } from '../../map/plots/identity.ts';
import { cgGo } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { glideBy, hasActedSince } from '../../panel/keep-place.ts';
import { $ } from '../../shared/elements.ts';
import { findSite, goTo } from '../land/first-land.ts';

/** A phone's lower bar covers some of the panel. */
const MIDDLE = 0.42;
/** The height of the way back, which stays in sight above a screen. */
const WAY_BACK = 44;

/** Where on its screen something is done. */
const PARTS = new Map([
  ['free coins', '.cbox:has(.cgifts) .coin, .csteps .coin'],
  ['claimDailyReward', '.cbox:has(.cgifts)'],
  ['ringBell', '.cbox:has(.cdays)'],
  ['finishTask', '.cbox:has(.ctasks)'],
  ['rest', '.cneeds'],
  ['changeLook', '.clook > div'],
]);

/**
 * Leads to where the player can work on something: to land or an empty plot on the map, to the best move on Home, or to
 * a screen of the menu, there to the part where the event comes about.
 */
export function goToStep(where: string, event = '') {
  if (where === 'build' || where === 'plot') return findSite();
  const neighbour = event === 'likeCity' && nextNeighbour();
  if (neighbour) {
    goTo(neighbour);
    return queueMicrotask(() => showPart('#ctile [data-group="owner"]'));
  }
  if (where === 'emp') ZEZO.sel = null;
  cgGo(where);
  const part = PARTS.get(event);
  if (part) showPart(part);
  else if (where === 'emp') queueMicrotask(pointOut);
}

/** Leads to coins that wait for the player, or else to the jobs that bring some. */
export function earnCoins() {
  goToStep('earn', ZEZO.me?.free_coins ? 'free coins' : 'finishTask');
}

/** The screen may have to ask the server first, and is built anew with each answer. */
function showPart(part: string, since = performance.now()) {
  if (hasActedSince(since) || performance.now() > since + 2000) return;
  bringUp(part);
  setTimeout(showPart, 150, part, since);
}

/** Puts a part into the middle of the panel, or its beginning below the way back. */
function bringUp(part: string) {
  const panel = $('cpanel');
  const meant = panel?.querySelector(part);
  if (!panel || !meant) return;
  const { top, height } = meant.getBoundingClientRect();
  const inside = panel.getBoundingClientRect();
  const upper = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? inside.top;
  const middle = top + height / 2 - inside.top - MIDDLE * inside.height;
  glideBy(panel, Math.min(middle, top - upper - WAY_BACK));
  return meant;
}

/** The closest building of somebody whose city the player can still like. */
function nextNeighbour() {
  const tiles = Object.values(ZEZO.map);
  const own = tiles.find(v3Mine);
  const liked = v3Perks().liked ?? [];
  const others = tiles.filter(
    (tile) =>
      tile.x < LAND &&
      tile.item &&
      tile.handle &&
      tile.handle !== CITY_ACCOUNT &&
      !v3Mine(tile) &&
      !liked.includes(tile.handle),
  );
  const away = ({ x, y }: Plot) => (own ? Math.abs(x - own.x) + Math.abs(y - own.y) : 0);
  return others.sort((one, other) => away(one) - away(other))[0];
}

/** Home may have been open all the time: the best move blinks there. */
function pointOut() {
  bringUp('.cmove')?.animate({ opacity: [0, 1, 0, 1] }, 900);
}
