import { useFireworks } from '../../city/korl-goods.ts';
import { cheer } from '../../city/neighbours/out-and-about/waves.ts';
import { addLine } from '../../city/talk/lines.ts';
import { int, need, talk } from '../../define.ts';

/** Lights the player's fireworks over a map. All players there can see them. */
export const empire_fireworks = talk({ p_world: int }, async (call, { p_world }) => {
  const me = await call.me();
  need(p_world >= 0 && p_world <= 7, 'bad_world');
  await useFireworks(call, me);
  const channel = `m${p_world}` as const;
  await addLine(call, me, { channel, kind: 'fx', body: '' });
  await cheer(call, channel);
  return true;
});
