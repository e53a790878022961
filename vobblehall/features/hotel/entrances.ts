import { ROOMS } from '../../../records/hotel.ts';
import { HOTEL } from '../../../records/reserved-land.ts';
import { rpc } from '../../core/backend.ts';
import { slot } from '../../core/slot.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { v3Head } from '../../panel/kit.ts';
import { entryActions } from '../../panel/menu/menu.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { $, el } from '../../shared/elements.ts';
import { counted } from '../../shared/format.ts';
import { LMK } from '../land/landmarks/registry.ts';
import { placeRow } from '../players/neighbours/place-row.ts';
import { VIPS } from '../wallet/vip/vips.ts';

/**
 * Opens a room of the hotel, by default the lobby. `rooms.ts` fills this slot. Without it, no menu leads to the hotel.
 */
export const hotelOpen = slot((_room?: string) => {});

export function isHotel(x: number, y: number) {
  return !ZEZO.world && x === HOTEL.x && y === HOTEL.y;
}

export function install() {
  LMK.set(HOTEL.item, {
    label: 'KORL HOTEL',
    col: 'rgba(232,65,66,.95)',
    tab: 'hotel',
    title: '🏨 KORL Hotel',
    sub: 'Indoor rooms · meet other players',
    text: 'Walk in, talk, dance and trade with the players inside. Lobby, Trading Floor, Rooftop Lounge, Neon Club and the VIP Suite.',
    btn: [{ icon: '🚪', title: 'Join the hotel', target: 'hotel' }],
  });
  window.__isHotel = isHotel;
  if (!hotelOpen.layers.length) return;
  window.zezoHotel = hotelOpen;
  window.__hotelOpen = hotelOpen;
  CG_IT.hotel = {
    icon: '🏨',
    title: 'KORL Hotel',
    mark: 'NEW',
    subtitle: 'Walk in, meet players, talk, dance and trade',
    words: 'rooms lobby bar club disco dance chat meet friends party',
    groups: { travel: 10, me: 30 },
    picture: 'korlhotel',
  };
  V3P.hotel = showRooms;
  entryActions.hotel = () => {
    hotelOpen('lobby');
    return true;
  };
  tileCard.after('hotel', () => {
    const card = $('ctile');
    if (card && ZEZO.sel && isHotel(ZEZO.sel.x, ZEZO.sel.y)) void countGuests(card);
  });
}

/** Returns the error code if the player can't enter a room. While their VIP status is loading, the server decides. */
export function whyNotEnter(room: string) {
  return room === 'vip' && VIPS.me?.vip === false && 'vip_only';
}

function showRooms(body: HTMLElement) {
  v3Head(body, '🏨 KORL Hotel', 'Indoor rooms: meet players, talk, dance and trade');
  const list = el('div', 'cplaces');
  for (const [key, { i: icon, n: name, about: line }] of Object.entries(ROOMS)) {
    const row = placeRow({ icon, name, line, button: '🚪 Enter' }, () => hotelOpen(key));
    disableFor(row, whyNotEnter(key));
    list.append(row);
  }
  const hint =
    'Tap the floor to walk, tap a player to wave, trade or send a message. The hotel stands in Korl Zezo: look for the red tower with KORL HOTEL on top.';
  body.append(list, el('p', null, hint));
}

async function countGuests(card: HTMLElement) {
  const line = el('p', 'cinside', '🟢 Checking who is inside…');
  card.insertBefore(line, card.querySelector('.crow'));
  try {
    const state = await rpc('empire_room_state', {
      p_room: 'lobby',
      p_after: 0,
    });
    const count = Object.values(state.rooms).reduce((sum, guests) => sum + Number(guests), 0);
    line.textContent = `🟢 ${counted(count, 'player')} inside now`;
  } catch {
    line.remove();
  }
}
