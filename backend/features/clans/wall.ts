/** Members write on their clan's wall. Everyone can read it. */
import { CLAN_LETTERS } from '../../../records/clans/clan.ts';
import { writeOnWall } from '../../city/clans/wall.ts';
import { int, need, proc, text } from '../../define.ts';
import { faultIn, oneLine } from '../players/chat/manners.ts';
import { needBelowRateLimit } from '../players/chat/rate-limit.ts';

/** Stricter than in the chat, as messages stay for a long time. */
const RATE_LIMITS = [
  { times: 5, seconds: 60 },
  { times: 20, seconds: 3600 },
];

export const clan_post = proc({ p_body: text }, async (call, { p_body }) => {
  const me = await call.me();
  need(me.clan, 'not_in_clan');
  const body = oneLine(p_body);
  need(body.length <= CLAN_LETTERS.post, 'bad_message');
  const fault = faultIn(body);
  need(!fault, fault);
  const posts = await call.all<{ at: Date; body: string }>`select at, body from clan_wall
    where clan = ${me.clan} and player = ${me.id} order by id desc`;
  needBelowRateLimit(call.now, posts, 'wall_pace', RATE_LIMITS);
  need(posts[0]?.body.toLowerCase() !== body.toLowerCase(), 'same_text');
  await writeOnWall(call, me.clan, me, body);
  return true;
});

/** Only the author, the leader and the officers can delete a message. */
export const clan_post_delete = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const post = await call.one<{
    clan: number;
    player: string;
  }>`select clan, player from clan_wall where id = ${p_id}`;
  if (!post) return true;
  const mayRule = post.clan === me.clan && me.clan_role !== 'member';
  need(post.player === me.id || mayRule, 'not_leader');
  await call.all`delete from clan_wall where id = ${p_id}`;
  return true;
});
