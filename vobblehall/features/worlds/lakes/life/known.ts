import type { HuntWeek } from '../../../../../records/worlds/lakes/hunt.ts';
import { LO } from '../../../../../records/worlds/lakes/layout.ts';
import type { LakesExtra } from '../../../../../records/worlds/lakes/life.ts';
import { type LastAnswer, noAnswer, readerOf } from '../../../../core/answer-cache.ts';
import { rpc } from '../../../../core/backend.ts';
import { tileCard } from '../../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../../map/state.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { KORL_LAKES, lkData } from '../state.ts';

const FRESH = { life: 15_000, hunt: 60_000 };

/** What goes on at the houses. */
export const LKX = noAnswer<LakesExtra>();
/** The treasures of the week. */
export const WKH = noAnswer<HuntWeek>();

const readLife = readerOf(LKX, () => rpc('empire_hl_extra'), FRESH.life, {
  follows: ['lake_life', 'lake_lots'],
  lasts: 20 * FRESH.life,
});
const readHunt = readerOf(WKH, askForHunt, FRESH.hunt);

/** Treasures that the player walks to, by their numbers. */
export const walkedTo = new Set<number>();

/** Whoever has tapped a treasure sees it no more, also while the server still knows of nothing. */
async function askForHunt() {
  const hunt = await rpc('empire_wk_hunt_me');
  for (const spot of hunt.spots) spot.found ||= walkedTo.has(spot.i);
  return hunt;
}

/** Shows what is new where the player looks at it. */
async function shown<T>(last: LastAnswer<T>, reading: Promise<T>) {
  const before = told(last.d);
  const answer = await reading;
  if (told(answer) === before) return answer;
  refreshScreen('lakes');
  refreshScreen('lakelife');
  if (ZEZO.world === KORL_LAKES) tileCard();
  return answer;
}

/** Time passes without any news. */
function told(answer: unknown) {
  return JSON.stringify(answer, (key, value) => (key === 'now' ? undefined : value));
}

export const lkxLoad = (force = false) => shown(LKX, readLife(force));
export const wkLoad = (force = false) => shown(WKH, readHunt(force || isOver()));

/** New treasures have appeared. */
function isOver() {
  return WKH.d !== null && Date.parse(WKH.d.next) <= cityNow();
}

const asked = { life: 0, hunt: 0 };

/** For each frame: a server that fails is left alone for a while, too. */
export function stayInTouch() {
  const isDue = (what: 'life' | 'hunt') => Date.now() - asked[what] >= FRESH[what];
  if (isDue('life')) {
    asked.life = Date.now();
    lkxLoad().catch(() => {});
  }
  if (isDue('hunt') || (isOver() && Date.now() - asked.hunt > 5_000)) {
    asked.hunt = Date.now();
    wkLoad().catch(() => {});
  }
}

export function lkx(id: number) {
  return LKX.d?.lots.find((lot) => lot.id === id);
}

function isToCome(time: string) {
  return Date.parse(time) > cityNow();
}

/** The party that goes on at a house. */
export function lkParty(id: number) {
  const party = lkx(id)?.party;
  return party && isToCome(party.ends_at) ? party : undefined;
}

/** Whether the player dances there, as a guest or at home. */
export function isAtParty(id: number) {
  return Boolean(lkParty(id) && (lkData(id)?.mine || lkParty(id)?.joined));
}

export function lkPartiesNow() {
  return LKX.d?.lots.filter(({ id }) => lkParty(id)) ?? [];
}

/** Where the player sleeps today. */
export function lkxStay() {
  const stay = LKX.d?.stay;
  return stay && isToCome(stay.until) ? stay : undefined;
}

/** From further away nobody sees a treasure in the grass. */
export const CLOSE = 0.5;

/** The hidden treasure that a tap on a plot finds. */
export function treasureNear({ x, y }: Plot) {
  if (ZEZO.zoom < CLOSE) return;
  const isNear = ({ u, v }: { u: number; v: number }) =>
    Math.abs(x - LO - u) <= 1 && Math.abs(y - LO - v) <= 1;
  return WKH.d?.spots.find((spot) => !spot.found && isNear(spot));
}
