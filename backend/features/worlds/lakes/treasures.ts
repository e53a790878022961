/** Eight treasures are hidden at Korl Lakes every week. The first three players to find them all win the most. */

import { DAY } from '../../../../records/time.ts';
import { type HuntWeek, huntAt, huntRules, walksUntil } from '../../../../records/worlds/lakes/hunt.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { cantWinBehind } from '../../../city/hall/homes.ts';
import { isEstablished } from '../../../city/hall/persons.ts';
import { treasuresOf } from '../../../city/lakes/treasures.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, int, ledger, need, type Player, proc, type Reading, reads } from '../../../define.ts';

export const treasureCoins = ledger({ treasure: { income: 'rent' } });

/** The treasures of a hunt that a player has found, latest first. */
function foundBy(call: Reading, { id }: Player, hunt: number) {
  const first = hunt * huntRules.count + 1;
  return call.all<{ treasure: number; at: Date }>`select treasure, at from treasures_found
    where player = ${id} and treasure between ${first} and ${first + huntRules.count - 1} order by at desc`;
}

/** What a player gets for each treasure, and for finding them all. New accounts get less. */
function paidFor(isEstablishedPlayer: boolean) {
  const part = isEstablishedPlayer ? 1 : huntRules.unproven;
  return { each: part * huntRules.each, all: part * huntRules.all };
}

export const empire_wk_hunt_me = reads({}, async (call): Promise<HuntWeek> => {
  const me = await call.signedInPlayer();
  const { hunt, next } = huntAt(call.now);
  const found = new Set(me && (await foundBy(call, me, hunt)).map(({ treasure }) => treasure));
  const top = await call.all<{ handle: string }>`select handle from treasure_hunters
    join players on players.id = player where hunt = ${hunt} order by place`;
  return {
    spots: treasuresOf(hunt).map((spot) => ({ ...spot, found: found.has(spot.i) })),
    pays: paidFor(!me || (await isEstablished(call, me))),
    top: top.map(({ handle }) => handle),
    next: next.toISOString(),
  };
});

/** Gives a player a place and its prize, unless they may be a spare account of a player ahead. */
async function prizeFor(call: Call, me: Player, hunt: number) {
  const before = await call.all<{ player: string }>`select player from treasure_hunters where hunt = ${hunt}
    order by place`;
  const prize = huntRules.first[before.length];
  const ahead = before.map(({ player }) => player);
  const cantWin = await cantWinBehind(call, [...ahead, me.id]);
  if (!prize || cantWin(me.id, ahead)) return { place: null, prize: 0 };
  const place = before.length + 1;
  await call.insert('treasure_hunters', [{ hunt, place, player: me.id }]);
  return { place, prize };
}

export const empire_wk_claim = proc({ p_idx: int }, async (call, { p_idx }) => {
  const me = await call.me();
  const { hunt, next } = huntAt(call.now);
  const spots = treasuresOf(hunt);
  const spot = spots.find(({ i }) => i === p_idx);
  need(spot, 'treasure_gone');
  const before = await foundBy(call, me, hunt);
  need(!before.some(({ treasure }) => treasure === p_idx), 'already_found');
  const last = spots.find(({ i }) => i === before[0]?.treasure);
  need(!last || !before[0] || walksUntil({ ...last, at: before[0].at }, spot) <= call.now, 'treasure_far');
  const isNew = await call.one`insert into treasures_found values (${me.id}, ${p_idx}, ${call.now})
    on conflict do nothing returning treasure`;
  need(isNew, 'already_found');
  const found = before.length + 1;
  if (found === 1) await notifyOfNext(call, me, hunt, next);
  await recordAction(call, me, 'findTreasure');
  const isEstablishedPlayer = await isEstablished(call, me);
  const { each: coins, all } = paidFor(isEstablishedPlayer);
  if (found < huntRules.count) {
    await call.pay(me.id, coins, 'treasure');
    return { coins, found, bonus: 0, place: null };
  }
  const { place, prize } = isEstablishedPlayer ? await prizeFor(call, me, hunt) : { place: null, prize: 0 };
  const bonus = all + prize;
  await call.pay(me.id, coins + bonus, 'treasure');
  return { coins, found, bonus, place };
});

function notifyOfNext(call: Call, me: Player, hunt: number, next: Date) {
  const text = '🗺️ Eight new treasures lie at Korl Lakes. The first three to find them all win most.';
  const until = new Date(next.getTime() + 3 * DAY);
  return inform(call, [me.id], {
    about: `treasures ${hunt + 1}`,
    text,
    screen: 'lakes',
    world: 4,
    at: next,
    until,
  });
}
