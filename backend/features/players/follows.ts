import type { SocialCounts } from '../../../records/players/profiles.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { welcomeFollower } from '../../city/neighbours/out-and-about/answers.ts';
import { contactNamed, playerNamed } from '../../city/players/contacts.ts';
import { inform } from '../../city/players/notices.ts';
import { recordRefusal, recordRequest } from '../../city/players/request-limits.ts';
import { bool, type Call, measure, need, type Player, proc, reads, text } from '../../define.ts';

/** Numbers of followers and followed players, and whether the caller follows this one. Guests only see the numbers. */
export const empire_social_counts = reads({ p_handle: text }, async (call, { p_handle }) => {
  const { id } = await playerNamed(call, p_handle);
  const me = await call.signedInPlayer();
  return call.one<SocialCounts>`select
    count(*) filter (where followed = ${id} and accepted_at <= ${call.now}) as followers,
    count(*) filter (where player = ${id} and accepted_at <= ${call.now}) as following,
    coalesce(max(case when accepted_at <= ${call.now} then 'accepted' else 'pending' end)
      filter (where player = ${me?.id} and followed = ${id}), '') as me
    from follows where ${id} in (player, followed)`;
});

/** Asks to follow a player, or stops following them. */
export const empire_follow = proc({ p_handle: text, p_on: bool }, async (call, { p_handle, p_on }) => {
  const me = await call.me();
  if (!p_on) {
    const { id } = await playerNamed(call, p_handle);
    await call.all`delete from follows where player = ${me.id} and followed = ${id}`;
    return true;
  }
  const other = await contactNamed(call, me, p_handle);
  const request = await call.one`insert into follows (player, followed, asked_at)
    values (${me.id}, ${other.id}, ${call.now}) on conflict do nothing returning player`;
  if (!request) return true;
  await recordRequest(call, { kind: 'to follow', asker: me.id, asked: other.id });
  await recordAction(call, me, 'follow');
  if (other.isNeighbour) await welcomeFollower(call, other, me);
  return true;
});

export const empire_follow_answer = proc(
  { p_handle: text, p_accept: bool },
  async (call, { p_handle, p_accept }) => {
    const me = await call.me();
    const { id } = await playerNamed(call, p_handle);
    const request = p_accept
      ? await call.one`update follows set accepted_at = ${call.now}
          where player = ${id} and followed = ${me.id} and accepted_at is null and asked_at <= ${call.now} returning player`
      : await call.one`delete from follows
          where player = ${id} and followed = ${me.id} and accepted_at is null and asked_at <= ${call.now} returning player`;
    need(request, 'no_request');
    if (!p_accept) await recordRefusal(call, { kind: 'to follow', asker: id, asked: me.id });
    else await notifyFollower(call, me, id);
    return true;
  },
);

/** Notifies the follower, who can write without a limit from now on. */
function notifyFollower(call: Call, me: Player, follower: string) {
  const text = `🤝 ${me.handle} accepted your follow request`;
  return inform(call, [follower], {
    about: `follow ${me.id}`,
    text,
    screen: `profile:${me.handle}`,
    sender: me.id,
  });
}

export const followersOf = measure({
  stateEvents: ['followers'],
  readProgress: (call, me) => call.one`select count(*) as followers from follows
    where followed = ${me.id} and accepted_at <= ${call.now}`,
});
