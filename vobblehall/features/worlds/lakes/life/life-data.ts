import type { HuntWeek } from '../../../../../records/worlds/lakes/hunt.ts';
import { LO, lotAt } from '../../../../../records/worlds/lakes/layout.ts';
import type { LakesExtra } from '../../../../../records/worlds/lakes/life.ts';
import { type CachedAnswer, cachedReader, createAnswerCache } from '../../../../core/answer-cache.ts';
import { rpc } from '../../../../core/backend.ts';
import { tileCard } from '../../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../../map/state.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { KORL_LAKES, lkData } from '../state.ts';

const MAX_AGES_MS = { life: 15_000, hunt: 60_000 };

/** Likes, parties and guests of all houses. */
export const LKX = createAnswerCache<LakesExtra>();
/** This week's treasure hunt. */
export const WKH = createAnswerCache<HuntWeek>();

const readLife = cachedReader(LKX, () => rpc('empire_hl_extra'), MAX_AGES_MS.life, {
  follows: ['lake_life', 'lake_lots'],
  maxAge: 20 * MAX_AGES_MS.life,
});
const readHunt = cachedReader(WKH, fetchHunt, MAX_AGES_MS.hunt);

/** Treasures that the player has tapped and is walking to, by number. */
export const tappedTreasures = new Set<number>();

/** Hides treasures that the player has tapped before the server confirms them. */
async function fetchHunt() {
  const hunt = await rpc('empire_wk_hunt_me');
  for (const spot of hunt.spots) spot.found ||= tappedTreasures.has(spot.i);
  return hunt;
}

/** Updates the screen if the answer has changed. */
async function refreshIfChanged<T>(last: CachedAnswer<T>, reading: Promise<T>) {
  const before = contentOf(last.d);
  const answer = await reading;
  if (contentOf(answer) === before) return answer;
  refreshScreen('lakes');
  refreshScreen('lakelife');
  if (ZEZO.world === KORL_LAKES) tileCard();
  return answer;
}

/** Ignores the server's time, which always changes. */
function contentOf(answer: unknown) {
  return JSON.stringify(answer, (key, value) => (key === 'now' ? undefined : value));
}

export const lkxLoad = (force = false) => refreshIfChanged(LKX, readLife(force));
export const wkLoad = (force = false) => refreshIfChanged(WKH, readHunt(force || isHuntOver()));

/** Whether this week's treasures have been replaced. */
function isHuntOver() {
  return WKH.d !== null && Date.parse(WKH.d.next) <= cityNow();
}

const requestedAt = { life: 0, hunt: 0 };

/** Called in every frame. Also waits between requests after a failure. */
export function refreshLifeIfStale() {
  const isDue = (kind: 'life' | 'hunt') => Date.now() - requestedAt[kind] >= MAX_AGES_MS[kind];
  if (isDue('life')) {
    requestedAt.life = Date.now();
    lkxLoad().catch(() => {});
  }
  if (isDue('hunt') || (isHuntOver() && Date.now() - requestedAt.hunt > 5_000)) {
    requestedAt.hunt = Date.now();
    wkLoad().catch(() => {});
  }
}

export function lkx(id: number) {
  return LKX.d?.lots.find((lot) => lot.id === id);
}

function isInFuture(time: string) {
  return Date.parse(time) > cityNow();
}

/** The current party at a house. */
export function lkParty(id: number) {
  const party = lkx(id)?.party;
  return party && isInFuture(party.ends_at) ? party : undefined;
}

/** Whether the player is at this party, as a guest or as the owner. */
export function isAtParty(id: number) {
  return Boolean(lkParty(id) && (lkData(id)?.mine || lkParty(id)?.joined));
}

export function lkPartiesNow() {
  return LKX.d?.lots.filter(({ id }) => lkParty(id)) ?? [];
}

/** The player's current stay at a house. */
export function lkxStay() {
  const stay = LKX.d?.stay;
  return stay && isInFuture(stay.until) ? stay : undefined;
}

/** The zoom from which treasures are visible. */
export const TREASURES_FROM_ZOOM = 0.5;

/** Returns the hidden treasure that a tap on a plot finds. Taps on lots always mean the house. */
export function treasureNear({ x, y }: Plot) {
  if (lotAt(x - LO, y - LO)) return;
  const isNear = ({ u, v }: { u: number; v: number }) =>
    Math.abs(x - LO - u) <= 1 && Math.abs(y - LO - v) <= 1;
  return WKH.d?.spots.find((spot) => !spot.found && isNear(spot));
}
