import {
  fairTicket,
  type ParkCatalogItem,
  parkRules,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { parkWays, pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';

/** What brings the park on: something to build, to move or to ask a price for. */
export interface Step {
  icon: string;
  text: string;
  /** The code of what to build. */
  tool?: string;
  /** What no guest gets to. */
  lost?: ParkItem | undefined;
  /** Rides that nobody has to pay for. */
  free?: ParkItem[];
  /** What guests would pay at the gate. */
  ticket?: number;
}

export const FIRST_RIDE = 'spiralslide';

/** Whoever takes less of what is fair is told, but nobody who lets all in for free. */
const CHEAP = 0.6;

/** The reason that holds first is the next step. */
type Reason = readonly [holds: boolean, icon: string, text: string, does: string | Partial<Step>];

/** From an empty field to a park in which guests miss nothing; nothing once they don't. */
export function nextStep(
  { items, fee, stats }: ParkView,
  byCode: ReadonlyMap<string, ParkCatalogItem>,
): Step | undefined {
  const { entry, doors } = parkWays(items, byCode);
  const reached = new Set(doors.map(({ item }) => item));
  const kindOf = ({ code }: ParkItem) => byCode.get(code)?.kind;
  const ridden = [...reached].filter((item) => kindOf(item) === 'ride');
  const rides = new Set(ridden.map(({ code }) => code));
  const lost = items.find((item) => /ride|stall/.test(kindOf(item) ?? '') && !reached.has(item));
  const free = ridden.filter(({ price }) => !price);
  const ticket = fairTicket(stats);
  const placed = items.flatMap(({ code }) => byCode.get(code) ?? []);
  const needs = new Set([...reached].map(({ code }) => byCode.get(code)?.need));
  const scenery = placed.filter(({ kind }) => kind === 'decor');
  const green = scenery.length / Math.max(1, rides.size);
  // The cheapest that the park lacks: coins don't buy a third one of a kind.
  const { icon: fresh = '', code: newRide = '' } =
    [...byCode.values()].find((one) => one.kind === 'ride' && one.korl === null && !placed.includes(one)) ??
    {};
  const hasPath = items.some(({ code }) => pkIsPath(code));
  const reasons: Reason[] = [
    [!entry, '👆', hasPath ? 'Lead your path to the gate' : 'Draw a path from the gate', 'path'],
    [Boolean(lost), '👆', `Drag your ${byCode.get(lost?.code ?? '')?.name} next to the path`, { lost }],
    [!rides.size, '🎢', 'Put your first ride at the path', FIRST_RIDE],
    [!needs.has('drink'), '🍋', 'Riding makes thirsty', 'lemonade'],
    [rides.size < 2, fresh, 'Two rides make a queue', newRide],
    [!needs.has('food'), '🍿', 'Your guests are hungry', 'popcorn'],
    [
      free.length > ridden.length / 2 && fee === parkRules.fee.first,
      '🏷️',
      'Your rides are free: ask a fair price',
      { free },
    ],
    [fee > 0 && fee < CHEAP * ticket, '🎟️', `Guests would pay ${ticket} ¢ at the gate`, { ticket }],
    [green < 1, '🌸', 'Flowers make the park nicer', 'p_flowers'],
    [!needs.has('toilet'), '🚻', 'Your guests look for a toilet', 'toilets'],
    [!scenery.some(({ code }) => code === 'p_bin'), '🗑️', 'Keep the paths clean', 'p_bin'],
    [!needs.has('map'), 'ℹ️', 'Your guests get lost', 'info'],
    [rides.size < 5, fresh, 'Another ride brings more guests', newRide],
    [green < 3, '🌳', 'Trees give the queue some shade', 'p_tree'],
  ];
  const [, icon, text, does] = reasons.find(([holds]) => holds) ?? [];
  if (icon && text && does) return { icon, text, ...(typeof does === 'string' ? { tool: does } : does) };
}
