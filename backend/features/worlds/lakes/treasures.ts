/** Eight treasures lie at Korl Lakes every week. The first three who find all of them win most. */
import { type HuntWeek, huntAt, huntRules } from '../../../../records/lakes/hunt.ts';
import { note } from '../../../city/earning/doings.ts';
import { isPerson } from '../../../city/hall/persons.ts';
import { treasuresOf } from '../../../city/lakes/treasures.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, int, ledger, need, type Player, proc, type Reading, reads } from '../../../define.ts';

export const treasureCoins = ledger({ treasure: { income: 'rent', race: 'played' } });

const DAY = 86_400_000;

async function foundBy(call: Reading, { id }: Player, hunt: number) {
  const first = hunt * huntRules.count + 1;
  const found = await call.all<{ treasure: number }>`select treasure from treasures_found
    where player = ${id} and treasure between ${first} and ${first + huntRules.count - 1}`;
  return new Set(found.map(({ treasure }) => treasure));
}

export const empire_wk_hunt_me = reads({}, async (call): Promise<HuntWeek> => {
  const me = await call.visitor();
  const { hunt, next } = huntAt(call.now);
  const found = me ? await foundBy(call, me, hunt) : new Set();
  const top = await call.all<{ handle: string }>`select handle from treasure_hunters
    join players on players.id = player where hunt = ${hunt} order by place`;
  return {
    spots: treasuresOf(hunt).map((spot) => ({ ...spot, found: found.has(spot.i) })),
    top: top.map(({ handle }) => handle),
    next: next.toISOString(),
  };
});

/** Only persons win: a place that a spare account takes is lost for everybody. */
async function prizeFor(call: Call, me: Player, hunt: number) {
  const before = await call.all`select place from treasure_hunters where hunt = ${hunt}`;
  const prize = huntRules.first[before.length];
  if (!prize || !(await isPerson(call, me))) return { place: null, prize: 0 };
  const place = before.length + 1;
  await call.fill('treasure_hunters', [{ hunt, place, player: me.id }]);
  return { place, prize };
}

export const empire_wk_claim = proc({ p_idx: int }, async (call, { p_idx }) => {
  const me = await call.me();
  const { hunt, next } = huntAt(call.now);
  need(
    treasuresOf(hunt).some(({ i }) => i === p_idx),
    'treasure_gone',
  );
  const isNew = await call.one`insert into treasures_found values (${me.id}, ${p_idx}, ${call.now})
    on conflict do nothing returning treasure`;
  need(isNew, 'treasure_found');
  const found = (await foundBy(call, me, hunt)).size;
  if (found === 1) await tellOfNext(call, me, hunt, next);
  await note(call, me, 'findTreasure');
  const coins = huntRules.each;
  if (found < huntRules.count) {
    await call.pay(me.id, coins, 'treasure');
    return { coins, found, bonus: 0, place: null };
  }
  const { place, prize } = await prizeFor(call, me, hunt);
  const bonus = huntRules.all + prize;
  await call.pay(me.id, coins + bonus, 'treasure');
  return { coins, found, bonus, place };
});

function tellOfNext(call: Call, me: Player, hunt: number, next: Date) {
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
