import { note } from '../../../city/earning/doings.ts';
import { handle, optional, proc, text } from '../../../define.ts';
import { checkIn } from './experience.ts';

/** Says hello once a day, for experience points. */
export const pass_checkin = proc(
  { p_handle: optional(handle), p_device: optional(text) },
  async (call, { p_handle, p_device }) => {
    const player = await call.player(p_handle, p_device);
    const first = await checkIn(call, player);
    if (first) await note(call, player, 'checkIn');
    return { first };
  },
);
