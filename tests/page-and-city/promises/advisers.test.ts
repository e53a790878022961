/** Hired advisers state the coins per day for each suggestion. */
import { playerOf } from '../../../backend/city/coins/debts.ts';
import { ownersShare, rentsOf } from '../../../backend/city/coins/rents.ts';
import { empireOf } from '../../../backend/city/empire.ts';
import { advisers } from '../../../backend/content/agents/for-hire.ts';
import { questionFor } from '../../../backend/features/agents/hire/question.ts';
import { writeAnswer } from '../../../backend/features/agents/hire/write-answer.ts';
import type { Caller } from '../../../backend/testing/city.ts';
import { openBuildings } from '../../../backend/testing/land.ts';
import type { AdvisedMove } from '../../../records/agents/hire.ts';
import { DAY } from '../../../records/time.ts';
import { createOther, type Setup, type State } from '../state.ts';
import { testPromises } from './check.ts';

const planners = advisers.filter(({ finds }) =>
  finds.some((finding) => ['shops', 'homes', 'services', 'upgrades', 'land'].includes(finding)),
);
const DESIGN = { g: 'r'.repeat(60).padEnd(64, '.'), f: 3, w: '#ffffff', r: '#1d1d24' };
let tasks = 0;

/** Half of the players are past their first week. Some have partners, a house of their own design or a green Mayor. */
const live: Setup = async (city, { id: player }, { is, one }) => {
  const { other } = await createOther(city);
  await openBuildings(city);
  await city.atomic(async (call) => {
    await call.insert('wallets', [{ player, address: `0x${player}`, is_korl: false, dollars: 0 }]);
    const joined = new Date(call.now.getTime() - (is(0.5) ? 8 * DAY : 0));
    await call.all`update players set balance = ${one([20_000, 200_000, 2_000_000])}, created_at = ${joined}
      where id = ${player}`;
    const shops = await call.all<{ building: number }>`select building from plots join items on code = item
      where owner = ${player} and kind = 'biz'`;
    const shared = shops.filter(() => is(0.5));
    const part = { player: other.id, pct: one([10, 40]), price: 1_000, since: call.now };
    await call.insert(
      'partners',
      shared.map(({ building }) => ({ ...part, building })),
    );
    if (is(0.3))
      await call.all`update plots set item = 'custom', design = ${DESIGN}, custom_cost = 60000
        where (x, y) in (select x, y from plots where owner = ${player} and item is null and x < 100 limit 1)`;
    if (is(0.3)) await call.insert('ordinances', [{ code: 'green', at: call.now, mayor: null }]);
  });
};

/** Returns the suggestions of an adviser whom the player has paid. */
async function adviceFor(city: State['city'], { id: player }: Caller, adviser: string) {
  const task = ++tasks;
  const ref = task.toString(16).padStart(32, '0');
  const question = await city.atomic(async (call) => {
    const order = { ref, player, deliver_by: call.now };
    const request = { adviser, input: {}, key_hash: '', token: '', wei: 0, made_at: call.now };
    await call.insert('adviser_tasks', [{ ...order, ...request }]);
    const paid = { task, client: `0x${player}`, outcome: 'hired', at: call.now, try_at: call.now };
    await call.insert('adviser_payments', [{ ...order, ...paid }]);
    return questionFor(call, ref);
  });
  const [, moves = '[]'] = /```actions\n(.*)\n```/.exec(await writeAnswer(question)) ?? [];
  return JSON.parse(moves) as AdvisedMove[];
}

function promisedBy({ why = '' }: AdvisedMove) {
  return Number(/([\d,]+)\s¢ a day/.exec(why)?.[1]?.replaceAll(',', '') ?? 0);
}

/** Coins per day of the player's shops after the first week. */
function rentOf(city: State['city'], { id }: Caller) {
  return city.atomic(async (call) => {
    const me = { ...(await playerOf(call, id)), created_at: new Date(call.now.getTime() - 8 * DAY) };
    return ownersShare((await rentsOf(call, me, await empireOf(call, me))).businesses, 'rent');
  });
}

async function follow({ type, x: p_x, y: p_y, item: p_item = '' }: AdvisedMove, player: Caller) {
  if (type === 'repair') return player.empire_repair({ p_x, p_y });
  if (type === 'upgrade') return player.empire_upgrade({ p_x, p_y });
  // The server refuses land that the player already owns.
  await player.empire_buy_land({ p_x, p_y }).catch(() => {});
  return player.empire_build({ p_x, p_y, p_item });
}

testPromises(
  {
    async 'a hired adviser'({ city, player, one }) {
      const advice = await adviceFor(city, player, one(planners).slug);
      // The value of each repair assumes that the other buildings stay damaged.
      const moves = advice[0]?.type === 'repair' ? advice.slice(0, 1) : advice;
      const promised = moves.reduce((sum, move) => sum + promisedBy(move), 0);
      if (!promised) return;
      const before = await rentOf(city, player);
      const get = async () => {
        for (const move of moves) {
          await follow(move, player);
          await openBuildings(city);
        }
      };
      return { promised, get, measure: async () => (await rentOf(city, player)) - before, within: 1 };
    },
  },
  live,
);
