import type { Meetup, MeetupBoard } from '../../../../records/clans/meetups.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { ZEZO } from '../../../map/state.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { type CityEvent, currentEvents } from '../../home-screen/happenings.ts';
import { showMeetups } from './meetups.ts';
import { showPlanning } from './planning.ts';

const EVENTS = createAnswerCache<{ rows: CityEvent[]; board: MeetupBoard | null }>();
const ask = async () => {
  const [rows, board] = await Promise.all([currentEvents(), rpc('empire_board').catch(() => null)]);
  return { rows, board };
};
const read = cachedReader(EVENTS, ask, 10_000);

export function install() {
  clearOnPlayerChange("what's on", EVENTS);
}

export function screen(body: HTMLElement) {
  v3Head(body, "📅 What's on", 'Countdowns, clan fights and meetups in the city');
  const now = v3Box(body, 'Now and next', 'cevents');
  const meetups = v3Box(body, 'Clan meetups', 'cevents cmeetups');
  /** Keeps the form when the lists above it are reloaded. */
  const plan = el('div');
  body.append(plan);

  function show() {
    if (!EVENTS.d) return;
    const { rows, board } = EVENTS.d;
    showRows(now, rows);
    showMeetups(meetups, board, readAgain);
    if (!board?.can_host) return;
    const refusal = canPlan(board) ? '' : 'meetup_many';
    if (plan.dataset.refusal === refusal) return;
    plan.dataset.refusal = refusal;
    plan.replaceChildren();
    showPlanning(plan, board.rules, readAgain, refusal);
  }
  async function readAgain() {
    await read(true);
    show();
  }

  show();
  const cached = EVENTS.d;
  if (!cached) now.append(el('p', 'cnone', 'Loading…'));
  void read().then((latest) => latest !== cached && show());
}

/** Each clan has a limited number of upcoming meetups. */
function canPlan({ meetups, rules }: MeetupBoard) {
  const isAhead = ({ tag, starts_at }: Meetup) =>
    tag === ZEZO.me?.clan?.tag && Date.parse(starts_at) > cityNow();
  return meetups.filter(isAhead).length < rules.per_clan;
}

function showRows(box: HTMLElement, rows: CityEvent[]) {
  const list = el('ul', 'caims');
  for (const { icon, title, line, go } of rows) {
    const row = el('li');
    const description = el('div');
    const text = el('p');
    everySecond(text, () => {
      text.textContent = line();
    });
    description.append(el('b', null, title), text);
    row.append(el('i', null, icon), description);
    const button = go && v3Btn(row, go.text, go.press, 'ghost');
    // Other languages have different words for "open" as a state and as an action.
    if (button?.textContent === 'Open') button.dataset.meant = 'Open it';
    list.append(row);
  }
  box.replaceChildren(el('h4', null, 'Now and next'), list);
}
