import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { handle, verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { worldNow } from '../../../map/worlds.ts';
import { fxShow } from './fireworks-show.ts';

export async function lightFx(button?: HTMLButtonElement) {
  if (!verified()) return refuse('sign_in');
  if (button) button.disabled = true;
  try {
    await once('empire_fireworks', { p_world: ZEZO.world });
    fxShow(handle() ?? undefined);
    toast(`🎆 Fireworks over ${worldNow()?.name}! Everyone here sees them.`);
  } catch (error) {
    refuse(error);
  }
  if (button) button.disabled = false;
}
