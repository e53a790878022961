import type { ParkCatalogItem } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { parkWays } from '../../../../../records/worlds/zire-vivi/ways.ts';

/** What brings the park on, and the code of what it takes. */
export interface Step {
  icon: string;
  text: string;
  tool: string;
}

export const FIRST_RIDE = 'spiralslide';

/** The reason that holds first is the next step. */
type Reason = readonly [holds: boolean, icon: string, text: string, tool: string];

/** From an empty field to a park in which guests miss nothing; nothing once they don't. */
export function nextStep(view: ParkView, byCode: ReadonlyMap<string, ParkCatalogItem>): Step | undefined {
  const { entry, doors } = parkWays(view.items, byCode);
  const reached = new Set(doors.map(({ item }) => item));
  const rides = new Set([...reached].flatMap(({ code }) => (byCode.get(code)?.kind === 'ride' ? code : [])));
  const placed = view.items.flatMap(({ code }) => byCode.get(code) ?? []);
  const needs = new Set([...reached].map(({ code }) => byCode.get(code)?.need));
  const scenery = placed.filter(({ kind }) => kind === 'decor');
  const green = scenery.length / Math.max(1, rides.size);
  // The cheapest that the park lacks: coins don't buy a third one of a kind.
  const { icon: fresh = '', code: newRide = '' } =
    [...byCode.values()].find((one) => one.kind === 'ride' && one.korl === null && !placed.includes(one)) ??
    {};
  const reasons: Reason[] = [
    [!entry, '👆', 'Draw a path from the gate', 'path'],
    [!rides.size, '🎢', 'Put your first ride at the path', FIRST_RIDE],
    [!needs.has('drink'), '🍋', 'Riding makes thirsty', 'lemonade'],
    [rides.size < 2, fresh, 'Two rides make a queue', newRide],
    [!needs.has('food'), '🍿', 'Your guests are hungry', 'popcorn'],
    [green < 1, '🌸', 'Flowers make the park nicer', 'p_flowers'],
    [!needs.has('toilet'), '🚻', 'Your guests look for a toilet', 'toilets'],
    [!scenery.some(({ code }) => code === 'p_bin'), '🗑️', 'Keep the paths clean', 'p_bin'],
    [!needs.has('map'), 'ℹ️', 'Your guests get lost', 'info'],
    [rides.size < 5, fresh, 'Another ride brings more guests', newRide],
    [green < 3, '🌳', 'Trees give the queue some shade', 'p_tree'],
  ];
  const [, icon, text, tool] = reasons.find(([holds]) => holds) ?? [];
  return icon && text && tool ? { icon, text, tool } : undefined;
}
