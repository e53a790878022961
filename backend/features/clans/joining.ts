/** Founding, joining and leaving clans. The first two need an X account. */
import { addMember, clanBy, needNotBlocked, notifyLeaders, removeMember } from '../../city/clans/members.ts';
import { logForClan } from '../../city/clans/news.ts';
import { fillClan } from '../../city/neighbours/clans/clan-life.ts';
import { meOnX } from '../../city/players/on-x.ts';
import { isRefused, recordRequest } from '../../city/players/request-limits.ts';
import { bool, int, json, need, proc, text } from '../../define.ts';
import { checkLogo, checkMotto, checkName, checkTag } from './look.ts';

export const clan_create = proc(
  { p_name: text, p_tag: text, p_motto: text, p_logo: json, p_open: bool },
  async (call, { p_name, p_tag, p_motto, p_logo, p_open }) => {
    const me = await meOnX(call);
    need(!me.clan, 'in_clan');
    const look = {
      name: await checkName(call, p_name),
      tag: await checkTag(call, p_tag),
      motto: checkMotto(p_motto),
      logo: checkLogo(p_logo, me),
    };
    await call.insert('clans', [{ ...look, is_open: p_open, by_player: true, created_at: call.now }]);
    const founded = await call.one<{ id: number }>`select id from clans where tag = ${look.tag}`;
    const clan = await clanBy(call, founded?.id ?? null);
    await logForClan(call, clan.id, `${me.handle} founded the clan.`);
    await call.all`insert into clan_founders values (${me.id}) on conflict do nothing`;
    await addMember(call, clan, me);
    await fillClan(call, clan.id);
    return { id: clan.id };
  },
);

/** Joins an open clan, or asks a closed one for a place. */
export const clan_join = proc({ p_clan: int }, async (call, { p_clan }) => {
  const me = await meOnX(call);
  const clan = await clanBy(call, p_clan);
  const { is_bot: isAiClan } = clan;
  need(!isAiClan, 'bot_clan');
  need(!me.clan, 'in_clan');
  await needNotBlocked(call, me, clan);
  const ask = { kind: 'to join', asker: me.id, asked: clan.id } as const;
  need(!(await isRefused(call, ask)), 'clan_said_no');
  if (clan.is_open) {
    await addMember(call, clan, me);
    await fillClan(call, clan.id);
    return 'joined';
  }
  const request = await call.one`insert into clan_requests values (${clan.id}, ${me.id}, ${call.now})
    on conflict do nothing returning player`;
  if (!request) return 'requested';
  await recordRequest(call, ask);
  await notifyLeaders(call, clan, me);
  return 'requested';
});

export const clan_leave = proc({}, async (call) => {
  const me = await call.me();
  need(me.clan, 'not_in_clan');
  await removeMember(call, me);
  return true;
});
