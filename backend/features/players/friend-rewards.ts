import {
  ACTIVE_LEVEL,
  CREWS,
  DAYS_TO_COUNT,
  FRIEND_MADE,
  FRIEND_STEPS,
  type InvitedFriend,
  type Invites,
} from '../../../records/players/invites.ts';
import { personsOf } from '../../city/hall/persons.ts';
import { type Call, every, type Reading, reads } from '../../define.ts';

/** What the ledger calls it. */
const KIND = 'friends';

interface Friend extends InvitedFriend {
  id: string;
  inviter: string;
  /** Up to which level the inviter has been paid, and whether for the friend's first creation. */
  paid: number;
  paid_made: boolean;
}

/** Friends who came through somebody's link, or through anybody's, in the order in which they came. */
async function friendsOf(call: Reading, inviter: string | null): Promise<Friend[]> {
  const friends = await call.all<Omit<Friend, 'days' | 'counts'>>`select players.id, players.handle, inviter,
      paid_level as paid, paid_made, coalesce(level, 1) as lv,
      exists (select from creations where creator = players.id and token is not null) as made
    from invited_players join players on players.id = player left join page.empire_board using (handle)
    where ${inviter}::text is null or inviter = ${inviter} order by at`;
  // Whoever has brought something counted then, and the ledgers of old friends are long.
  const unproven = friends.filter(({ paid }) => paid < ACTIVE_LEVEL);
  const persons = await personsOf(
    call,
    unproven.map(({ id }) => id),
  );
  return friends.map((friend) => {
    const { days = DAYS_TO_COUNT, counts = true } = persons.get(friend.id) ?? {};
    return { ...friend, days, counts };
  });
}

function isActive({ counts, lv }: Friend) {
  return counts && lv >= ACTIVE_LEVEL;
}

/** The friends whom the player has invited, and what they have brought. */
export const empire_ref_me = reads({}, async (call): Promise<Invites> => {
  const me = await call.me();
  const friends = await friendsOf(call, me.id);
  const paid = await call.one<{ coins: number }>`select coalesce(sum(delta), 0) as coins from ledger
    where player = ${me.id} and kind = ${KIND}`;
  return {
    friends: friends.map(({ handle, lv, days, counts, made }) => ({ handle, lv, days, counts, made })),
    active: friends.filter(isActive).length,
    earned: paid?.coins ?? 0,
  };
});

/** Pays for what a friend has reached since the last time. */
async function payForFriend(call: Call, { id, inviter, lv, paid }: Friend) {
  const reached = FRIEND_STEPS.filter(({ level }) => level > paid && level <= lv);
  const last = reached.at(-1);
  if (!last) return;
  await call.all`update invited_players set paid_level = ${last.level} where player = ${id}`;
  for (const { coins, forFriend } of reached) {
    await call.pay(inviter, coins, KIND);
    if (forFriend) await call.pay(id, forFriend, 'invite');
  }
}

async function payForWork(call: Call, { id, inviter, made, paid_made }: Friend) {
  if (!made || paid_made) return;
  await call.all`update invited_players set paid_made = true where player = ${id}`;
  await call.pay(inviter, FRIEND_MADE, KIND);
}

/** Pays somebody for having brought many. */
async function payForCrew(call: Call, inviter: string, active: number) {
  const crew = await call.one<{
    paid: number;
  }>`select paid_friends as paid from crews where player = ${inviter}`;
  const reached = CREWS.filter(({ friends }) => friends > (crew?.paid ?? 0) && friends <= active);
  const last = reached.at(-1);
  if (!last) return;
  await call.all`insert into crews values (${inviter}, ${last.friends})
    on conflict (player) do update set paid_friends = excluded.paid_friends`;
  for (const { coins } of reached) await call.pay(inviter, coins, KIND);
}

/** Pays players for the friends they brought: once for each step. */
export const friendRewards = every(10 * 60, async (call) => {
  const friends = await friendsOf(call, null);
  const active = new Map<string, number>();
  for (const friend of friends) {
    if (!friend.counts) continue;
    await payForFriend(call, friend);
    await payForWork(call, friend);
    if (isActive(friend)) active.set(friend.inviter, (active.get(friend.inviter) ?? 0) + 1);
  }
  for (const [inviter, count] of active) await payForCrew(call, inviter, count);
});
