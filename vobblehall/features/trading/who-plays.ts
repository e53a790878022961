import { device, handle, verified } from '../../core/player.ts';

/** The player's arguments for procedures that guests can call, too. */
export function player() {
  return { p_handle: handle(), p_device: verified() ? null : device() };
}

/** The same for rows. */
export function sender() {
  const { p_handle, p_device } = player();
  return { handle: p_handle, device: p_device };
}
