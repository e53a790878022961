import { type FarMap, XLOTS, XMAP, XMARK, XO, xLotAt } from '../../../../records/worlds/far-maps/layout.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { XM, xLoad } from '../../players/shop/korl-goods.ts';

/** Milliseconds between two requests, also after a failure. */
const REFRESH_MS = 20_000;

/** The far map on screen. */
export function xMapNow(): FarMap | undefined {
  return XMAP[ZEZO.world];
}

/** What is built on a lot or a spot. */
export function xOwn(map: FarMap, slot: number) {
  return XM.d?.own.find((place) => place.map === map && place.slot === slot);
}

/** What the player owns on a map. */
export function xMine(map: FarMap) {
  return (XM.d?.own ?? []).filter((place) => place.mine && place.map === map);
}

/** The free lots, or the free spots for a landmark. */
export function xFree(map: FarMap, landmark?: string) {
  const spots = landmark ? XMARK[map].filter(({ code }) => code === landmark) : XLOTS;
  return spots.filter(({ slot }) => !xOwn(map, slot));
}

/** The lot or spot that the player has selected. */
export function xSelected() {
  const map = xMapNow();
  return map && ZEZO.sel ? xLotAt(map, ZEZO.sel.x - XO, ZEZO.sel.y - XO) : undefined;
}

let requestedAt = 0;

/** Called in every frame. */
export function refreshIfStale() {
  if (Date.now() - requestedAt < REFRESH_MS) return;
  requestedAt = Date.now();
  xLoad().catch(() => {});
}

export function showNews() {
  for (const screen of ['snow', 'neon', 'xshop']) refreshScreen(screen);
  if (xMapNow()) tileCard();
}
