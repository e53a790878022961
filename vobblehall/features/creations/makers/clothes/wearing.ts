import { clothesFrom } from '../../../../../records/creations/clothes.ts';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { rpc } from '../../../../core/backend.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { V3 } from '../../../../map/town.ts';

/** Puts on an outfit, and keeps the player's own face. */
export async function wear({ id, name }: Pick<CreationRecord, 'id' | 'name'>, button: HTMLButtonElement) {
  // Reloads the player's look, as they may have changed their face on another device.
  const loading = Promise.all([rpc('empire_cr_work', { p_id: id }), rpc('empire_me')]);
  const [work, me] = await loading.catch((failure) => {
    refuse(failure);
    return [];
  });
  const clothes = clothesFrom(work?.data.look);
  if (!clothes || !me) return;
  const { look, perks } = me;
  // A shirt from the style shop would hide the outfit. The player still owns it.
  if (perks?.avatar?.shirt) {
    const off = { p_kind: 'shirt', p_code: null, p_x: null, p_y: null, p_car: null } as const;
    if ((await zezoAct('empire_cos_apply', off, undefined, button)) === undefined) return;
  }
  const success = `👕 You are wearing "${name}"`;
  const worn = await zezoAct('empire_set_look', { p_look: { ...look, ...clothes } }, success, button);
  if (!worn) return;
  const { shirt: _, ...before } = V3.av[myKey()] ?? {};
  V3.av[myKey()] = { ...before, look: worn };
  V3.at = 0;
}
