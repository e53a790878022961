/** Decisions of a clan's leader and officers. */
import type { ClanRole } from '../../../records/clans/clan.ts';
import {
  addMember,
  clanBy,
  makeLeader,
  removeMember,
  setRole,
  withdrawRequest,
} from '../../city/clans/members.ts';
import { logForClan } from '../../city/clans/news.ts';
import { inform } from '../../city/players/notices.ts';
import { recordRefusal } from '../../city/players/request-limits.ts';
import { bool, type Call, json, need, oneOf, type Player, proc, text } from '../../define.ts';
import { checkLogo, checkMotto, checkName } from './look.ts';

interface Decision {
  /** The roles that can decide this, and those that it can be decided about. */
  by: ClanRole[];
  about: ClanRole[];
  /** AI players never lead players. */
  playersOnly?: boolean;
  carryOut(call: Call, me: Player, member: Player): Promise<unknown>;
}

/** Keeps the player from joining again right away, even if the clan is open. */
function refuse(call: Call, { clan }: Player, { id }: Player) {
  return recordRefusal(call, { kind: 'to join', asker: id, asked: clan ?? 0 });
}

const decisions: Record<'promote' | 'demote' | 'transfer' | 'kick', Decision> = {
  promote: {
    by: ['leader'],
    about: ['member'],
    playersOnly: true,
    async carryOut(call, me, member) {
      await setRole(call, member, 'officer');
      await logForClan(call, me.clan, `${member.handle} is an officer now.`);
    },
  },
  demote: {
    by: ['leader'],
    about: ['officer'],
    carryOut: (call, _, officer) => setRole(call, officer, 'member'),
  },
  transfer: {
    by: ['leader'],
    about: ['officer', 'member'],
    playersOnly: true,
    async carryOut(call, me, member) {
      await setRole(call, me, 'officer');
      await makeLeader(call, await clanBy(call, me.clan), member);
    },
  },
  kick: {
    by: ['leader', 'officer'],
    about: ['officer', 'member'],
    async carryOut(call, me, member) {
      need(me.clan_role === 'leader' || member.clan_role === 'member', 'bad_target');
      if (member.account) await refuse(call, me, member);
      await removeMember(call, member, me);
    },
  },
};

async function answer(call: Call, me: Player, name: string, isWelcome: boolean) {
  need(me.clan_role !== 'member', 'not_leader');
  const applicant = await call.one<Player>`with request as (
      delete from clan_requests using players
      where clan_requests.clan = ${me.clan} and player = id and handle_key = ${name.toLowerCase()} returning player
    ) select players.* from request join players on id = player`;
  need(applicant, 'no_request');
  const clan = await clanBy(call, me.clan);
  const about = `clan ${clan.id}`;
  if (isWelcome) {
    await addMember(call, clan, applicant);
    await inform(call, [applicant.id], { about, text: `🛡️ ${clan.name} let you in`, screen: 'clan' });
    return;
  }
  await refuse(call, me, applicant);
  await withdrawRequest(call, clan, applicant);
  const text = `🛡️ ${clan.name} has no place for you now`;
  await inform(call, [applicant.id], { about, text, screen: 'clans:find' });
}

export const clan_manage = proc(
  {
    p_target: text,
    p_action: oneOf('promote', 'demote', 'transfer', 'kick', 'accept', 'decline'),
  },
  async (call, { p_target, p_action }) => {
    const me = await call.me();
    need(me.clan, 'not_in_clan');
    if (p_action === 'accept' || p_action === 'decline') {
      await answer(call, me, p_target, p_action === 'accept');
      return true;
    }
    const { by, about, playersOnly, carryOut } = decisions[p_action];
    need(by.includes(me.clan_role), 'not_leader');
    const member = await call.one<Player>`select * from players
      where clan = ${me.clan} and handle_key = ${p_target.toLowerCase()} and id <> ${me.id}`;
    need(member && about.includes(member.clan_role), 'bad_target');
    need(member.account || !playersOnly, 'bad_target');
    await carryOut(call, me, member);
    return true;
  },
);

export const clan_update = proc(
  { p_name: text, p_motto: text, p_logo: json, p_open: bool },
  async (call, { p_name, p_motto, p_logo, p_open }) => {
    const me = await call.me();
    need(me.clan, 'not_in_clan');
    need(me.clan_role === 'leader', 'not_leader');
    const clan = await clanBy(call, me.clan);
    const name = await checkName(call, p_name, clan);
    const logo = JSON.stringify(checkLogo(p_logo, me, clan));
    await call.all`update clans set name = ${name}, motto = ${checkMotto(p_motto)}, logo = ${logo}, is_open = ${p_open}
      where id = ${clan.id}`;
    return true;
  },
);
