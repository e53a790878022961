import type { MeetupBoard } from '../../../../records/clans/meetups.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { emptyRooms } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { type Happening, whatGoesOn } from '../../home/happenings.ts';
import { showMeetups } from './meetups.ts';
import { planning } from './planning.ts';

/** What was last read. The panel is built again all the time, and shows it at once. */
let known: { rows: Happening[]; board: MeetupBoard | null; at: number } | undefined;

const FRESH = 10_000;

const refusals = {
  meetup_kind: 'Choose a kind of meetup and a map.',
  meetup_time: 'Pick a time between 10 minutes and 14 days from now.',
  meetup_many: 'Your clan already has 2 meetups planned.',
  meetup_gone: 'That meetup is over or was removed.',
};

export function install() {
  CG_IT.events = {
    icon: '📅',
    title: "What's on · NEW",
    subtitle: 'Countdowns, clan fights and meetups',
    words: 'calendar event meetup party meet countdown today',
    groups: { compete: 90, me: 160 },
  };
  V3P.events = eventsPanel;
  // Whoever has just begun plays for the first rent.
  emptyRooms.events = () => !ZEZO.me?.earned;
  Object.assign(CERR, refusals);
  onWho.after("what's on", () => {
    known = undefined;
  });
}

function eventsPanel(body: HTMLElement) {
  v3Head(body, "📅 What's on", 'Countdowns, clan fights and meetups in the city');
  const now = v3Box(body, 'Now and next', 'cevents');
  const meetups = v3Box(body, 'Clan meetups', 'cevents');
  /** The form stays as it is while the lists above it are read again. */
  const plan = el('div');
  body.append(plan);

  function show() {
    if (!known) return;
    showRows(now, known.rows);
    showMeetups(meetups, known.board, read);
    if (known.board?.can_host && !plan.hasChildNodes()) planning(plan, known.board.rules, read);
  }
  async function read() {
    const [rows, board] = await Promise.all([whatGoesOn(), rpc('empire_board').catch(() => null)]);
    known = { rows, board, at: Date.now() };
    show();
  }

  show();
  if (!known) now.append(el('p', 'cnone', 'Loading…'));
  if (!known || Date.now() - known.at > FRESH) void read();
}

function showRows(box: HTMLElement, rows: Happening[]) {
  const list = el('ul', 'caims');
  for (const { icon, title, line, go } of rows) {
    const row = el('li');
    const words = el('div');
    const text = el('p');
    everySecond(text, () => {
      text.textContent = line();
    });
    words.append(el('b', null, title), text);
    row.append(el('i', null, icon), words);
    if (go) v3Btn(row, go.text, go.press, 'ghost');
    list.append(row);
  }
  box.replaceChildren(el('h4', null, 'Now and next'), list);
}
