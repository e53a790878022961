import { ShieldCheck } from 'lucide-static';
import { LOBBY_MISSIONS, type LobbyMission } from '../../../../records/trading/lobby-missions.ts';
import { once, rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { isBot } from '../../../core/identity/traders.ts';
import { toast } from '../../../core/message.ts';
import { msLoad } from '../../../core/page/page-calls.ts';
import { handle } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { barOf, choiceOf, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { msLeft } from '../day-left.ts';
import { setIf } from '../set-if.ts';
import { player } from '../who-plays.ts';
import { goToMission } from './mission-targets.ts';

const MS = {
  open: false,
  v: 'day' as 'day' | 'week',
  /** The player whom they belong to. */
  who: null as string | null,
  list: [] as LobbyMission[],
  week: [] as LobbyMission[],
};

const kinds = {
  day: { claim: 'mission_claim', ...LOBBY_MISSIONS.daily },
  week: { claim: 'challenge_claim', ...LOBBY_MISSIONS.weekly },
} as const;

/** Players without a name have no missions. Keeps the old data after a failure. */
export async function readMissions() {
  const name = handle();
  if (name !== MS.who) Object.assign(MS, { who: name, list: [], week: [] });
  if (name && !isBot(name)) {
    const args = { p_handle: name };
    const [list, week] = await Promise.all([
      rpc('daily_missions', args).catch(() => MS.list),
      rpc('weekly_challenges', args).catch(() => MS.week),
    ]);
    if (name !== handle()) return;
    Object.assign(MS, { list, week });
  }
  msUi();
}

function isReady({ done, claimed }: LobbyMission) {
  return done && !claimed;
}

export function msUi() {
  const box = $('missbar');
  if (!box) return;
  box.hidden = !MS.list.length;
  setIf(box, [MS, msLeft()], () => (MS.open ? [header(), ...content()] : [header()]));
}

function change(choice: Partial<typeof MS>) {
  Object.assign(MS, choice);
  msUi();
}

function header() {
  const ready = [...MS.list, ...MS.week].filter(isReady).length;
  const claimed = MS.list.filter((mission) => mission.claimed).length;
  const button = el('button', ready ? 'lbfold misshd ready' : 'lbfold misshd');
  button.type = 'button';
  button.ariaExpanded = String(MS.open);
  const icon = el('i', 'gi');
  icon.innerHTML = ShieldCheck;
  const title = el('b', null, 'Daily missions');
  title.prepend(icon);
  const dots = el('span', 'cdots');
  dots.append(...MS.list.map((mission) => el('i', mission.claimed ? 'on' : isReady(mission) ? 'rdy' : null)));
  let line = `${claimed}/${MS.list.length} · +${kinds.day.each} XP each`;
  if (ready) line = `${ready} ready to claim`;
  else if (claimed === MS.list.length) line = `All done · new in ${msLeft()}`;
  button.append(title, el('small', null, line), dots);
  button.onclick = () => change({ open: !MS.open });
  return button;
}

function content() {
  const period = MS.v === 'week' && MS.week.length ? 'week' : 'day';
  const rows = period === 'week' ? MS.week : MS.list;
  const list = el('ul', 'lbmissions');
  list.append(...rows.map((mission) => rowOf(mission, period)));
  const foot =
    period === 'week'
      ? `Finish all ${rows.length} for a +${kinds.week.all} XP bonus. New challenges every Monday.`
      : `Finish all ${rows.length} for a +${kinds.day.all} XP bonus. New missions in ${msLeft()} (midnight, Amsterdam time).`;
  const parts = [list, el('small', null, foot)];
  return MS.week.length ? [choice(period), ...parts] : parts;
}

function choice(period: typeof MS.v) {
  const lists = [
    ['day', 'Today'],
    ['week', MS.week.some(isReady) ? 'This week •' : 'This week'],
  ] as const;
  return choiceOf('Missions', lists, period, (v) => change({ v }));
}

function rowOf(mission: LobbyMission, kind: typeof MS.v) {
  const { code, title, progress, goal, claimed } = mission;
  const { each: xp } = kinds[kind];
  const row = el('li', claimed ? 'mrow got' : 'mrow');
  const words = el('div');
  words.append(el('b', null, title), barOf(progress, goal));
  row.append(words);
  if (claimed) row.append(el('em', 'up', `✓ +${xp} XP`));
  else if (isReady(mission)) v3Btn(row, `Claim +${xp} XP`, (button) => claim(mission, kind, button), 'coin');
  else {
    row.append(el('em', null, `${pts(progress)} / ${pts(goal)}`));
    v3Btn(row, 'Go', () => goToMission(code), 'ghost');
  }
  return row;
}

async function claim({ code }: LobbyMission, kind: typeof MS.v, button: HTMLButtonElement) {
  button.disabled = true;
  const { claim: name, each } = kinds[kind];
  try {
    const earned = await once(name, { ...player(), p_code: code });
    const isMore = earned > each;
    toast(`+${earned} Zera Rizo XP${isMore ? ' · bonus!' : ''}`);
    sfx('cash');
    if (isMore || kind === 'week') confetti();
    // Updates the player's level.
    document.dispatchEvent(new CustomEvent('korl-auth'));
  } catch (error) {
    button.disabled = false;
    refuse(error);
  }
  // After a refusal, too: another tab may have claimed it.
  msLoad();
}
