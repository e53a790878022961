import { ROOMS, type RoomKey } from '../../../../records/hotel.ts';
import type { RoomState } from '../../../../records/players/hotel-guests.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el, updateText } from '../../../shared/elements.ts';

interface HeaderActions {
  enter(room: RoomKey): void;
  leave(): void;
}

export function header({ enter, leave }: HeaderActions) {
  const element = el('header');
  const list = el('div', 'hrooms');
  list.dataset.noicon = '';
  list.popover = 'auto';
  const button = v3Btn(element, '', () => list.togglePopover(), 'ghost hroom');
  button.ariaHasPopup = 'true';
  button.dataset.noicon = '';
  const count = el('span', 'hcount');
  count.role = 'status';
  element.append(count);
  v3Btn(element, '✕ Leave', leave, 'ghost').ariaLabel = 'Leave';
  element.append(list);
  let current: RoomKey;
  let rooms: RoomState['rooms'] | undefined;

  list.onbeforetoggle = () => {
    const rows = (Object.keys(ROOMS) as RoomKey[]).map((key) => {
      const { i, n, about } = ROOMS[key];
      const row = el('button', key === current ? 'cq on' : 'cq');
      row.type = 'button';
      row.append(el('span', 'qi', i), el('b', null, n), el('small', null, about));
      const guests = rooms?.[key];
      if (guests) row.append(el('span', null, `🟢 ${guests}`));
      row.onclick = () => {
        list.hidePopover();
        enter(key);
      };
      return row;
    });
    list.replaceChildren(el('h4', null, '🏨 Rooms of the KORL Hotel'), ...rows);
  };

  return {
    element,
    show(room: RoomKey) {
      current = room;
      button.textContent = `${ROOMS[room].i} ${ROOMS[room].n} ▾`;
      updateText(count, '');
    },
    /** Shows the server's answer, or that the server can't be reached if there is none. */
    tell(state?: RoomState) {
      rooms = state?.rooms ?? rooms;
      const text = state ? `🟢 ${state.players.length} here` : '🔴 No connection. Trying again…';
      updateText(count, text);
    },
  };
}
