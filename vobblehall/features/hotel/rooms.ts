import { isRoom, MAX_GUESTS } from '../../../records/hotel.ts';
import { part } from '../../core/parts.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { hotelOpen } from './entrances.ts';

const rooms = part(() => import('./rooms/visit.ts'));

export function install() {
  Object.assign(CERR, {
    room_full: `This room is full (${MAX_GUESTS} players). Try another room.`,
    bad_room: 'This room does not exist.',
    bad_tile: 'You cannot stand there.',
    seat_taken: 'Somebody sits there already.',
    vip_only: 'This one is for Zera Rizo VIP members only.',
  });
  hotelOpen.wrap(
    'visit',
    () =>
      (room = 'lobby') =>
        rooms.use(({ visit }) => visit(isRoom(room) ? room : 'lobby')),
  );
}
