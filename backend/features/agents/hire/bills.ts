/** Finds upcoming bills: loans, mortgages, debts and insurance. Only shown to the player who has to pay them. */
import { dayName } from '../../../../records/day.ts';
import { bailiffRules } from '../../../../records/money/debt.ts';
import { DAY, WEEK } from '../../../../records/time.ts';
import type { Note } from '../../../city/agents/letter.ts';
import { type Loan, nextPayment } from '../../../city/coins/agreements/bank-loans.ts';
import { insuranceWeek } from '../../../city/economy/damage.ts';
import { debtSince } from '../../../city/empire.ts';
import { type CustomDesign, itemOn } from '../../../city/plots/buildings.ts';
import type { Point } from '../../../city/plots/ground.ts';
import { surroundingsFor } from '../../../city/plots/surroundings.ts';
import { savingsOf } from '../../../city/savings.ts';
import { withoutDowntime } from '../../../city/standstills.ts';
import { hiring } from '../../../content/agents/for-hire.ts';
import type { Player, Reading } from '../../../define.ts';
import type { Case } from './case.ts';

type OwedLoan = Loan & Partial<Point> & CustomDesign & { item: string | null };

function loansOf({ all }: Reading, { id }: Player) {
  return all<OwedLoan>`select bank_loans.*, x, y, item, design, custom_cost
    from bank_loans left join plots using (building) where player = ${id} order by due_at, id`;
}

function dueWithin(loans: OwedLoan[], days: number, now: Date) {
  return loans.filter(({ due_at }) => due_at.getTime() < now.getTime() + days * DAY);
}

function sumOf(loans: OwedLoan[]) {
  return loans.reduce((sum, loan) => sum + nextPayment(loan), 0);
}

export async function billsWithin(call: Reading, me: Player, days: number) {
  return sumOf(dueWithin(await loansOf(call, me), days, call.now));
}

export async function bills({ call, me, isOwn }: Case) {
  if (!isOwn) return {};
  const loans = await loansOf(call, me);
  const notes = [
    ...(await debt(call, me)),
    ...(await shortage(call, me, loans)),
    ...loans.map(owed),
    ...(await endingInsurance(call, me)),
  ];
  return { notes: notes.length ? notes : [{ about: 'noBills' }] };
}

function owed(loan: OwedLoan): Note {
  const { building, weeks, due_at, x, y } = loan;
  const coins = nextPayment(loan);
  if (building === null) return { about: 'loan', coins, day: dayName(due_at) };
  const last = new Date(due_at.getTime() + (weeks - 1) * WEEK);
  return {
    about: 'mortgage',
    ...{ item: itemOn(loan)?.name ?? 'home', x: String(x), y: String(y) },
    ...{ coins, day: dayName(last) },
  };
}

async function shortage(call: Reading, me: Player, loans: OwedLoan[]): Promise<Note[]> {
  const due = dueWithin(loans, hiring.reserveDays, call.now);
  const last = due.at(-1);
  const coins = sumOf(due);
  const { amount: saved } = await savingsOf(call, me.id);
  const missing = coins - me.balance - saved;
  return last && me.balance >= 0 && missing > 0
    ? [{ about: 'short', coins, missing, day: dayName(last.due_at) }]
    : [];
}

async function debt(call: Reading, me: Player): Promise<Note[]> {
  const since = await debtSince(call, me);
  if (!since) return [];
  const least = await call.one<
    Point & { name: string }
  >`select x, y, name from plots join items on code = item
    where owner = ${me.id} and items.cost > 0 and damaged_at is null order by rent, items.cost limit 1`;
  const elapsed = call.now.getTime() - (await withoutDowntime(call, since)).getTime();
  const days = Math.max(0, Math.ceil(bailiffRules.days - elapsed / DAY));
  return least
    ? [
        {
          ...{ about: 'debt', coins: -me.balance, days },
          ...{ item: least.name, x: String(least.x), y: String(least.y) },
        },
      ]
    : [];
}

type InsuredPlot = Point & CustomDesign & { item: string; until: Date };

async function endingInsurance(call: Reading, me: Player): Promise<Note[]> {
  const soon = new Date(call.now.getTime() + WEEK);
  const ending = await call.all<InsuredPlot>`select x, y, item, design, custom_cost, until
    from plots join insurances using (building)
    where owner = ${me.id} and until between ${call.now} and ${soon} order by until limit 3`;
  if (!ending.length) return [];
  const around = await surroundingsFor(call, me, ending);
  return ending.flatMap((building) => {
    const item = itemOn(building);
    if (!item) return [];
    const { x, y, until } = building;
    const coins = insuranceWeek(item, around({ x, y, item }).services);
    return [{ about: 'insurance', item: item.name, x: String(x), y: String(y), day: dayName(until), coins }];
  });
}
