import { recordVisit } from '../../city/earning/doings.ts';
import { recordMap } from '../../city/players/maps-seen.ts';
import { beOnline, whoIsOnline } from '../../city/talk/online.ts';
import { int, need, optional, reads, talk } from '../../define.ts';

/** How long a player counts as online after a ping. Pages send one every minute. */
const ONLINE_MS = 120_000;

export const empire_ping = talk({ p_world: int }, async (call, { p_world }) => {
  const me = await call.me();
  need(p_world >= 0 && p_world <= 7, 'bad_world');
  await beOnline(call, me, p_world, new Date(call.now.getTime() + ONLINE_MS));
  await recordVisit(call, me);
  await recordMap(call, me, p_world);
  return true;
});

export const empire_online = reads({ p_world: optional(int) }, async (call, { p_world }) =>
  whoIsOnline(call, p_world, await call.signedInPlayer()),
);
