/** Animations of trades: goods fly to the buyer, and coins to the seller. */
import type { GoodKey } from '../../../../records/agents/work.ts';
import { clockNow } from '../../../map/clock.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { wPos } from '../../../map/street-life/walking.ts';
import { GP } from '../../../map/view/projection.ts';
import { NETWORK } from '../network/state.ts';
import { WORK } from '../work/answers.ts';
import { plotOf } from '../work/whereabouts.ts';
import { findWalkingAgent } from './walkers.ts';
import { drawCoin, drawGood } from './wares.ts';

interface Flight {
  /** Agent keys. */
  from: string;
  to: string;
  /** Undefined for a coin. */
  good?: GoodKey;
  start: number;
}

const FLIGHT_MS = 1700;
const ARC_HEIGHT = 45;
/** The height above the ground, in world pixels. */
const HAND_HEIGHT = 16;
/** Milliseconds between trades that arrive together, and the most of them that are shown. */
const INTERVAL_MS = 1200;
const MAX_FLIGHTS = 12;

let flights: Flight[] = [];
const newJobEvents = trackNewItems(
  () => WORK.d?.feed,
  ({ at, agent, kind, good, qty, other }) => [at, agent, kind, good, qty, other].join(),
);
const newTrades = trackNewItems(
  () => NETWORK.d?.feed,
  ({ tx, at, buyer, seller }) => [tx, at, buyer, seller].join(),
);

/** Call in every frame. */
export function drawFlights(surface: Surface) {
  const now = clockNow();
  const trades = [
    ...newJobEvents()
      .filter(({ kind }) => kind === 'trade')
      .map(({ agent, other, good }) => ({ seller: agent, buyer: other ?? '', good: good as GoodKey })),
    ...newTrades().map(({ seller, buyer }) => ({
      seller: keyOf(seller),
      buyer: keyOf(buyer),
      good: undefined,
    })),
  ];
  for (const [index, { seller, buyer, good }] of trades.slice(0, MAX_FLIGHTS).entries()) {
    const start = now + index * INTERVAL_MS;
    flights.push({ from: buyer, to: seller, start });
    if (good) flights.push({ from: seller, to: buyer, good, start: start + 250 });
  }
  if (!flights.length) return;
  flights = flights.filter(({ start }) => start + FLIGHT_MS > now);
  for (const flight of flights)
    if (flight.start <= now) draw(surface, flight, (now - flight.start) / FLIGHT_MS);
}

function draw(surface: Surface, { from, to, good }: Flight, done: number) {
  const [start, end] = [placeOf(from), placeOf(to)];
  if (!start || !end) return;
  const x = start[0] + (end[0] - start[0]) * done;
  const y = start[1] + (end[1] - start[1]) * done - HAND_HEIGHT - ARC_HEIGHT * Math.sin(done * Math.PI);
  if (good) drawGood(surface, good, x, y);
  else drawCoin(surface, x, y, 4, Math.abs(Math.cos(12 * done)));
}

function placeOf(key: string) {
  const walker = findWalkingAgent(key);
  if (walker) return GP(...wPos(walker));
  const plot = plotOf(key);
  return plot && GP(plot.x, plot.y);
}

function keyOf(name: string) {
  return NETWORK.d?.agents.find((agent) => agent.name === name)?.key ?? '';
}

/** Returns a function that reports each new item of a list once. Items of the first list aren't new. */
function trackNewItems<T>(read: () => readonly T[] | undefined, nameOf: (one: T) => string) {
  let last: readonly T[] | undefined;
  let names: Set<string> | undefined;
  return () => {
    const list = read();
    if (!list || list === last) return [];
    const before = names;
    last = list;
    names = new Set(list.map(nameOf));
    return before ? list.filter((one) => !before.has(nameOf(one))) : [];
  };
}
