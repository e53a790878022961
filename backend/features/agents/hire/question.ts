/** Collects what an adviser needs to know about a player. */
import { ISLAND } from '../../../../records/plots.ts';
import { DAY } from '../../../../records/time.ts';
import type { OwnPlot, RentTerms } from '../../../city/agents/forecast.ts';
import type { Question } from '../../../city/agents/thread.ts';
import { bonusPeriods } from '../../../city/coins/bonus-periods.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { usualDay } from '../../../city/economy/levels.ts';
import { starterBoost } from '../../../city/economy/rent.ts';
import { empireOf } from '../../../city/empire.ts';
import { ordinanceOf } from '../../../city/hall/ordinance.ts';
import { type CustomDesign, itemOn } from '../../../city/plots/buildings.ts';
import { keyOf, type Point } from '../../../city/plots/ground.ts';
import { buildingsAround } from '../../../city/plots/surroundings.ts';
import { hiring } from '../../../content/agents/for-hire.ts';
import type { Call, Player } from '../../../define.ts';
import { adviserBy } from './advisers.ts';
import { billsWithin } from './bills.ts';
import { amountIn, type Case } from './case.ts';
import { findings } from './findings.ts';
import { landFor } from './land.ts';

const MAX_MOVES = 6;

interface Task {
  adviser: string;
  player: string;
  input: Record<string, string>;
  /** The task was paid from the player's own wallet. */
  isOwn: boolean;
}

export async function questionFor(call: Call, ref: string): Promise<Question> {
  const task = await call.one<Task>`select adviser, adviser_tasks.player, input,
      exists (select from wallets where address = client and wallets.player = adviser_tasks.player) as "isOwn"
    from adviser_tasks join adviser_payments using (ref) where ref = ${ref}`;
  if (!task) throw new Error(`Nobody has asked for ${ref}`);
  const { finds } = adviserBy(task.adviser);
  const details = await caseOf(call, task);
  const found = finds.map((finding) => findings[finding]);
  const parts = [];
  for (const finding of found) parts.push((await finding.find?.(details)) ?? {});
  const { me, empire, plots, coins } = details;
  const subjects = found.flatMap((finding) => finding.moves ?? []);
  // Without an empty plot, the next shop needs more land.
  if (subjects.includes('shop') && plots.every(({ item }) => item)) subjects.push('land');
  const own = await rentPlotsOf(call, me);
  const forSale = subjects.length
    ? await landFor(
        call,
        me,
        own.filter(({ x }) => x < ISLAND),
      )
    : [];
  const roads = await call.all<Point>`select x, y from plots where item = 'road'`;
  const [now] = (await bonusPeriods(call, me, empire, 0)).filter(({ until }) => until > call.now.getTime());
  const { bonuses = [], factors = [] } = now?.all ?? {};
  // Ignores the boost of a newcomer's first week, as moves take weeks to pay back. New shops have their own.
  const daysHere = (call.now.getTime() - me.created_at.getTime()) / DAY;
  const boostNow = starterBoost(daysHere, empire.value);
  const notes = parts.flatMap((part) => part.notes ?? []);
  const stranger = { about: subjects.length ? 'stranger' : 'closedPurse', coins };
  const isGuess = subjects.length > 0 && !task.input.coins;
  const isShut = !task.isOwn && (isGuess || found.some(({ isPrivate }) => isPrivate));
  return {
    client: {
      ...{ id: me.id, clan: me.clan, level: empire.level, worth: empire.value, hold: empire.perks.hold },
      ...{ coins, plots, terms: own },
      owner: { bonuses, factors: [...factors, 1 / boostNow] },
    },
    town: {
      buildings: await buildingsFor(call, me, own, forSale),
      order: await ordinanceOf(call),
      roads: new Set(roads.map(keyOf)),
      forSale,
    },
    subjects,
    most: MAX_MOVES,
    found: {
      player: me.handle,
      plots: own.length,
      notes: isShut ? [stranger, ...notes] : notes,
      looksForMoves: subjects.length > 0,
      ...Object.assign({}, ...parts.map(({ notes: _, ...blocks }) => blocks)),
    },
    seed: Number.parseInt(ref.slice(0, 8), 16),
  };
}

interface RentPlot extends RentTerms, CustomDesign {
  item: string | null;
}

function rentPlotsOf(call: Call, { id }: Player) {
  return call.all<RentPlot>`select x, y, item, design, custom_cost, upg,
      (select coalesce(sum(pct), 0)::int from partners
        where partners.building = plots.building and since is not null) as shared,
      exists (select from early_shops where early_shops.building = plots.building) as "isEarly"
    from plots where owner = ${id}`;
}

/** The buildings around these plots. The player's own have their design, which decides a home's comfort. */
async function buildingsFor(call: Call, { clan }: Player, own: RentPlot[], forSale: Point[]) {
  const ownItems = new Map(own.map((place) => [keyOf(place), itemOn(place)]));
  const buildings = await buildingsAround(call, [...own, ...forSale], clan);
  return buildings.map((building) => ({ ...building, item: ownItems.get(keyOf(building)) ?? building.item }));
}

async function caseOf(call: Call, { player, input, isOwn }: Task): Promise<Case> {
  const me = await playerOf(call, player);
  const empire = await empireOf(call, me);
  const plots = await call.all<OwnPlot>`select x, y, item, upg, design, custom_cost,
      case when damaged_at is not null then coalesce(damage_kind, 'fire') end as damage,
      ${isOwn} and until > damaged_at as insured,
      case when item is null then land - least(paid, land) else 0 end as rise
    from plots left join insurances using (building)
    where owner = ${player} and x < ${ISLAND} and listing is null and deed is null
      and item is distinct from 'big_part' and coalesce(ready_at <= ${call.now}, true)
    order by x, y`;
  const named = amountIn(input.coins);
  const spare = isOwn
    ? Math.max(0, me.balance - (await billsWithin(call, me, hiring.reserveDays)))
    : usualDay(empire.level);
  const coins = isOwn ? Math.min(spare, named || spare) : named || spare;
  return { call, me, empire, plots, coins, input, isOwn };
}
