import type { MeetupBoard } from '../../../../records/clans/meetups.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { type Happening, whatGoesOn } from '../../home-screen/happenings.ts';
import { showMeetups } from './meetups.ts';
import { planning } from './planning.ts';

/** What was last read. The panel is built again all the time, and shows it at once. */
let known: { rows: Happening[]; board: MeetupBoard | null; at: number } | undefined;

const FRESH = 10_000;

export function install() {
  onWho.after("what's on", () => {
    known = undefined;
  });
}

export function screen(body: HTMLElement) {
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
