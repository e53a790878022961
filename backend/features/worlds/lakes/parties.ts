/** House parties at Korl Lakes. Anyone can join while they last. */
import { partyRules } from '../../../../records/worlds/lakes/life.ts';
import { bringsCoins } from '../../../city/hall/persons.ts';
import { friendsAmong } from '../../../city/lakes/friends.ts';
import { houseAt, payOwner, visit } from '../../../city/lakes/life.ts';
import { startParty } from '../../../city/lakes/parties.ts';
import { inform } from '../../../city/players/notices.ts';
import { int, ledger, need, type Player, proc, type Reading } from '../../../define.ts';
import { activityOf, countActivity } from '../../leisure/activities.ts';

export const partyCoins = ledger({
  'danced at the lakes': { income: 'rent' },
  'party guests': { income: 'rent' },
});

const ACTIVITY = 'give a party';
const JOINED = 'join parties';

export async function hasGivenParty(call: Reading, me: Player) {
  return (await activityOf(call, me, ACTIVITY)).times > 0;
}

/** The reward for the player's next party, if their visits count. */
export async function forNextParty(call: Reading, me: Player) {
  return (await activityOf(call, me, JOINED)).times < partyRules.joinedADay ? partyRules.guest : 0;
}

export const empire_hl_party_start = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const { owner } = await houseAt(call, p_id);
  need(owner === me.id, 'not_your_lot');
  need((await countActivity(call, me, ACTIVITY)) === 1, 'party_today');
  const running = await call.one`select id from lake_parties where lot = ${p_id} and ends_at > ${call.now}`;
  need(!running, 'party_today');
  const { id, ends_at } = await startParty(call, p_id);
  await call.pay(me.id, -partyRules.cost, 'party');
  const friends = await friendsAmong(call, me);
  await inform(
    call,
    friends.map((friend) => friend.id),
    {
      about: `party ${id}`,
      text: `🎉 ${me.handle} gives a party at Korl Lakes. Come and dance!`,
      screen: 'lakes',
      world: 4,
      sender: me.id,
      until: ends_at,
    },
  );
  return true;
});

export const empire_hl_party_join = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const { house, owner } = await visit(call, me, p_id);
  const party = await call.one<{ id: number; brought: number }>`select id, brought from lake_parties
    where lot = ${p_id} and ends_at > ${call.now}`;
  need(party, 'no_party');
  const joined = await call.one`insert into lake_dancers values (${party.id}, ${me.id})
    on conflict do nothing returning party`;
  need(joined, 'party_joined');
  if (!(await bringsCoins(call, me, owner))) return { you_got: 0 };
  if (party.brought < partyRules.guests * partyRules.owner) {
    await payOwner(call, house, partyRules.owner, 'party guests');
    await call.all`update lake_parties set brought = brought + ${partyRules.owner} where id = ${party.id}`;
  }
  if ((await countActivity(call, me, JOINED)) > partyRules.joinedADay) return { you_got: 0 };
  await call.pay(me.id, partyRules.guest, 'danced at the lakes');
  return { you_got: partyRules.guest };
});
