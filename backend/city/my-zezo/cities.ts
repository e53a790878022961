import { DAY } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import type { Milestone, MyZezoCell, MyZezoStats } from '../../../records/worlds/my-zezo/city.ts';
import { FIRST_DAYS, FIRST_SIZE } from '../../../records/worlds/my-zezo/city.ts';
import { milestones, POINTS_PER_LIKE, weeklyRace } from '../../content/my-zezo/growth.ts';
import { cityStats } from '../../content/my-zezo/score.ts';
import { type Call, need, type Player, type Reading, recordPart } from '../../define.ts';
import { paidGoals, payAll } from '../earning/paid-goals.ts';

const MAX_SAVES = 20;

export interface City {
  owner: string;
  cells: MyZezoCell[];
  version: number;
  /** Ids of the last saves. Pages use them to find out which saves have arrived if an answer was lost. */
  saves: string[];
  size: number;
  base: number;
  stats: MyZezoStats;
  /** The highest score so far. */
  best: number;
  founded_at: Date;
  taxed_at: Date | null;
}

export function emptyCity(owner: string, now: Date): City {
  const { base, ...stats } = cityStats([]);
  return {
    owner,
    cells: [],
    version: 0,
    saves: [],
    size: FIRST_SIZE,
    base,
    stats,
    best: 0,
    founded_at: now,
    taxed_at: null,
  };
}

export const hasCity = recordPart(async (call, { id }) => {
  const city =
    await call.one`select owner from my_cities where owner = ${id} and stats ->> 'buildings' <> '0'`;
  return { has_city: city !== undefined };
});

export function cityOf(call: Reading, { id }: Pick<Player, 'id'>) {
  return call.one<City>`select * from my_cities where owner = ${id}`;
}

export async function cityNamed(call: Reading, name: string) {
  const owner = await call.one<Player>`select players.* from players join my_cities on owner = id
    where handle_key = ${name.toLowerCase()}`;
  const city = owner && (await cityOf(call, owner));
  need(city, 'no_zezo');
  return { owner, city };
}

/** Only likes by persons count. */
export async function scoreOf(call: Reading, { owner, base }: City) {
  const likes = await call.one<{ counting: number }>`select count(*) as counting from my_city_likes
    where owner = ${owner} and counts`;
  return base + POINTS_PER_LIKE * (likes?.counting ?? 0);
}

/** The growth of the score since Monday. */
export async function growthOf(call: Reading, owner: string) {
  const grown = await call.one<{ growth: number }>`select growth from my_city_growth
    where owner = ${owner} and week = ${dateOf(startOfWeek(call.now))}`;
  return grown?.growth ?? 0;
}

/** `save` is the page's id of this save. */
export async function storeCity(call: Call, city: City, cells: MyZezoCell[], save = ''): Promise<City> {
  const { base, ...stats } = cityStats(cells);
  const saves = [...city.saves, save].slice(-MAX_SAVES);
  const changed = { ...city, cells, base, stats, saves, version: city.version + 1 };
  if (!city.version) await call.insert('my_cities', [changed]);
  else
    await call.all`update my_cities set cells = ${JSON.stringify(cells)}, base = ${base},
      stats = ${JSON.stringify(stats)}, saves = ${JSON.stringify(saves)}, version = ${changed.version} where owner = ${city.owner}`;
  return changed;
}

/** Also pays for the milestones that the score has reached. */
export async function recordGrowth(call: Call, owner: Player, city: City) {
  const score = await scoreOf(call, city);
  if (!owner.account) return { score, reached: [] };
  if (score > city.best) {
    await call.all`update my_cities set best = ${score} where owner = ${owner.id}`;
    if (call.now >= countsFrom(city)) await addGrowth(call, owner, score - city.best);
  }
  return { score, reached: await payMilestones(call, owner, score) };
}

/** Growth only counts for the race from this time on. */
export function countsFrom({ founded_at }: City) {
  return new Date(founded_at.getTime() + FIRST_DAYS * DAY);
}

function addGrowth(call: Call, { id }: Player, growth: number) {
  return call.all`insert into my_city_growth
    values (${dateOf(startOfWeek(call.now))}, ${id}, ${growth}, ${call.now}) on conflict (week, owner)
    do update set growth = my_city_growth.growth + excluded.growth, grown_at = excluded.grown_at`;
}

async function payMilestones(call: Call, owner: Player, score: number): Promise<Milestone[]> {
  const paid = await paidGoals(call, owner, 'zezo milestone');
  const reached = milestones.filter(({ s }) => s <= score && !paid.has(String(s)));
  if (reached.length)
    await payAll(
      call,
      owner,
      { source: 'zezo milestone' },
      reached.map(({ s, c }) => ({ code: String(s), coins: c })),
    );
  return reached;
}

/** `reached` are the scores of paid milestones. */
export async function badgesOf(call: Reading, { id }: Player, reached: number[]) {
  const badges = milestones.flatMap(({ s, badge }) => (badge && reached.includes(s) ? [badge] : []));
  const isStar = await call.one`select week from rising_cities where owner = ${id} limit 1`;
  return isStar ? [...badges, weeklyRace.badge] : badges;
}
