import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { bestTicket, placedIn } from '../../../../../records/worlds/zire-vivi/visitors.ts';
import { parkWays, pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { coins } from '../../../../panel/coins.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { gainsIn } from '../gains.ts';

/** A suggestion: something to build, to move, or to put a price on. */
export interface Step {
  icon: string;
  text: string;
  /** The code of what to build. */
  tool?: string;
  /** An object that guests can't reach. */
  lost?: ParkItem | undefined;
  /** Rides without a price. */
  free?: ParkItem[];
  /** The price of a ticket that brings most. */
  ticket?: number;
  /** Set if the till is full. Guests pay nothing more until it is emptied. */
  isFull?: boolean;
}

const FIRST_RIDE = 'spiralslide';

/** Suggests a higher ticket price below this fraction of the best one, unless entry is free. */
const CHEAP = 0.6;

/** The first one that is true becomes the next step. */
type Reason = readonly [holds: boolean, icon: string, text: string, does: string | Partial<Step>];

export function isTillFull({ full_at }: Pick<ParkView, 'full_at'>) {
  return Boolean(full_at) && Date.parse(full_at ?? '') <= cityNow();
}

/** Suggests what a park needs next, until guests have everything. */
export function nextStep(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>): Step | undefined {
  const { items, fee } = view;
  const { entry, doors } = parkWays(items, byCode);
  const reached = new Set(doors.map(({ item }) => item));
  const kindOf = ({ code }: ParkItem) => byCode.get(code)?.kind;
  const ridden = [...reached].filter((item) => kindOf(item) === 'ride');
  const rides = new Set(ridden.map(({ code }) => code));
  const unreachable = items.find((item) => /ride|stall/.test(kindOf(item) ?? '') && !reached.has(item));
  const free = ridden.filter(({ price }) => !price);
  const ticket = bestTicket(placedIn(items, byCode));
  const placed = items.flatMap(({ code }) => byCode.get(code) ?? []);
  const needs = new Set([...reached].map(({ code }) => byCode.get(code)?.need));
  const scenery = placed.filter(({ kind }) => kind === 'decor');
  // Counted like guests do, by the fun of each object.
  const green = scenery.reduce((sum, { fun }) => sum + (fun ?? 0), 0) / Math.max(1, rides.size);
  const { icon: fresh = '', code: newRide = '' } = (rides.size < 5 && rideThatPays(view, byCode)) || {};
  const hasPath = items.some(({ code }) => pkIsPath(code));
  const reasons: Reason[] = [
    [isTillFull(view), '🏦', `Your till is full: collect ${coins(view.till)}`, { isFull: true }],
    [!entry, '👆', hasPath ? 'Lead your path to the gate' : 'Draw a path from the gate', 'path'],
    [
      Boolean(unreachable),
      '👆',
      `Drag your ${byCode.get(unreachable?.code ?? '')?.name} next to the path`,
      { lost: unreachable },
    ],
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
  const [, icon, text, does] = reasons.find(([isTrue]) => isTrue) ?? [];
  if (icon && text && does) return { icon, text, ...(typeof does === 'string' ? { tool: does } : does) };
}

/** Returns the first ride in the catalogue that the park lacks and that would raise its income. */
function rideThatPays(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>) {
  const gain = gainsIn(view, byCode);
  const standing = new Set(view.items.map(({ code }) => code));
  const lacks = ({ kind, korl, code }: ParkCatalogItem) =>
    kind === 'ride' && korl === null && !standing.has(code);
  return [...byCode.values()].find((one) => lacks(one) && gain(one) > 0);
}
