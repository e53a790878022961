import { device, handle, verified } from '../../core/player.ts';

/** Who plays, for a procedure that guests may call, too. */
export function player() {
  return { p_handle: handle(), p_device: verified() ? null : device() };
}
