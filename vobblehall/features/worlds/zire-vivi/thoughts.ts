import type { Need, ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';

interface Thought {
  emoji: string;
  text: string;
  /** How many of a day's guests think so. */
  guests: number;
}

/** A thought, whether there is a reason for it, and the share of guests who have it. */
type Cause = readonly [emoji: string, text: string, holds: boolean, share: number];

const MAX_THOUGHTS = 7;

export function thoughts(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>): Thought[] {
  const placed = view.items.flatMap((item) => {
    const entry = byCode.get(item.code);
    return entry ? { item, entry } : [];
  });
  const guests = Math.max(1, view.stats.guests);
  return causes(view, placed)
    .filter(([, , isTrue]) => isTrue)
    .map(([emoji, text, , share]) => ({ emoji, text, guests: Math.max(1, Math.round(guests * share)) }))
    .sort((one, other) => other.guests - one.guests)
    .slice(0, MAX_THOUGHTS);
}

interface Placed {
  item: ParkItem;
  entry: ParkCatalogItem;
}

function causes({ fee, stats: { rating, rides: reached } }: ParkView, placed: Placed[]): Cause[] {
  const of = (kind: ParkCatalogItem['kind']) => placed.filter(({ entry }) => entry.kind === kind);
  const [rides, stalls, scenery] = [of('ride'), of('stall').length, of('decor')];
  if (!rides.length) return [['😐', 'There is nothing to ride here!', true, 1]];
  const lacks = (need: Need) => !placed.some(({ entry }) => entry.need === need);
  const isExpensive = fee > rating * 1.2 + 10;
  const unreachable = rides.length - reached;
  const green = scenery.length / rides.length;
  return [
    ['💸', 'The entry ticket is too expensive', isExpensive, 0.22],
    ['🎟️', 'The entry ticket is good value', !isExpensive && fee <= rating * 0.5, 0.12],
    ['🍔', "I'm hungry, but I can't find any food", lacks('food'), 0.25],
    ['🥤', "I'm thirsty", lacks('drink'), 0.18],
    ['🚻', 'I need to find a toilet!', lacks('toilet'), 0.2],
    [
      '🗑️',
      'The paths are full of litter',
      stalls > 1 && !scenery.some(({ item }) => item.code === 'p_bin'),
      0.12,
    ],
    ['🗺️', 'I wish I had a park map', lacks('map'), 0.06],
    ['🏧', "I'm out of cash", stalls > 4 && lacks('cash'), 0.05],
    [
      '🎢',
      'I want to ride a big rollercoaster!',
      !rides.some(({ item }) => item.code.includes('coaster')),
      0.15,
    ],
    [
      '🧭',
      `I can't find the way to ${unreachable === 1 ? 'a ride' : `${unreachable} rides`} (no path to it)`,
      unreachable > 0,
      0.1,
    ],
    ...rides.flatMap(priceThoughts),
    ['🌫️', 'This park looks a bit empty', green < 2, 0.14],
    ['🌸', 'This park is really beautiful!', green >= 5, 0.2],
    ['🤩', 'This is the best park I have ever been to!', rating >= 80, 0.25],
    ['🙂', "I'm having a great time", rating >= 55 && rating < 80, 0.2],
  ];
}

function priceThoughts({ item: { price }, entry: { name, fun } }: Placed): Cause[] {
  const [cost, worth] = [price ?? 0, fun ?? 0];
  return [
    ['💰', `${name} is too expensive`, cost >= 30 && cost > 2 * worth, 0.06],
    ['😍', `${name} is free and amazing!`, cost === 0 && worth >= 15, 0.05],
  ];
}
