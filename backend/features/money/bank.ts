/** The Zezo Bank lends coins, and offers mortgages for homes. */
import type { BankInfo } from '../../../records/money/bank.ts';
import { LOANS, loanLimit, MORTGAGES, mortgage } from '../../../records/money/bank.ts';
import { DAY } from '../../../records/time.ts';
import { type Loan, nextPayment, owedOf } from '../../city/coins/agreements/bank-loans.ts';
import { takeMortgage } from '../../city/coins/agreements/mortgages.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { empireOf } from '../../city/empire.ts';
import { inform } from '../../city/players/notices.ts';
import { ownPlot } from '../../city/plots/buildings.ts';
import { inBatches } from '../../database/batches.ts';
import {
  type Call,
  coins,
  everyWithContext,
  int,
  need,
  type Player,
  proc,
  type Reading,
  reads,
  type ServerContext,
  text,
} from '../../define.ts';
import { build, itemForSale } from '../building/ordering.ts';

type Home = { x: number; y: number; item: string };

function asBankLoan(loan: Loan & Home, now: Date): BankInfo['loans'][number] {
  const { id, building, amount, x, y, item } = loan;
  const owed = owedOf(loan, now);
  const due = loan.due_at.toISOString();
  if (building === null) return { id, kind: 'cash', principal: amount, owed, due_at: due };
  const total = amount * MORTGAGES.weeks;
  const name = itemByCode.get(item)?.name ?? '';
  const payments = { paid: total - owed, total, installment: amount, next_due: due, owed };
  return { id, kind: 'mortgage', item: name, x, y, ...payments };
}

/** Coins that the bank has lost with a player reduce their limit. Otherwise, they could pass on loan after loan. */
async function limitOf(call: Reading, me: Player) {
  const losses = await call.one<{ coins: number }>`select coalesce(sum(delta), 0) as coins from ledger
    where player = ${me.id} and kind = 'debt let off'`;
  const { value } = await empireOf(call, me);
  return Math.max(0, loanLimit(value) - loanLimit(4 * (losses?.coins ?? 0)));
}

export const empire_bank_me = reads({}, async (call): Promise<BankInfo> => {
  const me = await call.me();
  const loans = await call.all<Loan & Home>`select bank_loans.*, x, y, item
    from bank_loans left join plots using (building) where player = ${me.id} order by due_at, id`;
  const limit = await limitOf(call, me);
  const isOpen = loans.some(({ building }) => building === null);
  return {
    limit,
    free: isOpen || me.balance < 0 ? 0 : limit,
    cash_rate: LOANS.rate,
    loans: loans.map((loan) => asBankLoan(loan, call.now)),
    max_mortgages: MORTGAGES.most,
    down_pct: MORTGAGES.now,
    weeks: MORTGAGES.weeks,
    mortgage_rate: MORTGAGES.rate,
  };
});

export const empire_bank_borrow = proc({ p_amount: coins }, async (call, { p_amount: amount }) => {
  const me = await call.me();
  need(amount % LOANS.step === 0, 'bad_amount');
  need(me.balance >= 0, 'in_debt');
  const isOpen = await call.one`select id from bank_loans where player = ${me.id} and building is null`;
  need(!isOpen, 'loan_open');
  need(amount <= (await limitOf(call, me)), 'loan_limit');
  const due_at = new Date(call.now.getTime() + LOANS.days * DAY);
  await call.all`insert into bank_loans (player, amount, lent_at, due_at)
    values (${me.id}, ${amount}, ${call.now}, ${due_at})`;
  await call.pay(me.id, amount, 'bank loan');
  return { amount };
});

/** Repays a loan early, or the rest of a mortgage. */
export const empire_bank_repay = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const loan =
    await call.one<Loan>`delete from bank_loans where id = ${p_id} and player = ${me.id} returning *`;
  need(loan, 'loan_gone');
  const paid = owedOf(loan, call.now);
  await call.pay(me.id, -paid, kindOf(loan));
  return { paid };
});

export const empire_bank_mortgage = proc(
  { p_x: int, p_y: int, p_item: text },
  async (call, { p_x: x, p_y: y, p_item }) => {
    const me = await call.me();
    const item = itemForSale(p_item);
    need(item.kind === 'home', 'mortgage_home');
    need(item.cost >= MORTGAGES.least, 'mortgage_small');
    need(item.size === 1, 'need_parcel');
    const open = await call.all`select id from bank_loans where player = ${me.id} and building is not null`;
    need(open.length < MORTGAGES.most, 'mortgage_max');
    need((await ownPlot(call, me, { x, y })).item === null, 'tile_built');
    await call.pay(me.id, item.cost - mortgage(item.cost).now, 'mortgage');
    await build(call, me, item, [{ x, y }]);
    return { weekly: await takeMortgage(call, me, { x, y }, item.cost) };
  },
);

function kindOf({ building }: Loan) {
  return building === null ? 'bank loan' : 'mortgage';
}

async function collect(call: Call, { id }: Pick<Loan, 'id'>) {
  const loan = await call.one<Loan>`select * from bank_loans where id = ${id} and due_at <= ${call.now}`;
  // Repaid in the meantime.
  if (!loan) return;
  const { player, weeks } = loan;
  const payment = nextPayment(loan);
  const left = await call.charge(player, payment, kindOf(loan));
  if (loan.building === null || left < 0) await notifyOfPayment(call, loan, payment, left);
  if (weeks === 1) await call.all`delete from bank_loans where id = ${id}`;
  else
    await call.all`update bank_loans set weeks = weeks - 1, due_at = due_at + interval '7 days' where id = ${id}`;
}

/** Players who were away learn why they have fewer coins, and that a debt has to be paid within three days. */
function notifyOfPayment(call: Call, { id, player }: Loan, payment: number, left: number) {
  const debt = left < 0 ? ` · You are ${inCoins(-left)} in debt now` : '';
  const text = `🏦 The bank has taken back ${inCoins(payment)} that it had lent you${debt}`;
  const about = `bank loan ${id} ${call.now.toISOString()}`;
  return inform(call, [player], { about, text, screen: left < 0 ? 'emp' : 'bank', world: 0 });
}

/** Collects due payments. Missing coins become a debt. */
export async function collectLoans(context: Pick<ServerContext, 'atomic'>) {
  const due = await context.atomic(
    (call) =>
      call.all<Pick<Loan, 'id'>>`select id from bank_loans where due_at <= ${call.now} order by due_at, id`,
  );
  await inBatches(context, ({ id }) => `collect loan ${id}`, due, collect);
}

export const bankDay = everyWithContext(600, collectLoans);
