/** Rewards for inviting friends: a share of what they earn by playing, with a limit for each level. */
import { dayOf } from '../../../records/day.ts';
import {
  ACTIVE_LEVEL,
  CREWS,
  DAYS_TO_COUNT,
  FRIEND_MADE,
  FRIEND_STEPS,
  FRIENDS_PAY,
  type InvitedFriend,
  type Invites,
  WALLET_FRIEND,
} from '../../../records/players/invites.ts';
import { gameWeek } from '../../../records/week.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { usualDay } from '../../city/economy/levels.ts';
import { saveHelp, withoutHousemates } from '../../city/hall/homes.ts';
import { daysPlayed } from '../../city/hall/persons.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { logError } from '../../database/unavailable.ts';
import { type Call, everyWithContext, type Reading, reads } from '../../define.ts';

/** Its name in the ledger. */
const LEDGER_KIND = 'friends';

interface Friend extends Omit<InvitedFriend, 'days' | 'counts'> {
  id: string;
  /** Whether they were invited into the game or into the wallet. Some friends come both ways. */
  way: 'game' | 'wallet';
  inviter: string;
  /** Rent that isn't counted yet. */
  fresh: number;
  /** The highest level for which the friend has been rewarded. */
  paid: number;
  /** The last days on which the friend has brought coins, and on which their rent was counted. */
  last: string | null;
  seen: string | null;
}

/** Friends who came by this player's link, oldest first. In the wallet, they count once they have got its bonus. */
function friendsOf(call: Reading, inviter: string) {
  return call.all<Friend>`select players.id, players.handle, way, inviter, earned - counted as fresh, brought,
      brought_on::text as last, counted_on::text as seen, paid_level as paid,
      coalesce((select level from empires board where board.handle = players.handle), 1) as lv,
      exists (select from creations where creator = players.id and token is not null) as made
    from invited_players join players on players.id = player
    where inviter = ${inviter} and (way = 'game' or exists (
      select from wallet_bonuses where player = players.id and paid_at is not null)) order by at`;
}

/** Adds how many days these friends have played, and whether they count. Those who share the player's home don't. */
async function provenOf(call: Reading, friends: Friend[]) {
  const days = await daysPlayed(
    call,
    friends.map(({ id }) => id),
  );
  const helping = await withoutHousemates(
    call,
    friends.map(({ id, inviter }) => ({ helper: id, player: inviter })),
  );
  const counting = new Set(helping.map(({ helper }) => helper));
  return friends.map((friend) => {
    return { ...friend, days: days.get(friend.id) ?? 0, counts: counting.has(friend.id) };
  });
}

function worthOf({ way, lv, made }: Friend) {
  if (way === 'wallet') return WALLET_FRIEND;
  const steps = FRIEND_STEPS.filter(({ level }) => level <= lv);
  return steps.reduce((sum, { coins }) => sum + coins, made ? FRIEND_MADE : 0);
}

/** What a friend's new rent brings, up to the limit for their level or wallet. */
function dueFor(friend: Friend) {
  const { fresh, brought } = friend;
  return Math.max(0, Math.min(worthOf(friend) - brought, Math.floor(FRIENDS_PAY.ofRent * fresh)));
}

function isActive({ way, lv, brought }: Friend) {
  return way === 'game' && lv >= ACTIVE_LEVEL && brought >= (FRIEND_STEPS[0]?.coins ?? 0);
}

/** The player's invited friends, and the coins that they have brought. */
export const empire_ref_me = reads({}, async (call): Promise<Invites> => {
  const me = await call.me();
  const ofGame = (await friendsOf(call, me.id)).filter(({ way }) => way === 'game');
  const friends = await provenOf(call, ofGame);
  const paid = await call.one<{ coins: number }>`select coalesce(sum(delta), 0) as coins from ledger
    where player = ${me.id} and kind = ${LEDGER_KIND}`;
  return {
    friends: friends.map(({ handle, lv, days, counts, made, brought }) => {
      return { handle, lv, days, counts, made, brought };
    }),
    active: friends.filter(isActive).length,
    earned: paid?.coins ?? 0,
  };
});

/** Pays a friend's own rewards for the levels that they have reached since the last time. */
async function payFriend(call: Call, { id, way, lv, paid }: Friend) {
  if (way === 'wallet') return;
  const reached = FRIEND_STEPS.filter(({ level }) => level > paid && level <= lv);
  const last = reached.at(-1);
  if (!last) return;
  await call.all`update invited_players set paid_level = ${last.level} where player = ${id} and way = 'game'`;
  const coins = reached.reduce((sum, { forFriend = 0 }) => sum + forFriend, 0);
  if (!coins) return;
  await call.pay(id, coins, 'invite');
  const text = `🎁 You came by an invitation and reached level ${last.level} · +${inCoins(coins)}`;
  await inform(call, [id], { about: 'invitation', text, screen: 'invite' });
}

