/** AI players fill the first Vault and buy players' spots, so that the game is worth it with few players. */
import { DAY, HOUR } from '../../../records/time.ts';
import { hotProperties } from '../../content/neighbours/manners.ts';
import { type Call, every, once, type Player } from '../../define.ts';
import { pick, seededDice } from '../founding/dice.ts';
import {
  endOfRound,
  endWhenDue,
  HOT_COINS,
  type HotRound,
  roundOf,
  sellSpot,
  spotsOf,
} from '../markets/hot-rounds.ts';
import { aiPlayersOf } from './neighbours.ts';

const FIRST_VAULT = { neighbours: 20, coins: 1_000 };

export const firstVault = once(async (call) => {
  const givers = (await aiPlayersOf(call))
    .filter(({ balance }) => balance >= 5 * FIRST_VAULT.coins)
    .slice(0, FIRST_VAULT.neighbours);
  for (const { id } of givers) await call.pay(id, -FIRST_VAULT.coins, HOT_COINS);
  await call.all`insert into hot_rounds (number, ends_at, vault)
    values (1, ${endOfRound(call.now)}, ${givers.length * FIRST_VAULT.coins})`;
});

/** Players must still have time to react to an AI player's purchase. */
async function isQuiet(call: Call, { ends_at }: HotRound) {
  const { quietHours, handsOffHours, buysADay } = hotProperties;
  if (ends_at.getTime() - call.now.getTime() < handsOffHours * HOUR) return false;
  const sales = await call.one<{ last: Date | null; bought: number }>`select max(at) as last,
      count(*) filter (where is_neighbour and at > ${new Date(call.now.getTime() - DAY)}) as bought
    from hot_sales join players on players.id = buyer`;
  if (!sales?.last || sales.bought >= buysADay) return false;
  return call.now.getTime() - sales.last.getTime() >= quietHours * HOUR;
}

async function buySpot(call: Call) {
  const round = await roundOf(call);
  if (!(await isQuiet(call, round))) return;
  const aiPlayers = await aiPlayersOf(call);
  const ids = new Set(aiPlayers.map(({ id }) => id));
  const spots = await spotsOf(call, round);
  const dice = seededDice(Math.floor(call.now.getTime() / 1000) % 1_000_000);
  const spot = pick(
    spots.filter(({ sale }) => sale && !ids.has(sale.buyer)),
    dice,
  );
  if (!spot) return;
  const buyer: Player | undefined = pick(
    aiPlayers.filter(({ balance }) => balance >= 2 * spot.price),
    dice,
  );
  if (buyer) await sellSpot(call, buyer, spot, round, spots);
}

export const hotRounds = every(15, endWhenDue);
export const hotNeighbours = every(30 * 60, buySpot);
