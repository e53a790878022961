import { carRefund } from '../../../records/garage.ts';
import { ISLAND } from '../../../records/plots.ts';
import { DAY } from '../../../records/time.ts';
import { callIn } from '../../city/coins/agreements/bank-loans.ts';
import { aboutLoan, letOff, playerOf } from '../../city/coins/debts.ts';
import { closeTill } from '../../city/coins/rents.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { landRefund } from '../../city/economy/land.ts';
import { debtSince, empireOf } from '../../city/empire.ts';
import { isBeingPaid } from '../../city/markets/listings.ts';
import { inform, informEach } from '../../city/players/notices.ts';
import { type BuiltPlot, itemOn, type Plot } from '../../city/plots/buildings.ts';
import { leaveLand, sellToCity } from '../../city/plots/take-down.ts';
import { openAgo } from '../../city/standstills.ts';
import { payWaiting } from '../../city/waiting-coins.ts';
import { inBatches, tryInSavepoint } from '../../database/batches.ts';
import { type Call, everyRound, once, type Player, type ServerContext } from '../../define.ts';
import { sellPapers } from './papers.ts';

const MINUTES = 10;
const GRACE = 3 * DAY;
/** For so long the bailiff lets somebody finish who is paying the debtor. */
const PATIENCE = 2 * MINUTES * 60_000;

/** Whoever comes back later finds out why their home is gone, and how to go on. */
function tellDebtor(call: Call, debtor: Player, text: string) {
  return inform(call, [debtor.id], {
    about: `bailiff ${call.now.toISOString()}`,
    text: `🔨 ${text}`,
    screen: 'emp',
    world: 0,
  });
}

/** Cars earn nothing, so they go before buildings: each time the cheapest that pays the debt, or else the dearest. */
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

/**
 * Sells papers, then cars, then buildings at half their price until the debt is paid, first what brings most after the bank
 * has had its share.
 */
async function sellOff(call: Call, debtor: Player) {
  const cars = await sellCars(call, debtor, await sellPapers(call, debtor));
  let { balance } = cars;
  const buildings = await call.all<BuiltPlot & { owed: number }>`
    select plots.*, coalesce(amount * weeks, 0) as owed from plots left join bank_loans using (building)
    where owner = ${debtor.id} and item is not null`;
  const sales = buildings.flatMap((building) => {
    const price = Math.round((itemOn(building)?.cost ?? 0) / 2);
    return price ? { building, price, back: Math.max(0, price - building.owed) } : [];
  });
  let sold = 0;
  for (const { building, price } of sales.sort((a, b) => b.back - a.back)) {
    if (balance >= 0) break;
    const rest = await sellToCity(call, building, price, true);
    if (rest) balance = await call.pay(debtor.id, rest, 'bailiff');
    sold++;
  }
  if (balance < 0) return startAgain(call, debtor, balance);
  const things = [
    ...(cars.sold ? ['cars'] : []),
    ...(sold ? [`${sold} ${sold === 1 ? 'building' : 'buildings'}`] : []),
  ];
  const what = things.join(' and ') || 'savings and papers';
  await tellDebtor(call, debtor, `The bailiff sold ${what} of yours. Your debt is paid.`);
}

/**
 * Without buildings nobody earns their way out: the land goes, too, and what is still owed then is let off. Land that was
 * paid for in $KORL brings no coins, so it stays, and so does what has a deed.
 */
async function startAgain(call: Call, debtor: Player, debt: number) {
  const land = await call.all<Plot>`select * from plots
    where owner = ${debtor.id} and x < ${ISLAND} and deed is null`;
  await leaveLand(call, land);
  const price = land.reduce((sum, { paid }) => sum + landRefund(paid), 0);
  const balance = price ? await call.pay(debtor.id, price, 'bailiff') : debt;
  if (land.length)
    await tellDebtor(
      call,
      debtor,
      'The bailiff sold your buildings and your land. Take the free coins of the day, buy a plot and begin again.',
    );
  // Whoever owns as much on other maps pays with what it brings: else each loan that goes into a park would be a present.
  const { value } = await empireOf(call, debtor);
  if (balance >= 0 || value >= -balance) return;
  // What the bank has lent them counts as lost, too: else it would lend that again.
  const lost = await letOff(call, debtor.id, (await callIn(call, debtor.id)) - balance);
  const news = lost.map(({ id, lender, owed }) => ({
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

/** What waited when a debt began was kept for the end of it, and lost with the shop. */
export const debtorsTills = once(async (call) => {
  for (const debtor of await debtorsOf(call))
    await tryInSavepoint(call, `open the tills of ${debtor.id}`, () => closeTill(call, debtor));
});

/** Nothing grows in debt. After three days in which they could do something, the bailiff comes. */
export async function visitDebtors(context: Pick<ServerContext, 'atomic'>) {
  const debtors = await context.atomic(debtorsOf);
  await inBatches(context, 'send the bailiff to a debtor', debtors, comeTo, 1);
}

export const bailiff = everyRound(60 * MINUTES, visitDebtors);

async function comeTo(call: Call, { id }: Player) {
  const debtor = await playerOf(call, id);
  // Somebody may have paid them meanwhile.
  if (debtor.balance >= 0) return;
  // This also has their tills begin anew, so that nothing grows in debt.
  await closeTill(call, debtor);
  const left = await playerOf(call, id);
  const since = await debtSince(call, left);
  if (!since || since > (await openAgo(call, GRACE))) return;
  if (since > (await openAgo(call, GRACE + PATIENCE)) && (await isBeingPaid(call, left))) return;
  await payWaiting(call, left.id, 0);
  const poor = await playerOf(call, left.id);
  if (poor.balance < 0) await sellOff(call, poor);
}
