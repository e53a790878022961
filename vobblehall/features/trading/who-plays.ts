import { device, handle, verified } from '../../core/player.ts';

/** Who plays, for a procedure that guests may call, too. */
export function player() {
  return { p_handle: handle(), p_device: verified() ? null : device() };
}

/** The same for what is sent as a row. */
export function sender() {
  const { p_handle, p_device } = player();
  return { handle: p_handle, device: p_device };
}
