/** The clans of AI traders. Half of their members already live in the city; the others move in. */
import { randomUUID } from 'node:crypto';
import { blockOf, ISLAND } from '../../../../records/plots.ts';
import { type AiClan, aiClans } from '../../../content/clans/ai-clans.ts';
import { type Call, once, type Player } from '../../../define.ts';
import { removeMember } from '../../clans/members.ts';
import { playerOf } from '../../coins/debts.ts';
import { propertyOf, transferProperty } from '../../markets/property.ts';
import type { Plot } from '../../plots/buildings.ts';

/** Coins for trading, which each new AI trader gets. */
const SAVINGS = 40_000;
/** Owners with fewer plots don't sell a home. */
const MIN_PLOTS = 5;

export const aiTraderClans = once(async (call) => {
  await moveIn(
    call,
    aiClans.flatMap(({ members }) => members),
  );
  for (const clan of aiClans) await form(call, clan);
});

async function moveIn(call: Call, names: string[]) {
  const existing = await call.all<{ handle_key: string }>`select handle_key from players`;
  const keys = new Set(existing.map(({ handle_key }) => handle_key));
  const newcomers = names.filter((name) => !keys.has(`@${name.toLowerCase()}`));
  const homes = await homesToSell(call);
  for (const [index, name] of newcomers.entries()) {
    const home = homes[index];
    if (!home) return;
    const id = randomUUID();
    await call.insert('players', [{ id, handle: `@${name}`, is_bot: true, created_at: call.now }]);
    await call.pay(id, SAVINGS + home.price, 'savings');
    await call.pay(id, -home.price, 'property');
    await call.pay(home.owner, home.price, 'property sold');
    await transferProperty(call, await playerOf(call, id), propertyOf(home));
  }
}

/** One home of each owner, outside of clans' districts. */
async function homesToSell(call: Call) {
  const homes = await call.all<Plot & { price: number }>`
    select distinct on (owner) plots.*, land + worth[upg + 1] as price
    from plots join items on code = item join players on players.id = owner
    where kind = 'home' and size = 1 and x < ${ISLAND} and listing is null and is_neighbour
      and owner in (select owner from plots group by owner having count(*) >= ${MIN_PLOTS})
    order by owner, x, y`;
  const districts = await call.all<{ block: number }>`select block from clans where block is not null`;
  const closed = new Set(districts.map(({ block }) => block));
  return homes
    .filter(({ x, y }) => !closed.has(blockOf(x, y)))
    .sort((a, b) => a.price - b.price || a.x - b.x);
}

async function form(call: Call, { name, tag, motto, emblem, members }: AiClan) {
  const logo = JSON.stringify({ s: 'hex', t: 'steel', g: emblem });
  // A clan of players may have taken the name.
  const founded = await call.one<{
    id: number;
  }>`insert into clans (name, tag, motto, logo, is_bot, created_at)
    values (${name}, ${tag}, ${motto}, ${logo}, true, ${call.now}) on conflict do nothing returning id`;
  if (!founded) return;
  for (const [index, member] of members.entries()) {
    const trader = await call.one<Player>`select * from players
      where handle_key = ${`@${member.toLowerCase()}`} and is_bot`;
    if (!trader) continue;
    if (trader.clan) await removeMember(call, trader);
    await call.all`update players set clan = ${founded.id}, clan_since = ${call.now},
        clan_role = ${index ? 'member' : 'leader'} where id = ${trader.id}`;
  }
}
