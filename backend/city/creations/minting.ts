/** Drafts that their makers have put on chain, and how many of them the market takes in a week. */
import { RENDERS } from '../../../records/creations/renders.ts';
import { HOUR, WEEK } from '../../../records/time.ts';
import { weekBegan } from '../../../records/week.ts';
import { creationRules } from '../../content/creations/rules.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';
import { payFirst } from './sales.ts';

/** What a work counts as; nothing where there may be any number of them. */
export type Counted = 'render' | 'house' | null;

interface Minted {
  id: number;
  token: number;
  creator: string;
  counts: Counted;
}

/**
 * Puts on chain, for the city, what players have put there for the chain: from the wallet that they have linked, also when
 * they link it afterwards. One that was thrown away meanwhile is there again.
 */
export async function settleMints(call: Call, tokens: number[]) {
  const minted =
    await call.all<Minted>`select distinct on (creations.id) creations.id, creation_mints.token, creator,
      case when kind = 'house' then 'house'
        when kind = 'nft' and data ->> 'cat' = any(${RENDERS}) then 'render' end as counts
    from creation_mints join creations on creations.id = creation
      join wallets on address = maker and player = creator
    where creation_mints.token = any(${tokens}) and creations.token is null order by creations.id, creation_mints.token`;
  for (const { id, token, creator, counts } of minted) {
    const isShown = !counts || (await roomIn(call, { id: creator }, counts));
    await call.all`update creations set token = ${token}, deleted_at = null, shown_at = ${isShown ? call.now : null}
      where id = ${id}`;
    await payFirst(call, creator, 'first creation onchain');
  }
}

interface Waiting {
  creator: string;
  counts: NonNullable<Counted>;
}

/** What was one too many comes into the market once its maker has room for it: what they have paid for, then the oldest. */
export async function showWaiting(call: Call, maker?: Player, first: number | null = null) {
  // Whoever has just bought a slot may be about to put a draft there.
  const lately = new Date(call.now.getTime() - HOUR);
  const waiting =
    await call.all<Waiting>`select distinct creator, case kind when 'house' then 'house' else 'render' end as counts
    from creations where token is not null and shown_at is null and creator = coalesce(${maker?.id ?? null}, creator)
      and (${Boolean(maker)} or not exists (select from boosts where player = creator and bought_at > ${lately}))`;
  for (const { creator, counts } of waiting) {
    const { [counts]: used, [`${counts}_max` as const]: most } = await quotaOf(call, { id: creator });
    await call.all`update creations set shown_at = ${call.now} where id in (
      select id from creations where creator = ${creator} and token is not null and shown_at is null
        and (kind = 'house') = ${counts === 'house'} order by id = ${first ?? 0} desc, id limit ${Math.max(0, most - used)})`;
  }
}

/** A new week brings new places. */
export const worksInTurn = every(3600, (call) => showWaiting(call));

async function roomIn(call: Reading, maker: Pick<Player, 'id'>, counts: NonNullable<Counted>) {
  const { [counts]: used, [`${counts}_max` as const]: most } = await quotaOf(call, maker);
  return used < most;
}

/** What a player has put on chain this week, and may. */
export async function quotaOf(call: Reading, { id }: Pick<Player, 'id'>) {
  const since = weekBegan(call.now);
  const used = await call.one<{ render: number; house: number }>`select
      count(*) filter (where kind = 'house')::int as house,
      count(*) filter (where kind = 'nft' and data ->> 'cat' = any(${RENDERS}))::int as render
    from creations where creator = ${id} and shown_at >= ${since}`;
  const more = await call.one<{ renders: number; houses: number }>`select
      count(*) filter (where code = 'mint_render')::int as renders,
      count(*) filter (where code = 'mint_house')::int as houses
    from boosts where player = ${id} and bought_at >= ${since}`;
  const { render = 0, house = 0 } = used ?? {};
  const next = new Date(since.getTime() + WEEK).toISOString();
  return {
    render,
    render_max: creationRules.renders + Number(more?.renders),
    house,
    house_max: creationRules.houses + Number(more?.houses),
    next,
  };
}
