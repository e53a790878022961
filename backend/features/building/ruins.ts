/** Damaged buildings are repaired by their owners or the insurance, or else cleared away. */

import { DAYS_TO_REPAIR, repairCost } from '../../../records/damage.ts';
import { DAY, HOUR } from '../../../records/time.ts';
import { isInsured } from '../../city/coins/agreements/insurance.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { inform } from '../../city/players/notices.ts';
import { type BuiltPlot, itemOn, ownBuilding } from '../../city/plots/buildings.ts';
import { repairBuilding } from '../../city/plots/repair-building.ts';
import { takeDown } from '../../city/plots/take-down.ts';
import { openAgo } from '../../city/standstills.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import {
  type Building,
  type Call,
  ending,
  every,
  int,
  ledger,
  need,
  type Player,
  proc,
} from '../../define.ts';

export const repairCoins = ledger({ repair: { paidFor: 'repair' } });

/** AI players repair their buildings after this time. */
const REPAIR_HOURS = 12;

/** The subject of notices about a damaged building. */
export function aboutDamage({ building }: Building) {
  return `damage of ${building}`;
}

function settleDamage(call: Call, building: Building) {
  return withdrawNotices(call, aboutDamage(building));
}

/** Withdraws the notices when the building is removed or has a new owner. */
export const damages = ending({ handOver: settleDamage, end: settleDamage });

async function priceOf(call: Call, ruin: BuiltPlot) {
  const item = itemOn(ruin);
  if (!item || (ruin.damaged_at && (await isInsured(call, ruin, ruin.damaged_at)))) return 0;
  return repairCost(item, ruin.damage_kind);
}

export const empire_repair = proc({ p_x: int, p_y: int }, async (call, { p_x, p_y }) => {
  const me = await call.me();
  const building = await ownBuilding(call, me, { x: p_x, y: p_y }, 'not_damaged');
  need(building.damaged_at, 'not_damaged');
  const cost = await priceOf(call, building);
  // A repaired shop releases the coins that were reserved for a first one, so they can pay for the repair.
  await repairBuilding(call, building);
  await settleDamage(call, building);
  if (cost) await call.pay(me.id, -cost, 'repair');
  await recordAction(call, me, 'repair');
  return { cost };
});

export const ruins = every(60 * 60, async (call) => {
  const before = (hours: number) => new Date(call.now.getTime() - hours * HOUR);
  const nextDoor = await call.all<BuiltPlot & { owner: string }>`select plots.* from plots
    join players on players.id = owner
    where is_neighbour and damaged_at <= ${before(REPAIR_HOURS)} order by damaged_at, x, y`;
  for (const ruin of nextDoor)
    await tryInSavepoint(call, `repair building ${ruin.building}`, () => repairForNeighbour(call, ruin));
  const tooLate = await openAgo(call, DAYS_TO_REPAIR * DAY);
  const old = await call.all<
    BuiltPlot & { damaged_at: Date }
  >`select * from plots where damaged_at <= ${tooLate}`;
  for (const ruin of old)
    await tryInSavepoint(call, `end the damage of ${ruin.building}`, () => endDamage(call, ruin));
});

/** Repairs an insured building, even if its owner is away. Removes any other, and tells the owner why. */
async function endDamage(call: Call, ruin: BuiltPlot & { damaged_at: Date }) {
  const isPaidFor = await isInsured(call, ruin, ruin.damaged_at);
  await settleDamage(call, ruin);
  await (isPaidFor ? repairBuilding(call, ruin) : takeDown(call, ruin));
  const outcome = isPaidFor
    ? 'has been repaired · the insurance pays'
    : `was cleared away · nobody had repaired it for ${DAYS_TO_REPAIR} days`;
  await inform(call, [ruin.owner], {
    about: aboutDamage(ruin),
    text: `🧯 Your ${itemOn(ruin)?.name} ${outcome}`,
    screen: 'emp',
    world: 0,
  });
}

async function repairForNeighbour(call: Call, ruin: BuiltPlot & { owner: string }) {
  await repairBuilding(call, ruin);
  const owner = await call.one<Player>`select * from players where id = ${ruin.owner}`;
  // AI players pay what they have, so that their buildings never stay damaged.
  const price = Math.min(owner?.balance ?? 0, await priceOf(call, ruin));
  if (price > 0) await call.pay(ruin.owner, -price, 'repair');
}