/** Pays the bonus for several active friends, and returns it. */
async function payForCrew(call: Call, inviter: string, active: number) {
  const crew = await call.one<{
    paid: number;
  }>`select paid_friends as paid from crews where player = ${inviter}`;
  const reached = CREWS.filter(({ friends }) => friends > (crew?.paid ?? 0) && friends <= active);
  const last = reached.at(-1);
  if (!last) return 0;
  await call.all`insert into crews values (${inviter}, ${last.friends})
    on conflict (player) do update set paid_friends = excluded.paid_friends`;
  const coins = reached.reduce((sum, crew) => sum + crew.coins, 0);
  await call.pay(inviter, coins, LEDGER_KIND);
  return coins;
}

/** Replaces the notice of earlier days, so that players who were away only get one. */
async function notifyInviter(call: Call, inviter: string, coins: number) {
  if (!coins) return;
  const about = 'brought by friends';
  await withdrawNotices(call, about, inviter);
  await inform(call, [inviter], {
    about,
    text: `🤝 Your friends brought you ${inCoins(coins)}`,
    screen: 'invite',
  });
}

/** Only a few friends count each week: the first ones, and on the same day those who have earned the most. */
async function payInviter(call: Call, inviter: string) {
  const friends = await friendsOf(call, inviter);
  const today = dayOf(call.now);
  const monday = dayOf(gameWeek(call.now).monday);
  const unseen = friends.filter(({ seen }) => seen !== today);
  if (!unseen.length) return;
  const proven = (await provenOf(call, unseen)).filter(({ counts, days }) => counts && days >= DAYS_TO_COUNT);
  const ofWeek = new Set(friends.filter(({ last }) => last && last >= monday).map(({ id }) => id));
  const ofToday = new Set<string>();
  let brought = 0;
  for (const friend of proven.sort((one, other) => dueFor(other) - dueFor(one))) {
    await payFriend(call, friend);
    const coins = dueFor(friend);
    // Friends who came into the game and into the wallet only count once.
    if (!coins || ofToday.has(friend.id)) continue;
    if (!ofWeek.has(friend.id) && ofWeek.size >= FRIENDS_PAY.aWeek) continue;
    ofWeek.add(friend.id);
    ofToday.add(friend.id);
    await call.all`update invited_players set brought = brought + ${coins}, brought_on = ${today}
      where player = ${friend.id} and way = ${friend.way}`;
    await call.pay(inviter, coins, LEDGER_KIND);
    const usual_days = coins / usualDay(friend.lv);
    await saveHelp(call, { helper: friend.id, player: inviter, usual_days, at: call.now });
    friend.brought += coins;
    brought += coins;
  }
  // The rent of newcomers stays uncounted until they have played for long enough.
  const byKey = new Map(proven.map((friend) => [`${friend.id} ${friend.way}`, friend]));
  const rowOf = ({ id, way }: Friend) => byKey.get(`${id} ${way}`);
  await call.all`update invited_players invited set counted_on = ${today},
      counted = case when is_proven then earned else counted end
    from players, unnest(${unseen.map(({ id }) => id)}::text[], ${unseen.map(({ way }) => way)}::text[],
      ${unseen.map((friend) => Boolean(rowOf(friend)))}::bool[]) seen (player, way, is_proven)
    where players.id = seen.player and invited.player = seen.player and invited.way = seen.way`;
  const active = friends.filter((friend) => isActive(rowOf(friend) ?? friend));
  await notifyInviter(call, inviter, brought + (await payForCrew(call, inviter, active.length)));
}

/** Rewards players for their friends, once a day for each. */
export const friendRewards = everyWithContext(10 * 60, async ({ atomic }) => {
  const inviters = await atomic(
    (call) => call.all<{ inviter: string }>`select distinct inviter from invited_players
      where counted_on is distinct from ${dayOf(call.now)} and (way = 'game' or exists (
        select from wallet_bonuses where player = invited_players.player and paid_at is not null))`,
  );
  // Uses a transaction for each player, so that others aren't delayed, and a failure only affects one.
  for (const { inviter } of inviters)
    await atomic((call) => payInviter(call, inviter)).catch((error) =>
      logError(`Paying the friend rewards of ${inviter} failed, will retry:`, error),
    );
});
