import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { bestTicket, placedIn } from '../../../../../records/worlds/zire-vivi/visitors.ts';
import { parkWays, pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { coins } from '../../../../panel/coins.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { gainsIn } from '../gains.ts';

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
  /** At the gate, this brings most. */
  ticket?: number;
  /** Guests pay nothing more until it is emptied. */
  isFull?: boolean;
}

export const FIRST_RIDE = 'spiralslide';

/** Whoever takes less of what brings most is told, but nobody who lets all in for free. */
const CHEAP = 0.6;

/** The reason that holds first is the next step. */
type Reason = readonly [holds: boolean, icon: string, text: string, does: string | Partial<Step>];

export function isTillFull({ full_at }: Pick<ParkView, 'full_at'>) {
  return Boolean(full_at) && Date.parse(full_at ?? '') <= cityNow();
}

/** From an empty field to a park in which guests miss nothing; nothing once they don't. */
export function nextStep(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>): Step | undefined {
  const { items, fee } = view;
  const { entry, doors } = parkWays(items, byCode);
  const reached = new Set(doors.map(({ item }) => item));
  const kindOf = ({ code }: ParkItem) => byCode.get(code)?.kind;
  const ridden = [...reached].filter((item) => kindOf(item) === 'ride');
  const rides = new Set(ridden.map(({ code }) => code));
  const lost = items.find((item) => /ride|stall/.test(kindOf(item) ?? '') && !reached.has(item));
  const free = ridden.filter(({ price }) => !price);
  const ticket = bestTicket(placedIn(items, byCode));
  const placed = items.flatMap(({ code }) => byCode.get(code) ?? []);
  const needs = new Set([...reached].map(({ code }) => byCode.get(code)?.need));
  const scenery = placed.filter(({ kind }) => kind === 'decor');
  // As guests see it: a golden bull counts as much as six trees.
  const green = scenery.reduce((sum, { fun }) => sum + (fun ?? 0), 0) / Math.max(1, rides.size);
  const { icon: fresh = '', code: newRide = '' } = (rides.size < 5 && rideThatPays(view, byCode)) || {};
  const hasPath = items.some(({ code }) => pkIsPath(code));
  const reasons: Reason[] = [
    [isTillFull(view), '🏦', `Your till is full: collect ${coins(view.till)}`, { isFull: true }],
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

/** The cheapest that the park lacks and that pays, as coins don't buy a third one of a kind. */
function rideThatPays(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>) {
  const gain = gainsIn(view, byCode);
  const standing = new Set(view.items.map(({ code }) => code));
  const lacks = ({ kind, korl, code }: ParkCatalogItem) =>
    kind === 'ride' && korl === null && !standing.has(code);
  return [...byCode.values()].find((one) => lacks(one) && gain(one) > 0);
}
