import { CITY_ACCOUNT } from '../../../records/city.ts';
import { DAYS_TO_COUNT } from '../../../records/players/invites.ts';
import { cityLikes } from '../../../records/players/likes.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { giveTrophy } from '../../city/hall/awards.ts';
import { addNews } from '../../city/hall/news.ts';
import { countingHelp, type Help } from '../../city/hall/persons.ts';
import { type Closing, resultsShownUntil, weekBegan } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import { prizes } from '../../content/town/prizes.ts';
import {
  type Call,
  handle,
  measure,
  need,
  type Player,
  proc,
  type Reading,
  recordPart,
} from '../../define.ts';

/** The players whose cities this player has liked this week. */
async function likedBy(call: Reading, player: Player) {
  const liked = await call.all<{ handle: string }>`select handle from likes join players on id = liked
    where week = ${weekBegan(call.now)} and player = ${player.id} order by handle_key`;
  return liked.map((each) => each.handle);
}

export const ownLikes = recordPart(async (call, me) => ({ perks: { liked: await likedBy(call, me) } }));

/** Likes a player's city, once a week. */
export const empire_like = proc({ p_handle: handle }, async (call, { p_handle }) => {
  const me = await call.me();
  const owner = await call.one<Player>`select * from players
    where handle_key = ${p_handle.toLowerCase()} and handle <> ${CITY_ACCOUNT}`;
  need(owner, 'bad_handle');
  need(owner.id !== me.id, 'self_like');
  const liked = await likedBy(call, me);
  need(!liked.includes(owner.handle), 'liked');
  need(liked.length < cityLikes.aWeek, 'like_limit');
  await call.insert('likes', [{ week: weekBegan(call.now), player: me.id, liked: owner.id }]);
  await recordAction(call, me, 'likeCity');
  return true;
});

/** Gives a trophy and coins to the player whose city got the most likes. Likes from spare accounts don't count. */
export const honourLoved: Closing = async (call, { number, began, ended }) => {
  const likes = await call.all<Help>`select player as helper, liked as player
    from likes join players on id = liked where week = ${began} and account is not null order by handle_key`;
  const hearts = new Map<string, number>();
  for (const { player } of await countingHelp(call, likes)) hearts.set(player, (hearts.get(player) ?? 0) + 1);
  const [best] = [...hearts].sort(([, one], [, other]) => other - one);
  await explainLostTrophy(call, likes, resultsShownUntil(ended), best?.[0]);
  if (!best) return;
  const [loved] = best;
  await call.all`update weeks set loved = ${loved} where number = ${number}`;
  await giveTrophy(call, loved, 'trophy_zezo', number);
  await call.pay(loved, cityLikes.prize, 'city of the week');
  const letter = prizes.loved.letter.replace('{prize}', `${cityLikes.prize.toLocaleString('en-US')} coins`);
  await inform(call, [loved], { about: `loved ${number}`, text: `❤️ ${letter}`, screen: 'hall' });
  const winner = await call.one<Player>`select * from players where id = ${loved}`;
  if (winner) await addNews(call, 'loved', { player: winner.handle });
};

/** Explains the rules to a player who got the most likes, but didn't win because some of them don't count. */
async function explainLostTrophy(call: Call, likes: Help[], until: Date, winner?: string) {
  const all = new Map<string, number>();
  for (const { player } of likes) all.set(player, (all.get(player) ?? 0) + 1);
  const [first] = [...all].sort(([, one], [, other]) => other - one);
  if (!first || first[0] === winner || first[1] <= (winner ? (all.get(winner) ?? 0) : 0)) return;
  const rule = `Only likes from players who have played on ${DAYS_TO_COUNT} days and don’t share a home with you count for the trophy.`;
  const text = `❤️ Your city had the most likes last week. ${rule}`;
  await inform(call, [first[0]], {
    about: `loved ${call.now.toISOString().slice(0, 10)}`,
    text,
    screen: 'hall',
    until,
  });
}

export const likesGot = measure({
  stateEvents: ['likes'],
  readProgress: (call, me) => call.one`select count(*) as likes from likes where liked = ${me.id}`,
});
