import { type FarMap, XMAP, XO, xLotAt } from '../../../../records/far-maps/layout.ts';
import { slot } from '../../../core/slot.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { XM, xLoad } from '../../players/shop/korl-goods.ts';

/** After a failure, the server is left alone for so many milliseconds, too. */
const FRESH = 20_000;

/** The far map on screen. */
export function xMapNow(): FarMap | undefined {
  return XMAP[ZEZO.world];
}

/** What stands on a lot or a spot. */
export function xOwn(map: FarMap, slot: number) {
  return XM.d?.own.find((place) => place.map === map && place.slot === slot);
}

/** The lot or the spot that the player has tapped. */
export function xSelected() {
  const map = xMapNow();
  return map && ZEZO.sel ? xLotAt(map, ZEZO.sel.x - XO, ZEZO.sel.y - XO) : undefined;
}

/** Something else stands or drives on the far maps: whatever was painted of them is painted anew. */
export const farMapsChanged = slot(() => {});

let shown = '';
let askedAt = 0;

/** Reads what stands there, and shows what is new. */
export async function readFarMaps(force = false) {
  const { own, rides, me } = await xLoad(force);
  const now = JSON.stringify([own, rides, me]);
  if (now === shown) return;
  shown = now;
  farMapsChanged();
  for (const screen of ['snow', 'neon']) refreshScreen(screen);
  if (xMapNow()) tileCard();
}

/** For each frame. */
export function stayFresh() {
  if (Date.now() - askedAt < FRESH) return;
  askedAt = Date.now();
  readFarMaps().catch(() => {});
}
