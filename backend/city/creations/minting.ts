import { RENDERS } from '../../../records/creations/renders.ts';
import { HOUR, WEEK } from '../../../records/time.ts';
import { startOfWeek } from '../../../records/week.ts';
import { creationRules } from '../../content/creations/rules.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';
import { payFirstTime } from './sales.ts';

/** The weekly limit that applies; null for none. */
export type MintLimit = 'render' | 'house' | null;

interface MintedDraft {
  id: number;
  token: number;
  creator: string;
  counts: MintLimit;
}

/** Links new tokens to their drafts, once the maker's wallet belongs to an account. Restores deleted drafts. */
export async function settleMints(call: Call, tokens: number[]) {
  const minted =
    await call.all<MintedDraft>`select distinct on (creations.id) creations.id, creation_mints.token, creator,
      case when kind = 'house' then 'house'
        when kind = 'nft' and data ->> 'cat' = any(${RENDERS}) then 'render' end as counts
    from creation_mints join creations on creations.id = creation
      join wallets on address = maker and player = creator
    where creation_mints.token = any(${tokens}) and creations.token is null order by creations.id, creation_mints.token`;
  for (const { id, token, creator, counts } of minted) {
    const isShown = !counts || (await roomIn(call, { id: creator }, counts));
    await call.all`update creations set token = ${token}, deleted_at = null, shown_at = ${isShown ? call.now : null}
      where id = ${id}`;
    await payFirstTime(call, creator, 'first creation onchain');
  }
}

interface Waiting {
  creator: string;
  counts: NonNullable<MintLimit>;
}

/** Shows works that were over the weekly limit, beginning with `first`, then the oldest. */
export async function showWaiting(call: Call, maker?: Player, first: number | null = null) {
  // A player who has just bought a slot may want it for a draft.
  const since = new Date(call.now.getTime() - HOUR);
  const waiting =
    await call.all<Waiting>`select distinct creator, case kind when 'house' then 'house' else 'render' end as counts
    from creations where token is not null and shown_at is null and creator = coalesce(${maker?.id ?? null}, creator)
      and (${Boolean(maker)} or not exists (select from boosts where player = creator and bought_at > ${since}))`;
  for (const { creator, counts } of waiting) {
    const { [counts]: used, [`${counts}_max` as const]: most } = await quotaOf(call, { id: creator });
    await call.all`update creations set shown_at = ${call.now} where id in (
      select id from creations where creator = ${creator} and token is not null and shown_at is null
        and (kind = 'house') = ${counts === 'house'} order by id = ${first ?? 0} desc, id limit ${Math.max(0, most - used)})`;
  }
}

/** Each week has new slots. */
export const worksInTurn = every(3600, (call) => showWaiting(call));

async function roomIn(call: Reading, maker: Pick<Player, 'id'>, counts: NonNullable<MintLimit>) {
  const { [counts]: used, [`${counts}_max` as const]: most } = await quotaOf(call, maker);
  return used < most;
}

/** Works that the player has shown in the market this week, and the limits. */
export async function quotaOf(call: Reading, { id }: Pick<Player, 'id'>) {
  const since = startOfWeek(call.now);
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
