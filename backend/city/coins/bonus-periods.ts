/** Rent can be uncollected for days, while bonuses change within hours. So it's computed period by period. */
import { type Empire, type Player, type Reading, type Spell, together } from '../../define.ts';
import { type RentModifiers, waitingRent } from '../economy/rent.ts';
import type { Shift } from './agreements/shifts.ts';

/** A period in which the player's bonuses don't change. */
export interface BonusPeriod {
  from: number;
  until: number;
  all: RentModifiers;
  /** Without bought bonuses, for the weekly race. */
  played: RentModifiers;
  /** A shift raises the rent. */
  worked?: boolean;
}

/** `withoutKorl` is the comfort of homes that coins can buy. */
export async function bonusPeriods(
  call: Reading,
  player: Player,
  empire: Empire,
  comfort: number,
  withoutKorl = comfort,
) {
  const all: RentModifiers = { bonuses: [comfort], factors: [] };
  const played: RentModifiers = { bonuses: [withoutKorl], factors: [] };
  const temporary: { spells: Spell[]; isBought: boolean }[] = [];
  const rentBonuses = await together(
    Object.values(call.rules.rentBonuses).map(async ({ share, factor, spells, isBought }) => ({
      bonus: await share?.(call, player, empire),
      times: await factor?.(call, player, empire),
      spells: await spells?.(call, player, empire),
      isBought,
    })),
  );
  for (const { bonus, times, spells, isBought } of rentBonuses) {
    for (const owner of isBought ? [all] : [all, played]) {
      if (bonus !== undefined) owner.bonuses.push(bonus);
      if (times !== undefined) owner.factors.push(times);
    }
    if (spells) temporary.push({ spells, isBought: Boolean(isBought) });
  }
  const changes = new Set(temporary.flatMap(({ spells }) => spells.map(({ from }) => from.getTime())));
  const starts = [Number.NEGATIVE_INFINITY, ...[...changes].sort((one, other) => one - other)];
  return starts.map((from, index): BonusPeriod => {
    const during = (bonuses: typeof temporary) =>
      bonuses.flatMap(({ spells }) => spells.findLast((spell) => spell.from.getTime() <= from) ?? []);
    const free = temporary.filter(({ isBought }) => !isBought);
    const until = starts[index + 1] ?? Number.POSITIVE_INFINITY;
    return {
      from,
      until,
      all: addSpells(all, during(temporary)),
      played: addSpells(played, during(free)),
    };
  });
}

function addSpells({ bonuses, factors }: RentModifiers, spells: Spell[]): RentModifiers {
  return {
    bonuses: [...bonuses, ...spells.map(({ share = 0 }) => share)],
    factors: [...factors, ...spells.map(({ factor = 1 }) => factor)],
  };
}

/** Splits periods where a shift begins or ends. */
export function splitByShifts(periods: BonusPeriod[], shifts: Shift[]): BonusPeriod[] {
  const edges = shifts.flatMap(({ from, until }) => [from, until]);
  return periods.flatMap((period) => {
    const inPeriod = edges.filter((edge) => edge > period.from && edge < period.until);
    const starts = [period.from, ...inPeriod];
    return starts.map((from, index) => {
      const worked = shifts.some((shift) => shift.from <= from && from < shift.until);
      return { ...period, from, until: starts[index + 1] ?? period.until, worked };
    });
  });
}

/** The rent that has grown by `time`. */
export function uncollectedRent(
  time: number,
  emptied: number,
  periods: BonusPeriod[],
  rentIn: (period: BonusPeriod) => number,
) {
  const minutes = (at: number) => (Math.min(at, time) - emptied) / 60_000;
  return periods.reduce((sum, period) => {
    if (period.until <= emptied || period.from >= time) return sum;
    const rent = rentIn(period);
    return sum + waitingRent(rent, minutes(period.until)) - waitingRent(rent, minutes(period.from));
  }, 0);
}
