import { worksIn } from '../../../../records/houses/house-design.ts';
import { type LakesData, mostLots } from '../../../../records/worlds/lakes/lakes.ts';
import { type LakesLot, LO, LS, lotAt } from '../../../../records/worlds/lakes/layout.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { SB } from '../../../shared/address.ts';
import type { WorkToPut } from '../../houses/builder/mode.ts';
import { addWorks, removeWorks } from '../../houses/drawing/works.ts';
import { VIPS } from '../../wallet/vip/vips.ts';

export const KORL_LAKES = 4;
/** Milliseconds between checks for changes, while the player is on the map. */
const REFRESH_MS = 20_000;

export const LK = createAnswerCache<LakesData>();

/** Opens the builder on one of the player's lots, with a work to place there, if any. */
export const lkEditor = slot((_lot: number, _work?: WorkToPut) => {});

/** Whether the house builder is installed. Lots aren't for sale without it. */
export function hasHouseBuilder() {
  return 'lakehouse' in V3P;
}

const readLots = cachedReader(LK, fetchLots, REFRESH_MS, { follows: ['lake_lots'], maxAge: 15 * REFRESH_MS });

/** Loads all lots with their owners, and updates the screen after changes. */
export async function lkLoad(force = false) {
  const before = LK.d;
  const data = await readLots(force);
  if (data.at !== before?.at || data.lots.length !== before.lots.length) houseChanged();
  else if (data.price !== before.price) refreshScreens();
  return data;
}

/** Requests only houses that have changed since the last answer. */
async function fetchLots(): Promise<LakesData> {
  const cached = LK.d;
  const answer = await rpc('empire_hl_all', cached ? { p_since: cached.at } : {});
  for (const [id, picture] of Object.entries(answer.works)) addWorks({ [id]: SB + picture });
  const lots = answer.lots.map((lot) => ({ ...cached?.lots.find(({ id }) => id === lot.id), ...lot }));
  const hung = new Set(lots.flatMap(({ design }) => worksIn(design ?? {})));
  // Works that were taken off a wall are kept, as their owner may hang them up again.
  removeWorks([...hung].filter((id) => cached?.works[id] && !answer.works[id]));
  return { ...answer, lots };
}

let requestedAt = 0;

/** Called in every frame. Also waits between requests after a failure. */
export function refreshIfStale() {
  if (Date.now() - requestedAt < REFRESH_MS) return;
  requestedAt = Date.now();
  lkLoad().catch(() => {});
}

export function lkData(id: number) {
  return LK.d?.lots.find((lot) => lot.id === id);
}

/** Returns the error code if the player can't buy another lot. While their VIP pass isn't known, the server decides. */
export function whyNoLot() {
  const own = LK.d?.lots.filter(({ mine }) => mine).length ?? 0;
  if (own >= mostLots.vip) return 'max_vip_homes';
  return own >= mostLots.player && VIPS.me?.vip === false && 'max_homes';
}

export function selectedLakeLot() {
  return ZEZO.sel && ZEZO.world === KORL_LAKES ? lotAt(ZEZO.sel.x - LO, ZEZO.sel.y - LO) : undefined;
}

let lastViewed = { lot: 0, storey: 0 };

/** The storey that an open house shows. 0 is the ground floor. */
export function storeyShown(lot: number) {
  return lastViewed.lot === lot ? lastViewed.storey : 0;
}

export function showStorey(lot: number, storey: number) {
  lastViewed = { lot, storey };
  houseChanged();
}

/** Call this when a house looks different. */
export function houseChanged() {
  if (ZEZO.world === KORL_LAKES) groundChanged();
  refreshScreens();
}

function refreshScreens() {
  refreshScreen('lakes');
  refreshScreen('lakehouse');
  if (ZEZO.world === KORL_LAKES) tileCard();
}

/** The middle of a lot, in plots of the main city. */
export function middleOfLot({ u0, v0 }: LakesLot) {
  return { x: LO + u0 + LS / 2 - 0.5, y: LO + v0 + LS / 2 - 0.5 };
}

/** The plot to select for a lot. */
export function plotOfLot(lot: LakesLot) {
  const { x, y } = middleOfLot(lot);
  return { x: Math.floor(x), y: Math.floor(y) };
}

export function install() {
  clearOnPlayerChange('korl lakes', LK);
}
