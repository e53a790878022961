/** Clans challenge each other to a clash. Leaders and officers decide. */

import { challengeRules } from '../../../records/clans/clash.ts';
import { HOUR } from '../../../records/time.ts';
import { beginClash } from '../../city/clans/clash/clashes.ts';
import { type Challenge, notifyOfficers, withdrawClashNotices } from '../../city/clans/clash/notices.ts';
import {
  deleteExpiredChallenges,
  oldestOpenChallenge,
  type ReadyClan,
  readinessOf,
} from '../../city/clans/clash/readiness.ts';
import { needNotBlocked } from '../../city/clans/members.ts';
import { fightersMissing, fillClan } from '../../city/neighbours/clans/clan-life.ts';
import { recordRefusal, recordRequest } from '../../city/players/request-limits.ts';
import { bool, int, need, type Player, proc, type Reading } from '../../define.ts';

/** The player's clan. Refuses members who can't decide for it. */
async function clanLedBy(call: Reading, { clan, clan_role }: Player) {
  const own = await readinessOf(call, clan);
  need(own && clan_role !== 'member', 'not_officer');
  return own;
}

async function needReady(call: Reading, ours: ReadyClan, theirs: ReadyClan) {
  need(!(await fightersMissing(call, ours.id)), 'clash_size');
  need(!(await fightersMissing(call, theirs.id)), 'clash_size_them');
  need(!ours.is_busy, 'clash_busy');
  need(!theirs.is_busy, 'clash_busy_them');
}

export const clash_challenge = proc({ p_clan: int }, async (call, { p_clan }) => {
  const me = await call.me();
  const ours = await clanLedBy(call, me);
  const theirs = await readinessOf(call, p_clan);
  need(theirs && theirs.id !== ours.id, 'no_such_clan');
  await needNotBlocked(call, me, theirs);
  await needReady(call, ours, theirs);
  await deleteExpiredChallenges(call);
  const open = await call.all<{ clan: number; other: number }>`select clan, other from clash_challenges
    where clan = ${ours.id} or other = ${ours.id}`;
  need(!open.some(({ clan, other }) => clan === theirs.id || other === theirs.id), 'clash_open');
  need(open.filter(({ clan }) => clan === ours.id).length < challengeRules.openAtATime, 'clash_many');
  await recordRequest(call, { kind: 'for a clash', asker: ours.id, asked: theirs.id });
  const challenge = { clan: ours.id, other: theirs.id };
  await call.insert('clash_challenges', [{ ...challenge, at: call.now }]);
  const until = new Date(call.now.getTime() + challengeRules.hoursToAnswer * HOUR);
  const text = `⚔️ [${ours.tag}] challenges your clan to a clash`;
  await notifyOfficers(call, theirs.id, challenge, { text, until });
  return true;
});

/** Accepts or declines a challenge. The first officer to answer decides. */
export const clash_answer = proc({ p_id: int, p_yes: bool }, async (call, { p_id, p_yes }) => {
  const me = await call.me();
  const ours = await clanLedBy(call, me);
  const challenge = await call.one<Challenge>`delete from clash_challenges
    where id = ${p_id} and other = ${ours.id} and at > ${oldestOpenChallenge(call)} returning clan, other`;
  need(challenge, 'clash_gone');
  await withdrawClashNotices(call, challenge);
  if (!p_yes) {
    await recordRefusal(call, { kind: 'for a clash', asker: challenge.clan, asked: challenge.other });
    await notifyOfficers(call, challenge.clan, challenge, {
      text: `⚔️ [${ours.tag}] declined your clan's challenge`,
    });
    return true;
  }
  const theirs = await readinessOf(call, challenge.clan);
  need(theirs, 'no_such_clan');
  await needReady(call, ours, theirs);
  await fillClan(call, ours.id, theirs.id);
  await fillClan(call, theirs.id, ours.id);
  await beginClash(call, challenge, me);
  return true;
});

export const clash_cancel = proc({ p_id: int }, async (call, { p_id }) => {
  const { id } = await clanLedBy(call, await call.me());
  const challenge = await call.one<Challenge>`delete from clash_challenges
    where id = ${p_id} and clan = ${id} returning clan, other`;
  need(challenge, 'clash_gone');
  await withdrawClashNotices(call, challenge);
  return true;
});
