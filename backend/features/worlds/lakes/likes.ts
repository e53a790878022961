/** Players like houses at Korl Lakes, once a day. The most popular houses of a week win coins. */
import { dayOf } from '../../../../records/day.ts';
import { likeRules } from '../../../../records/worlds/lakes/life.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { bringsCoins } from '../../../city/hall/persons.ts';
import { houseAt, payOwner } from '../../../city/lakes/life.ts';
import { int, ledger, need, type Player, proc, type Reading } from '../../../define.ts';
import { activityOf, countActivity } from '../../leisure/activities.ts';

export const likeCoins = ledger({
  'liked a lake house': { income: 'rent' },
  'likes of a lake house': { income: 'rent' },
});

const ACTIVITY = 'like lake houses';
const RECEIVED = 'get likes for lake houses';

/** The reward for the player's next like, if their likes count. */
export async function forNextLike(call: Reading, me: Player) {
  return (await activityOf(call, me, ACTIVITY)).times < likeRules.givenADay ? likeRules.giver : 0;
}

export const empire_hl_like = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const house = await houseAt(call, p_id);
  need(house.owner !== me.id, 'own_like');
  const owner = await playerOf(call, house.owner);
  const counts = await bringsCoins(call, me, owner);
  const liked = await call.one`insert into lake_likes
    values (${p_id}, ${me.id}, ${dayOf(call.now)}, ${call.now}, ${counts}) on conflict do nothing returning lot`;
  need(liked, 'liked_today');
  await call.all`update lake_lots set likes = likes + 1 where id = ${p_id}`;
  if (!counts) return { you_got: 0, owner_paid: 0 };
  const you_got = (await countActivity(call, me, ACTIVITY)) <= likeRules.givenADay ? likeRules.giver : 0;
  const owner_paid = (await countActivity(call, owner, RECEIVED)) <= likeRules.gotADay ? likeRules.owner : 0;
  if (you_got) await call.pay(me.id, you_got, 'liked a lake house');
  await payOwner(call, house, owner_paid, 'likes of a lake house');
  return { you_got, owner_paid };
});
