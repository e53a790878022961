import type { LevelInfo, MeRecord } from '../../../records/city.ts';
import { levels, plotLimit } from '../../city/economy/levels.ts';
import { debtSince, empireOf } from '../../city/empire.ts';
import { withoutDowntime } from '../../city/standstills.ts';
import { type Player, type Reading, reads, recordPart, together } from '../../define.ts';

/** The start of a debtor's grace period, after which the bailiff comes. */
async function graceBegan(call: Reading, me: Player) {
  const since = await debtSince(call, me);
  return since && (await withoutDowntime(call, since));
}

/** The ledger leaves out agents' hourly profits, which have their own screen. */
export const self = recordPart(async (call, me, { perks, ...empire }) => ({
  handle: me.handle,
  balance: me.balance,
  ...empire,
  max_tiles: plotLimit(empire.level, perks.tier),
  perks,
  wallet: perks.wallet,
  debt_since: (await graceBegan(call, me))?.toISOString() ?? null,
  ledger: await call.all<MeRecord['ledger'][number]>`select kind, delta as amount from ledger
    where player = ${me.id} and kind <> 'agent profit' and delta <> 0 order by id desc limit 8`,
}));

/** The player's own record. Each feature adds its part. */
export const empire_me = reads({}, async (call): Promise<MeRecord> => {
  const me = await call.me();
  const empire = await empireOf(call, me);
  const record = { perks: {} };
  const parts = await together(
    Object.values(call.rules.record).map((readFields) => readFields(call, me, empire)),
  );
  for (const { perks, ...part } of parts) {
    Object.assign(record, part);
    Object.assign(record.perks, perks);
  }
  return record as MeRecord;
});

export const empire_level_info = reads({}, async (call): Promise<LevelInfo> => {
  const { value, level } = await empireOf(call, await call.me());
  return { built: value, level, cur: levels[level - 1]?.[0] ?? null, next: levels[level]?.[0] ?? null };
});
