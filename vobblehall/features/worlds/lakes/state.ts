import { worksIn } from '../../../../records/houses/house-design.ts';
import { type LakesData, mostLots } from '../../../../records/worlds/lakes/lakes.ts';
import { type LakesLot, LO, LS, lotAt } from '../../../../records/worlds/lakes/layout.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { SB } from '../../../shared/address.ts';
import type { WorkToPut } from '../../houses/builder/mode.ts';
import { forgetWorks, knowWorks } from '../../houses/drawing/works.ts';
import { VIPS } from '../../wallet/vip/vips.ts';

export const KORL_LAKES = 4;
/** While somebody is there, what the neighbours build shows after so many milliseconds. */
const FRESH = 20_000;

export const LK = noAnswer<LakesData>();

/** Opens the builder on one of the player's lots, with a work of theirs in hand where they want to put it there. */
export const lkEditor = slot((_lot: number, _work?: WorkToPut) => {});

/** Lots are for sale, and houses promised everywhere, once the builder has brought the screen of the player's houses. */
export function canBuild() {
  return 'lakehouse' in V3P;
}

const readLots = readerOf(LK, askForLots, FRESH, { follows: ['lake_lots'], lasts: 15 * FRESH });

/** Reads who lives where, and shows what is new. */
export async function lkLoad(force = false) {
  const before = LK.d;
  const known = await readLots(force);
  if (known.at !== before?.at || known.lots.length !== before.lots.length) houseChanged();
  else if (known.price !== before.price) tellAnew();
  return known;
}

/** Houses that haven't changed don't come again. */
async function askForLots(): Promise<LakesData> {
  const known = LK.d;
  const answer = await rpc('empire_hl_all', known ? { p_since: known.at } : {});
  for (const [id, picture] of Object.entries(answer.works)) knowWorks({ [id]: SB + picture });
  const lots = answer.lots.map((lot) => ({ ...known?.lots.find(({ id }) => id === lot.id), ...lot }));
  const hung = new Set(lots.flatMap(({ design }) => worksIn(design ?? {})));
  // Whoever has taken one off their wall may hang it there again.
  forgetWorks([...hung].filter((id) => known?.works[id] && !answer.works[id]));
  return { ...answer, lots };
}

let askedAt = 0;

/** For each frame: a server that fails is left alone for a while, too. */
export function stayFresh() {
  if (Date.now() - askedAt < FRESH) return;
  askedAt = Date.now();
  lkLoad().catch(() => {});
}

export function lkData(id: number) {
  return LK.d?.lots.find((lot) => lot.id === id);
}

/** The code of what keeps the player from one more lot. While their VIP pass isn't known, the city says. */
export function whyNoLot() {
  const own = LK.d?.lots.filter(({ mine }) => mine).length ?? 0;
  if (own >= mostLots.vip) return 'max_vip_homes';
  return own >= mostLots.player && VIPS.me?.vip === false && 'max_homes';
}

/** The lot that the player has tapped. */
export function selectedLakeLot() {
  return ZEZO.sel && ZEZO.world === KORL_LAKES ? lotAt(ZEZO.sel.x - LO, ZEZO.sel.y - LO) : undefined;
}

let looked = { lot: 0, storey: 0 };

/** The storey of a house that is looked into, where there are several, from the ground up. */
export function storeyShown(lot: number) {
  return looked.lot === lot ? looked.storey : 0;
}

export function showStorey(lot: number, storey: number) {
  looked = { lot, storey };
  houseChanged();
}

/** What a house shows is another now. */
export function houseChanged() {
  if (ZEZO.world === KORL_LAKES) groundChanged();
  tellAnew();
}

function tellAnew() {
  refreshScreen('lakes');
  refreshScreen('lakehouse');
  if (ZEZO.world === KORL_LAKES) tileCard();
}

/** Where the middle of a lot lies, as the main city counts plots. */
export function middleOfLot({ u0, v0 }: LakesLot) {
  return { x: LO + u0 + LS / 2 - 0.5, y: LO + v0 + LS / 2 - 0.5 };
}

/** The plot that is selected where a lot is meant. */
export function plotOfLot(lot: LakesLot) {
  const { x, y } = middleOfLot(lot);
  return { x: Math.floor(x), y: Math.floor(y) };
}

export function install() {
  forgetWithPlayer('korl lakes', LK);
}
