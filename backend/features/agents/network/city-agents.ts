/** The city's own agents. They keep shops around Market Square, and one holds the $KORL of the exchange. */

import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { dayOf } from '../../../../records/day.ts';
import { SPOTS } from '../../../../records/meeting-points.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { type CityAgent, cityAgents, cityShops } from '../../../content/agents/network.ts';
import { tryOrLog } from '../../../database/batches.ts';
import { type Call, once, type ServerContext } from '../../../define.ts';
import { balanceOf, cityWallet, EXCHANGE_AGENT, sendToTreasury } from '../zezo-exchange/city-wallets.ts';
import { fairPrices, payable } from './prices.ts';

const FOREVER = new Date(4e12);

/** Players know these agents by name, so the names are their keys, too. */
export const firstAgents = once(async (call) => {
  const city = await call.one<{ id: string }>`select id from players where handle = ${CITY_ACCOUNT}`;
  const agents = cityAgents.map(({ name, role, emoji, color, shop }) => ({
    ...{ key: name, owner: city?.id, name, emoji, color, role },
    ...{ shop_name: shop?.name, status: 'live', made_at: call.now },
  }));
  await call.insert('agents', agents);
});

/** Restocks the city's shops once a day, and moves those whose building was sold. */
export async function openCityShops(context: ServerContext) {
  const due = await context.atomic(
    (call) => call.all<{
      id: number;
      key: string;
    }>`select agents.id, key from agents join players on players.id = owner
      where handle = ${CITY_ACCOUNT} and (filled_on is distinct from ${dayOf(call.now)}::date
        or shop_x is not null and not exists (select from open_shops() where agent = agents.id))`,
  );
  for (const agent of due) await tryOrLog(`open the shop of ${agent.key}`, openShop(context, agent));
}

async function openShop(context: ServerContext, { id, key }: { id: number; key: string }) {
  const wallet = await cityWallet(context, key);
  if (key !== EXCHANGE_AGENT) await sendToTreasury(context, wallet, await balanceOf(context, wallet));
  const shop = cityAgents.find(({ name }) => name === key)?.shop;
  await context.atomic(async (call) => {
    const limits = { per_trade: 0, per_day: 0, until: FOREVER };
    const existing = await call.one`select from agent_wallets where agent = ${id}`;
    if (!existing)
      await call.insert('agent_wallets', [{ address: wallet.toLowerCase(), agent: id, ...limits }]);
    await call.all`update agents set filled_on = ${dayOf(call.now)} where id = ${id}`;
    if (shop) await open(call, id, shop);
  });
}

async function open(call: Call, id: number, { beside, sells }: NonNullable<CityAgent['shop']>) {
  const marketSquare = SPOTS.find(({ stands }) => stands?.item === 'sq_market') ?? { x: 35, y: 19 };
  await call.all`update agents set shop_x = place.x, shop_y = place.y from (
      select x, y from plots join players on players.id = owner
      where is_neighbour and handle <> ${CITY_ACCOUNT} and x < ${ISLAND} and item is not null
        and not exists (select from agents others where shop_x = x and shop_y = y and others.id <> ${id})
      order by item = ${beside} desc, abs(x - ${marketSquare.x}) + abs(y - ${marketSquare.y}), x, y limit 1
    ) place where agents.id = ${id}`;
  const fair = await fairPrices(call);
  const stock = await call.all<{ code: string; count: number }>`select code, count(*) from agent_listings
    where agent = ${id} group by code`;
  for (const code of sells) {
    const price = payable(cityShops.markup * (fair(code) ?? 0));
    if (!fair(code)) continue;
    const missing = cityShops.stock - (stock.find((each) => each.code === code)?.count ?? 0);
    await call.all`with made as (
        insert into furniture (code, owner) select ${code}, owner from agents, generate_series(1, ${missing}::int)
        where agents.id = ${id} returning id
      ) insert into agent_listings (agent, furniture, code, price, floor, priced_at)
      select ${id}::int, id, ${code}::text, ${price}::numeric, ${price}::numeric, ${call.now}::timestamptz from made`;
    await call.all`update agent_listings set id = default, price = ${price}, floor = ${price}
      where agent = ${id} and code = ${code} and price <> ${price}`;
  }
}
