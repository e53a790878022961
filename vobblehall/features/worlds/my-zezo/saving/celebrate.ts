import type { Milestone } from '../../../../../records/worlds/my-zezo/city.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { zezoLoad } from '../../../../map/sync/loading.ts';
import { coins } from '../../../../panel/coins.ts';

/** Announces the milestones that a save has reached. Their coins are already paid. */
export function celebrate(milestones: readonly Milestone[]) {
  for (const { s, c, badge } of milestones) {
    const also = badge ? ` and the ${badge} badge` : '';
    toast(`🏆 Zezo Score ${s} reached: +${coins(c)}${also}`);
  }
  if (!milestones.length) return;
  sfx('moon');
  void zezoLoad(true);
}
