import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import { MCCAT } from '../../../../../records/worlds/my-zezo/menu.ts';

export interface Step {
  text: string;
  pick: string;
}

/** The first one that is true becomes the next step. */
type Reason = readonly [holds: boolean, text: string, pick: string];

const groups = new Map(
  MCCAT.flatMap(([, codes], group) => codes.split(' ').map((code) => [code, group] as const)),
);
const [HOMES, SHOPS, SERVICES, GREENS] = [1, 2, 4, 6];

/** Suggests what a city needs next, until it has everything. */
export function nextStep(cells: readonly MyZezoCell[]): Step | undefined {
  const has = (code: string) => cells.some((cell) => cell[2] === code);
  const count = (group: number) => cells.filter(([, , code]) => groups.get(code) === group).length;
  const [homes, greens] = [count(HOMES), count(GREENS)];
  const streets = cells.filter(([, , code]) => code === 'road').length;
  const reasons: Reason[] = [
    [streets < 5, '🛣️ Draw a street', 'road'],
    [homes < 4, '🏡 Put homes beside it', 'ck_cottage'],
    [greens < 3, '🌳 Trees beside homes make people happy', 'tree'],
    [!count(SHOPS), '🥐 People need work, and bread', 'bakery'],
    [!count(SERVICES), '🏫 Children need a school', 'school'],
    [homes < 12, '🏡 Room for more people', 'ck_family'],
    [greens < 10, '🌳 More green beside the homes', 'tree'],
    [!has('hospital'), '🏥 Somebody has a cold', 'hospital'],
    [!has('firestation'), '🚒 Somebody is barbecuing', 'firestation'],
    [!has('police'), '🚓 Somebody took the last bun', 'police'],
  ];
  const [, text, pick] = reasons.find(([isTrue]) => isTrue) ?? [];
  return text && pick ? { text, pick } : undefined;
}
