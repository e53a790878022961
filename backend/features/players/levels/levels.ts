import { recordAction } from '../../../city/earning/doings.ts';
import { handle, optional, proc, text } from '../../../define.ts';
import { checkIn } from './experience.ts';

/** Checks in, which brings experience points once a day. */
export const pass_checkin = proc(
  { p_handle: optional(handle), p_device: optional(text) },
  async (call, { p_handle, p_device }) => {
    const player = await call.player(p_handle, p_device);
    const first = await checkIn(call, player);
    if (first) await recordAction(call, player, 'checkIn');
    return { first };
  },
);
