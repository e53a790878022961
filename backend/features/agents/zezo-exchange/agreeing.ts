/** Checks that players trade shares at prices that are fair to both. */
import { coinsFor } from '../../../city/coin-prices.ts';
import { recordFavours, saleSides, whyNotAgree } from '../../../city/coins/favours.ts';
import type { Call, Player, Reading, Side } from '../../../define.ts';
import type { Counter } from './shares.ts';

interface Trade {
  buyer: string;
  seller: string;
  price: number;
  qty: number;
}

/** What both sides gain compared to the city's prices. Empty if one is an AI player, as these keep to fair prices. */
async function sidesOf(
  call: Reading,
  { asks, gives }: Counter,
  { buyer, seller, price, qty }: Trade,
): Promise<Side[]> {
  const players = await call.all<Player>`select * from players
    where id in (${buyer}, ${seller}) and account is not null`;
  const [to, from] = [buyer, seller].map((id) => players.find((player) => player.id === id));
  if (!to || !from) return [];
  const inCoins = (korl: number) => coinsFor(call, qty * korl);
  return saleSides(
    call,
    { player: to, worth: await inCoins(asks) },
    { player: from, worth: await inCoins(gives) },
    await inCoins(price),
    true,
  );
}

/** Returns a function that checks and records trades. Caches what it reads about players until a trade changes it. */
export function judgeOf(call: Call, counter: Counter) {
  let look = withQueryCache(call);
  return async (trade: Trade) => {
    const sides = await sidesOf(look, counter, trade);
    if (await whyNotAgree(look, ...sides)) return false;
    await recordFavours(call, ...sides);
    look = withQueryCache(call);
    return true;
  };
}

/** Caches the answers to queries. */
function withQueryCache(call: Call): Reading {
  const cache = new Map<TemplateStringsArray, Map<string, Promise<unknown[]>>>();
  async function all<Row>(sql: TemplateStringsArray, ...values: unknown[]) {
    const answers = cache.get(sql) ?? new Map<string, Promise<unknown[]>>();
    cache.set(sql, answers);
    const key = JSON.stringify(values);
    const answer = answers.get(key) ?? call.all<Row>(sql, ...values);
    answers.set(key, answer);
    return (await answer) as Row[];
  }
  return {
    ...call,
    all,
    one: async <Row>(...args: Parameters<Reading['one']>) => (await all<Row>(...args))[0],
  };
}

/** Withdraws a recorded trade that the buyer couldn't pay. */
export async function withdrawTrade(call: Call, counter: Counter, trade: Trade) {
  const sides = await sidesOf(call, counter, trade);
  await recordFavours(call, ...sides.map(({ player, gain }) => ({ player, gain: -gain })));
}
