/** Homes paid for by the bank. They are its security until the owner has paid it back. */
import type { MeRecord } from '../../../../records/city.ts';
import { mortgage } from '../../../../records/money/bank.ts';
import { WEEK } from '../../../../records/time.ts';
import { type Building, type Call, ending, type Player, type Reading, recordPart } from '../../../define.ts';
import type { Point } from '../../plots/ground.ts';

/** Records a mortgage, and returns the weekly payment. */
export async function takeMortgage(call: Call, me: Player, { x, y }: Point, cost: number) {
  const { weekly, weeks } = mortgage(cost);
  const due_at = new Date(call.now.getTime() + WEEK);
  await call.all`insert into bank_loans (player, amount, weeks, building, lent_at, due_at)
    select ${me.id}, ${weekly}, ${weeks}, building, ${call.now}, ${due_at} from plots where x = ${x} and y = ${y}`;
  return weekly;
}

export async function owedOn(call: Reading, { building }: Building) {
  const loan = await call.one<{ owed: number }>`select amount * weeks as owed from bank_loans
    where building = ${building}`;
  return loan?.owed ?? 0;
}

export const ownMortgages = recordPart(async (call, { id }) => ({
  mortgages: await call.all<NonNullable<MeRecord['mortgages']>[number]>`select x, y, amount * weeks as owed
    from bank_loans join plots using (building) where player = ${id} order by due_at, id`,
}));

/** The bank takes its debt from the price of a home that is sold or removed, and waives the rest. */
export const mortgages = ending({
  owed: owedOn,
  end: (call, { building }) => call.all`delete from bank_loans where building = ${building}`,
});
