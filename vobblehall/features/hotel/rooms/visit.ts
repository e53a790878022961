/** A visit to the hotel. Its rooms cover the page until the player leaves. */
import '../../../../page/look/indoors.css';
import '../../../../page/look/hotel.css';
import { ENTRY_TILE, type RoomAct, type RoomKey, seatAt } from '../../../../records/hotel.ts';
import type { RoomState } from '../../../../records/players/hotel-guests.ts';
import { styleOf } from '../../../../records/players/name-styles.ts';
import { toast } from '../../../core/message.ts';
import { handle, onWho, verified } from '../../../core/player.ts';
import { coverPage } from '../../../map/frame/frame-loop.ts';
import { ZEZO } from '../../../map/state.ts';
import { isVip } from '../../../map/street-life/street-names.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { el } from '../../../shared/elements.ts';
import type { Tile } from '../../indoors/path.ts';
import { roomPictures } from '../../indoors/pictures.ts';
import { walkTo } from '../../indoors/walking.ts';
import { join } from '../../land/join.ts';
import { wornBy } from '../../players/looks/looks.ts';
import { controls } from './controls.ts';
import { guestMenu } from './guest-menu.ts';
import { moveGuest, newGuest, planOf, standUp } from './guests.ts';
import { header } from './header.ts';
import { showWalkingHint } from './hint.ts';
import { openScene } from './scene.ts';
import { type Following, followRoom, leaveAfterReports, leaveHotel, type Stay } from './sync.ts';

let open: { enter(room: RoomKey): void; close(): void } | undefined;

export function install() {
  onWho.after('hotel', () => open?.close());
}

export function visit(first: RoomKey) {
  if (open) return open.enter(first);
  if (!verified()) {
    toast('Sign in to enter the hotel.');
    join();
    return;
  }
  void roomPictures();
  const name = ZEZO.me?.handle ?? handle() ?? '';
  let stay: Stay;
  let following: Following | undefined;
  let state: RoomState | undefined;

  const dialog = el('dialog', 'indoors hotel');
  dialog.ariaLabel = 'KORL Hotel';
  const top = header({ enter, leave: () => close() });
  const stage = el('div', 'hstage');
  // Focuses the room, so that no button is highlighted at the start.
  stage.tabIndex = -1;
  stage.autofocus = true;
  const bar = controls({ act, emote, say });
  dialog.append(top.element, stage, bar.element);
  dialog.onkeydown = bar.hear;

  function enter(room: RoomKey) {
    if (room === 'vip' && state && !state.vip) return refuse('vip_only');
    following?.leave();
    const me = newGuest(name);
    me.s = { ...styleOf(wornBy(name) ?? {}), v: isVip(name) };
    me.lv = ZEZO.me?.level ?? 1;
    stay = { room, guests: new Map(), me };
    moveGuest(room, me, { x: ENTRY_TILE.i, y: ENTRY_TILE.j });
    following = followRoom(stay, {
      say: (guest, text) => scene.say(guest, text),
      emote: (guest, emoji) => scene.emote(guest, emoji),
      polled(news) {
        state = news ?? state;
        top.tell(news);
      },
      refused: () => (room === 'lobby' ? close() : enter('lobby')),
      elsewhere() {
        following?.leave();
        // Otherwise, closing would take the player out of the hotel in the other window, too.
        following = undefined;
        close();
        toast('🏨 You went on in another window.');
      },
    });
    top.show(room);
    bar.dances(false);
  }

  function act(requested: RoomAct) {
    const { room, me } = stay;
    const next = requested === 'dance' && me.a === 'dance' ? '' : requested;
    if (next === 'dance') standUp(room, me);
    Object.assign(me, { a: next, since: performance.now() });
    bar.dances(next === 'dance');
    void following?.report(next);
  }

  function walk(tile: Tile) {
    const { room, me } = stay;
    if (!walkTo(planOf(room), me, tile)) return;
    endHint();
    me.a = seatAt(room, tile.x, tile.y) ? 'sit' : '';
    bar.dances(false);
    void following?.report(me.a);
  }

  async function emote(emoji: string) {
    scene.emote(name, emoji);
    await following?.send('emote', emoji);
  }

  async function say(text: string) {
    if (await following?.send('msg', text)) scene.say(name, text);
  }

  function leave() {
    open = undefined;
    scene.close();
    removeEventListener('pagehide', leaveHotel);
    if (!following) return;
    following.leave();
    leaveAfterReports();
  }

  const scene = openScene(stage, () => stay, {
    walk,
    meet: (guest) => guestMenu(guest, { act, say, close, forget: () => stay.guests.delete(guest) }),
  });
  const endHint = showWalkingHint(stage);
  enter(first);
  const close = coverPage(dialog, leave, () => visit(stay.room));
  open = { enter, close };
  addEventListener('pagehide', leaveHotel);
}
