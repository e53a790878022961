/** Players visit the small cities of others, and like them. */
import { dayOf } from '../../../../records/day.ts';
import { KNOWN_CITIES, type MyZezoRow } from '../../../../records/worlds/my-zezo/city.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { bringsCoins, countingHelp, type Help, isAiPlayer } from '../../../city/hall/persons.ts';
import type { Closing } from '../../../city/hall/week.ts';
import { cityNamed, cityOf, recordGrowth } from '../../../city/my-zezo/cities.ts';
import { needContact } from '../../../city/players/contacts.ts';
import { inform } from '../../../city/players/notices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { POINTS_PER_LIKE } from '../../../content/my-zezo/growth.ts';
import { type Call, need, type Player, proc, reads, text } from '../../../define.ts';

/** Counts a visitor once a day. */
export const empire_mycity_visit = proc({ p_handle: text }, async (call, { p_handle }) => {
  const me = await call.me();
  const { owner } = await cityNamed(call, p_handle);
  if (owner.id !== me.id)
    await call.all`insert into my_city_visits values (${owner.id}, ${me.id}, ${dayOf(call.now)})
      on conflict do nothing`;
  return true;
});

export const empire_mycity_like = proc({ p_handle: text }, async (call, { p_handle }) => {
  const me = await call.me();
  const { owner, city } = await cityNamed(call, p_handle);
  need(owner.id !== me.id, 'self_like');
  await needContact(call, me, owner);
  const counts = (await isAiPlayer(call, owner)) || (await bringsCoins(call, me, owner));
  const isNew =
    await call.one`insert into my_city_likes values (${owner.id}, ${me.id}, ${call.now}, ${counts})
    on conflict do nothing returning player`;
  need(isNew, 'already_liked');
  await countLikes(call, owner.id);
  if (counts) await recordGrowth(call, owner, city);
  await recordAction(call, me, 'likeCity');
  await notifyOfLikes(call, owner, me);
  return call.one<{ likes: number }>`select count(*) as likes from my_city_likes where owner = ${owner.id}`;
});

/** Stores the number of likes, as counting them for the list of all cities would take too long. */
function countLikes(call: Call, owner: string) {
  return call.all`update my_cities set liked = (
      select count(*) from my_city_likes where my_city_likes.owner = my_cities.owner and counts
    ) where owner = ${owner}`;
}

/** Updates a single notice with all likes of the day. */
async function notifyOfLikes(call: Call, owner: Player, { id, handle }: Player) {
  const about = `zezo likes ${dayOf(call.now)}`;
  const liked = await call.one<{ others: number }>`select count(*) - 1 as others from my_city_likes
    where owner = ${owner.id} and (at at time zone 'Europe/Amsterdam')::date = ${dayOf(call.now)}::date`;
  const others = liked?.others ? ` and ${liked.others} more` : '';
  const verb = others ? 'like' : 'likes';
  await withdrawNotices(call, about, owner.id);
  const text = `❤️ ${handle}${others} ${verb} your small city`;
  await inform(call, [owner.id], { about, text, screen: 'mycity', sender: id });
}

export const empire_mycity_list = reads({}, async (call): Promise<MyZezoRow[]> => {
  return call.all<MyZezoRow>`with best as materialized (
      select owner, handle, base + ${POINTS_PER_LIKE} * liked as score from my_cities join players on players.id = owner
      where base > 0 order by score desc, handle limit ${KNOWN_CITIES}
    )
    select handle, score,
      coalesce((select count from tallies where rows_of = 'my_city_likes' and thing = best.owner), 0) as likes,
      coalesce((select count from tallies where rows_of = 'my_city_visits' and thing = best.owner), 0) as views
    from best order by score desc, handle`;
});

/** A city can only be liked once. Likes by new players count from the next week on, if they have played on. */
export const countNewcomers: Closing = async (call) => {
  const likes = await call.all<Help>`select player as helper, owner as player from my_city_likes
    where not counts order by owner, my_city_likes.player`;
  const grown = new Set<string>();
  for (const { helper, player } of await countingHelp(call, likes)) {
    await call.all`update my_city_likes set counts = true where owner = ${player} and player = ${helper}`;
    grown.add(player);
  }
  for (const id of grown) {
    await countLikes(call, id);
    const owner = await call.one<Player>`select * from players where id = ${id}`;
    const city = await cityOf(call, { id });
    if (owner && city) await recordGrowth(call, owner, city);
  }
};
