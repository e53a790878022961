import { ISLAND } from '../../../records/plots.ts';
import { type BuiltPlot, itemOn } from '../../city/buildings.ts';
import { letOff } from '../../city/debts.ts';
import { landRefund } from '../../city/economy/land.ts';
import { debtSince } from '../../city/empire.ts';
import { isBeingPaid } from '../../city/market/listings.ts';
import { takeDown } from '../../city/take-down.ts';
import { type Call, every, type Player } from '../../define.ts';

const MINUTES = 10;
const GRACE = 3 * 86_400_000;

function priceOf(building: BuiltPlot) {
  return itemOn(building)?.cost ?? 0;
}

/** Sells the dearest buildings at half their price until the debt is paid. */
async function sellOff(call: Call, debtor: Player) {
  const buildings =
    await call.all<BuiltPlot>`select * from plots where owner = ${debtor.id} and item is not null`;
  let { balance } = debtor;
  for (const building of buildings.sort((a, b) => priceOf(b) - priceOf(a))) {
    const price = Math.round(priceOf(building) / 2);
    if (balance >= 0) return;
    if (!price) break;
    await takeDown(call, building);
    balance = await call.pay(debtor.id, price, 'bailiff');
  }
  if (balance < 0) await startAgain(call, debtor, balance);
}

/**
 * Without buildings nobody earns their way out: the land goes, too, and what is still owed then is let off. Land that was
 * paid for in $KORL brings no coins, so it stays.
 */
async function startAgain(call: Call, debtor: Player, debt: number) {
  const land = await call.all<{
    paid: number;
  }>`delete from plots where owner = ${debtor.id} and x < ${ISLAND} returning paid`;
  const price = land.reduce((sum, { paid }) => sum + landRefund(paid), 0);
  const balance = price ? await call.pay(debtor.id, price, 'bailiff') : debt;
  const others = await call.one`select id from vehicles where owner = ${debtor.id} and paid > 0`;
  if (balance < 0 && !others) await letOff(call, debtor.id, -balance);
}

/** Comes to players who have been in debt for three days. Until then, their tills stand still. */
export const bailiff = every(60 * MINUTES, async (call) => {
  const debtors = await call.all<Player>`select * from players where balance < 0`;
  for (const debtor of debtors) {
    await call.all`update plots set rent_from = least(rent_from + ${`${MINUTES} minutes`}::interval, ${call.now})
      where owner = ${debtor.id}`;
    const since = await debtSince(call, debtor);
    if (!since || call.now.getTime() - since.getTime() < GRACE) continue;
    // Who is being paid has to have it.
    if (!(await isBeingPaid(call, debtor))) await sellOff(call, debtor);
  }
});
