/** Synchronises a room with the server: its guests, what they do, and the chat. */
import type { RoomAct, RoomKey } from '../../../../records/hotel.ts';
import type { RoomGuest, RoomState } from '../../../../records/players/hotel-guests.ts';
import { rpc } from '../../../core/backend.ts';
import { isRefused } from '../../../core/errors.ts';
import { zezoT } from '../../../core/language/language.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { AUTH } from '../../../core/player.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { KEY, SB } from '../../../shared/address.ts';
import { stepDone } from '../../guide/story/step-done.ts';
import type { Tile } from '../../indoors/path.ts';
import { sendLine } from '../../players/social/send-line.ts';
import { type Guest, moveGuest, newGuest } from './guests.ts';

/** Milliseconds between polls, and between reports of a player who does nothing. */
const POLL_INTERVAL_MS = 1600;
const HEARTBEAT_MS = 15_000;
/** Milliseconds until a request counts as lost. */
const REQUEST_TIMEOUT_MS = 8000;
/** The server removes guests after a minute without a report, such as from a phone in a pocket. */
const PRESENCE_TTL_MS = 50_000;

export interface Stay {
  room: RoomKey;
  /** Without the player. */
  guests: Map<string, Guest>;
  me: Guest;
}

export interface Events {
  say(handle: string, text: string): void;
  emote(handle: string, emoji: string): void;
  /** Called after each poll, without a state if the server can't be reached. */
  polled(state?: RoomState): void;
  /** The player may not enter the room. */
  refused(): void;
  /** The player has entered another room in another window. */
  elsewhere(): void;
}

/** The latest report of the player's position. Others wait for it, as they could overtake it on a slow network. */
let latestMove: Promise<unknown> = Promise.resolve();

function latestMoveSettled() {
  return Promise.race([latestMove, pause(REQUEST_TIMEOUT_MS)]);
}

export type Following = ReturnType<typeof followRoom>;

