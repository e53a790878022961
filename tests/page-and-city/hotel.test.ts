import { ENTRY_TILE, ROOMS } from '../../records/hotel.ts';
import { DAY } from '../../records/time.ts';
import { whyNotEnter } from '../../vobblehall/features/hotel/entrances.ts';
import { VIPS } from '../../vobblehall/features/wallet/vip/vips.ts';
import { compare } from './compare.ts';
import type { Setup } from './state.ts';

/** Half of the players are VIPs. */
const live: Setup = async (city, player, { is }) => {
  const until = (now: Date) => new Date(now.getTime() + DAY);
  if (is(0.5))
    await city.atomic((call) => call.insert('vips', [{ player: player.id, until: until(call.now) }]));
  VIPS.me = await player.empire_vip_me();
};

compare(
  {
    empire_room_move({ one }) {
      const room = one(Object.keys(ROOMS));
      return [whyNotEnter(room), { p_room: room, p_x: ENTRY_TILE.i, p_y: ENTRY_TILE.j }];
    },
  },
  live,
);
