import { carRefund } from '../../../records/garage.ts';
import { bailiffRules } from '../../../records/money/debt.ts';
import { ISLAND } from '../../../records/plots.ts';
import { DAY } from '../../../records/time.ts';
import { collectBankLoans } from '../../city/coins/agreements/bank-loans.ts';
import { aboutLoan, cancelDebts, playerOf } from '../../city/coins/debts.ts';
import { payOutRent } from '../../city/coins/rents.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { landRefund } from '../../city/economy/land.ts';
import { debtSince, empireOf } from '../../city/empire.ts';
import { isBeingPaid } from '../../city/markets/listings.ts';
import { inform, informEach } from '../../city/players/notices.ts';
import { type BuiltPlot, itemOn, type Plot } from '../../city/plots/buildings.ts';
import { leaveLand, sellToCity } from '../../city/plots/take-down.ts';
import { openAgo } from '../../city/standstills.ts';
import { payUncollected } from '../../city/uncollected-coins.ts';
import { inBatches, tryInSavepoint } from '../../database/batches.ts';
import { type Call, everyWithContext, once, type Player, type ServerContext } from '../../define.ts';
import { sellSavingsAndStocks } from './savings-and-stocks.ts';

const MINUTES = 10;
const GRACE_MS = bailiffRules.days * DAY;
/** How much longer the bailiff waits while another player is paying the debtor. */
const BUYER_GRACE_MS = 2 * MINUTES * 60_000;

/** Tells debtors why their property is gone, and how to continue. */
function notifyDebtor(call: Call, debtor: Player, text: string) {
  return inform(call, [debtor.id], {
    about: `bailiff ${call.now.toISOString()}`,
    text: `🔨 ${text}`,
    screen: 'emp',
    world: 0,
  });
}

/** Sells the cheapest car that covers the debt, or else the most expensive. Cars go first, as they earn nothing. */
async function sellCars(call: Call, { id }: Player, debt: number) {
  const cars = await call.all<{ id: number; paid: number }>`select id, paid from vehicles
    where owner = ${id} and paid > 0 order by paid, id`;
  let balance = debt;
  let sold = 0;
  while (balance < 0 && cars.length) {
    const enough = cars.findIndex(({ paid }) => carRefund(paid) >= -balance);
    for (const car of cars.splice(enough, 1)) {
      await call.all`delete from vehicles where id = ${car.id}`;
      balance = await call.pay(id, carRefund(car.paid), 'car sold');
      sold++;
    }
  }
  return { balance, sold };
}

/** Sells savings and shares, then cars, then buildings at half price, until the debt is paid. */
async function sellOff(call: Call, debtor: Player) {
  const cars = await sellCars(call, debtor, await sellSavingsAndStocks(call, debtor));
  let { balance } = cars;
  const buildings = await call.all<BuiltPlot & { owed: number }>`
    select plots.*, coalesce(amount * weeks, 0) as owed from plots left join bank_loans using (building)
    where owner = ${debtor.id} and item is not null`;
  const sales = buildings.flatMap((building) => {
    const price = Math.round((itemOn(building)?.cost ?? 0) * bailiffRules.pays);
    return price ? { building, price, back: Math.max(0, price - building.owed) } : [];
  });
  let sold = 0;
  for (const { building, price } of sales.sort((a, b) => b.back - a.back)) {
    if (balance >= 0) break;
    const rest = await sellToCity(call, building, price, true);
    if (rest) balance = await call.pay(debtor.id, rest, 'bailiff');
    sold++;
  }
  if (balance < 0) return sellLandAndCancelDebt(call, debtor, balance);
  const parts = [
    ...(cars.sold ? ['cars'] : []),
    ...(sold ? [`${sold} ${sold === 1 ? 'building' : 'buildings'}`] : []),
  ];
  const soldThings = parts.join(' and ') || 'savings and papers';
  await notifyDebtor(call, debtor, `The bailiff sold ${soldThings} of yours. Your debt is paid.`);
}

/** Sells the land of debtors without buildings, and cancels the rest. Deeds and land bought with $KORL stay. */
async function sellLandAndCancelDebt(call: Call, debtor: Player, debt: number) {
  const land = await call.all<Plot>`select * from plots
    where owner = ${debtor.id} and x < ${ISLAND} and deed is null`;
  await leaveLand(call, land);
  const price = land.reduce((sum, { paid }) => sum + landRefund(paid), 0);
  const balance = price ? await call.pay(debtor.id, price, 'bailiff') : debt;
  if (land.length)
    await notifyDebtor(
      call,
      debtor,
      'The bailiff sold your buildings and your land. Take the free coins of the day, buy a plot and begin again.',
    );
  // Players with property on other maps pay with its income. Otherwise, loans that they invest there would be gifts.
  const { value } = await empireOf(call, debtor);
  if (balance >= 0 || value >= -balance) return;
  // Also cancels bank loans. Otherwise, the bank would lend them the same coins again.
  const losses = await cancelDebts(call, debtor.id, (await collectBankLoans(call, debtor.id)) - balance);
  const news = losses.map(({ id, lender, owed }) => ({
    player: lender,
    about: aboutLoan(id),
    text: `💰 ${debtor.handle} has nothing left · the ${inCoins(owed)} that they owed you are lost`,
    screen: 'clan:loans',
    world: 0,
  }));
  if (news.length) await informEach(call, news);
}

function debtorsOf(call: Call) {
  return call.all<Player>`select * from players where balance < 0`;
}

/** For older cities, which kept the rent of debtors back until their debt was paid. It would be lost with the shop. */
export const debtorsTills = once(async (call) => {
  for (const debtor of await debtorsOf(call))
    await tryInSavepoint(call, `pay out the rent of ${debtor.id}`, () => payOutRent(call, debtor));
});

/** Players in debt earn no rent. After three days, without downtime, the bailiff sells their property. */
export async function visitDebtors(context: Pick<ServerContext, 'atomic'>) {
  const debtors = await context.atomic(debtorsOf);
  await inBatches(context, ({ id }) => `send the bailiff to ${id}`, debtors, visitDebtor, 1);
}

export const bailiff = everyWithContext(60 * MINUTES, visitDebtors);

async function visitDebtor(call: Call, { id }: Player) {
  const debtor = await playerOf(call, id);
  // The debt may have been paid in the meantime.
  if (debtor.balance >= 0) return;
  // Also restarts the time for which rent is due, so that none accumulates in debt.
  await payOutRent(call, debtor);
  const left = await playerOf(call, id);
  const since = await debtSince(call, left);
  if (!since || since > (await openAgo(call, GRACE_MS))) return;
  if (since > (await openAgo(call, GRACE_MS + BUYER_GRACE_MS)) && (await isBeingPaid(call, left))) return;
  await payUncollected(call, left.id, 0);
  const poor = await playerOf(call, left.id);
  if (poor.balance < 0) await sellOff(call, poor);
}