/** Enters a room, and polls it until `leave` is called. */
export function followRoom(stay: Stay, events: Events) {
  const { room, guests, me } = stay;
  /** Ids of chat lines that were already shown. */
  const shownIds = new Set<number>();
  /** The player's own emotes that are shown, but not yet confirmed. */
  const emotes = new Set<string>();
  let last = 0;
  let reports = 0;
  let reportedAt = 0;
  let isOpen = true;
  let isIn = false;
  /** When the last report succeeded. */
  let confirmedAt = Number.NEGATIVE_INFINITY;
  let isSending = false;
  let hasPolled = false;
  let waiting: RoomAct | null | undefined;
  /** The act of a failed report, to be sent again. */
  let failedAct: RoomAct | null = null;
  /** The player's tile according to the server. */
  let serverTile: Tile = me.to;
  let timer: ReturnType<typeof setTimeout>;

  /** Sends one report at a time. Of those that wait, only the latest is sent. */
  async function report(act: RoomAct | null) {
    waiting = act ?? waiting ?? null;
    reports++;
    if (isSending) return;
    isSending = true;
    while (isOpen && waiting !== undefined) {
      await latestMoveSettled();
      if (!isOpen) break;
      const p_act = waiting;
      waiting = undefined;
      reportedAt = performance.now();
      const { x, y } = me.to;
      try {
        const move = rpc('empire_room_move', { p_room: room, p_x: x, p_y: y, p_act });
        latestMove = move.catch(() => {});
        serverTile = await move;
        isIn = true;
        confirmedAt = performance.now();
        failedAct = null;
        stepDone('walkInHotel');
        if (serverTile.x !== x || serverTile.y !== y) moveToServerTile(x, y);
      } catch (error) {
        if (!isRefused(error)) {
          failedAct = p_act;
          reportedAt = Number.NEGATIVE_INFINITY;
        } else if (isOpen) handleRefusal(error, { x, y });
      }
    }
    isSending = false;
  }

  /** Moves the player to the tile that the server has chosen, unless they already walk elsewhere. */
  function moveToServerTile(x: number, y: number) {
    if (me.to.x === x && me.to.y === y) moveGuest(room, me, serverTile);
  }

  function handleRefusal(error: unknown, { x, y }: Tile) {
    refuse(error);
    if (!isIn || /vip_only|room_full/.test(String(error))) events.refused();
    else moveToServerTile(x, y);
  }

  async function poll() {
    clearTimeout(timer);
    if (!isOpen) return;
    if (!document.hidden) {
      if (!isIn) await report('');
      const reportsBefore = reports;
      // Until then, the server still has the player in the previous room.
      const hasEntered = isIn;
      const question = { p_room: room, p_after: last };
      const answer = rpc('empire_room_state', question).catch(() => undefined);
      const state = await Promise.race([answer, pause(REQUEST_TIMEOUT_MS)]);
      if (!isOpen) return;
      if (state) merge(state, hasEntered && reportsBefore === reports && !isSending);
      events.polled(state);
    }
    if (isOpen) timer = setTimeout(poll, POLL_INTERVAL_MS);
  }

  function merge({ here, players, chat }: RoomState, isLatest: boolean) {
    if (here && here !== room) return isLatest && events.elsewhere();
    if (!here) return void report(null);
    const newcomers: string[] = [];
    for (const entry of players) {
      if (entry.mine) {
        if (isLatest) followOtherPage(entry);
        continue;
      }
      const isNew = !guests.has(entry.h);
      updateGuest(entry);
      if (isNew && hasPolled) newcomers.push(entry.h);
    }
    const present = new Set(players.map(({ h }) => h));
    for (const h of guests.keys()) if (!present.has(h)) guests.delete(h);
    announce(newcomers);
    for (const { id, h, t, kind, mine } of chat) {
      last = Math.max(last, id);
      if (shownIds.has(id)) continue;
      shownIds.add(id);
      if (mine && kind === 'emote' && emotes.has(t)) continue;
      const speaker = mine ? me.h : h;
      if (kind === 'emote') events.emote(speaker, t);
      else events.say(speaker, t);
    }
    hasPolled = true;
    if (performance.now() - reportedAt > HEARTBEAT_MS) void report(failedAct);
  }

  /** Waits until the server has registered the player in the room. It refuses their messages before that. */
  async function untilPresent() {
    const isHere = () => performance.now() - confirmedAt < PRESENCE_TTL_MS;
    if (!isHere() && !isSending) void report(failedAct);
    const end = performance.now() + REQUEST_TIMEOUT_MS;
    while (!isHere() && isOpen && performance.now() < end) await pause(50);
    if (!isHere()) throw new Error('try_again');
  }

  /** Follows the player's moves in another window with the same room. */
  function followOtherPage({ x, y }: Tile) {
    if (x === serverTile.x && y === serverTile.y) return;
    serverTile = { x, y };
    moveGuest(room, me, serverTile);
  }

  function updateGuest({ h, x, y, a, aa, s, lv }: RoomGuest) {
    const guest = guests.get(h) ?? newGuest(h, { x, y });
    guests.set(h, guest);
    if (guest.to.x !== x || guest.to.y !== y) moveGuest(room, guest, { x, y });
    if (guest.aa !== aa) guest.since = performance.now();
    Object.assign(guest, { a, aa, s, lv });
  }

  const onVisible = () => void poll();
  document.addEventListener('visibilitychange', onVisible);
  void poll();

  return {
    report,
    /**
     * Sends a chat line or an emote. Throws if it is refused. Returns false if a poll has already shown it, which
     * happens on a slow network.
     */
    async send(p_kind: 'msg' | 'emote', p_body: string) {
      await untilPresent();
      if (p_kind === 'emote') emotes.add(p_body);
      try {
        const id = await sendLine(`r_${room}`, p_kind, p_body);
        const isNews = !shownIds.has(id);
        shownIds.add(id);
        return isNews;
      } finally {
        emotes.delete(p_body);
      }
    },
    leave() {
      isOpen = false;
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', onVisible);
    },
  };
}

/** Leaves the hotel once all earlier reports have arrived. */
export function leaveAfterReports() {
  latestMove = latestMoveSettled().then(leaveHotel);
}

/** Leaves at once. The request also works while the page closes. */
export function leaveHotel() {
  const headers = { apikey: KEY, Authorization: `Bearer ${AUTH?.at}`, 'Content-Type': 'application/json' };
  const options = { method: 'POST', headers, body: '{}', keepalive: true };
  return fetch(`${SB}/rest/v1/rpc/empire_room_leave`, options).catch(() => {});
}

function pause(milliseconds: number) {
  return new Promise<undefined>((done) => setTimeout(done, milliseconds));
}

function announce([first, ...others]: string[]) {
  if (!first) return;
  const text = others.length
    ? `${others.length + 1} ${zezoT('players joined the room')}`
    : `${first} ${zezoT('joined the room')}`;
  zezoNotify('nRoom', `🏨 ${text}`, 4000);
}
