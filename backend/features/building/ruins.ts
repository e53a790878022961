/** What becomes of damaged buildings: owners repair them, or the city clears them away. */
import { anyOwnBuilding, type BuiltPlot, clear, footprint } from '../../city/buildings.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { DAYS_TO_REPAIR, repairCost } from '../../city/economy/damage.ts';
import { isBeingPaid } from '../../city/market/listings.ts';
import { type Call, every, int, need, type Player, proc } from '../../define.ts';

const HOUR = 3_600_000;
/** After so long, neighbours have mended what is theirs. */
const HOURS_TO_MEND = 12;

/** Lets a building work again; a shop's till begins anew. */
async function mend(call: Call, { x, y }: BuiltPlot) {
  await call.all`update plots set damaged_at = null, damage_kind = null,
      rent_from = case when rent_from is not null then ${call.now}::timestamptz end
    where x = ${x} and y = ${y}`;
}

function priceOf({ item: code, damage_kind }: BuiltPlot) {
  const item = itemByCode.get(code);
  return item ? repairCost(item, damage_kind) : 0;
}

export const empire_repair = proc({ p_x: int, p_y: int }, async (call, { p_x, p_y }) => {
  const me = await call.me();
  const building = await anyOwnBuilding(call, me, { x: p_x, y: p_y }, 'not_damaged');
  need(building.damaged_at, 'not_damaged');
  const cost = priceOf(building);
  // A shop that works again frees the coins that were kept for one.
  await mend(call, building);
  if (cost) await call.pay(me.id, -cost, 'repair');
  return { cost };
});

/** Whatever has been damaged for so many hours, with its owner. */
async function ruinsAfter(call: Call, hours: number) {
  const ruins = await call.all<BuiltPlot & { owner: string }>`select * from plots
    where damaged_at <= ${new Date(call.now.getTime() - hours * HOUR)} order by damaged_at, x, y`;
  const owners = await call.all<Player & { account: string | null }>`select * from players
    where id = any(${ruins.map(({ owner }) => owner)})`;
  return ruins.flatMap((ruin) => {
    const owner = owners.find(({ id }) => id === ruin.owner);
    return owner ? [{ ruin, owner }] : [];
  });
}

export const ruins = every(60 * 60, async (call) => {
  for (const { ruin, owner } of await ruinsAfter(call, HOURS_TO_MEND)) {
    if (owner.account) continue;
    await mend(call, ruin);
    // Neighbours pay what they have: no house of theirs stays a ruin.
    const price = Math.min(owner.balance, priceOf(ruin));
    if (price <= 0) continue;
    owner.balance = await call.pay(owner.id, -price, 'repair');
  }
  // Who is being paid for it has to have it.
  for (const { ruin, owner } of await ruinsAfter(call, 24 * DAYS_TO_REPAIR))
    if (!(await isBeingPaid(call, owner))) await clear(call, footprint(ruin));
});
