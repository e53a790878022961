import { MOOD_RENT, type NeedAct, type NeedsMe } from '../../../records/needs.ts';
import { percent } from '../../../records/text.ts';
import { once } from '../../core/backend.ts';
import { toast } from '../../core/message.ts';
import { cgGo, zezoPanel } from '../../map/showing.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { v3Btn } from '../../panel/kit.ts';
import { hasEntry } from '../../panel/menu/menu.ts';
import { buildWhenReleased } from '../../panel/press-guard.ts';
import { holding } from '../../panel/promises.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { placeChecker } from '../../panel/where-pressed.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { dur } from '../../shared/format.ts';
import { homePlaces } from './home.ts';
import { mayAppear } from './late-content.ts';
import { chip, face, followMood, loadNeeds, needs, storeNeeds } from './mood.ts';

interface Need {
  icon: string;
  title: string;
  value: keyof NeedsMe & ('energy' | 'hygiene' | 'fun');
  act: NeedAct;
  button: string;
  done: string;
}

const NEEDS: Need[] = [
  {
    icon: '⚡',
    title: 'Energy',
    value: 'energy',
    act: 'sleep',
    button: '🛏️ Sleep',
    done: '🛏️ Well rested! Energy is up.',
  },
  {
    icon: '🚿',
    title: 'Hygiene',
    value: 'hygiene',
    act: 'shower',
    button: '🚿 Shower',
    done: '🚿 Fresh and clean!',
  },
  { icon: '🎉', title: 'Fun', value: 'fun', act: 'play', button: '🎮 Play', done: '🎮 That was fun!' },
];

const FILLING = [
  'Needs drop a little every hour.',
  {
    hotel: 'chatting and hanging out in the KORL Hotel fill up Social, dancing in the Neon Club fills up Fun',
  },
];

export function install() {
  CERR.need_wait = 'You just did that. Try again later.';
  homePlaces.needs = showNeeds;
  zezoPanel.after('mood on the map', chip);
  followMood();
}

/** Shows the last known needs at once, and updates them. */
function showNeeds(part: HTMLElement) {
  const card = el('section', 'cbox cneeds');
  part.append(card);
  fill(card);
  loadNeeds().then(() => card.isConnected && buildWhenReleased(card, () => fill(card)));
}

function fill(card: HTMLElement) {
  const values = needs();
  card.hidden = !values || !mayAppear('needs');
  if (!values) return;
  const { mood, bonus_bp } = values;
  const head = el('header');
  head.append(
    el('i', null, face(mood)),
    el('h4', null, `Mood ${mood}/100`),
    el(
      'small',
      null,
      bonus_bp > 0
        ? `Happy tycoon bonus: +${bonus_bp / 100}% rent`
        : `Keep your needs up for up to +${percent(MOOD_RENT)} rent`,
    ),
  );
  card.replaceChildren(head, ...NEEDS.map((need) => row(need, values)));
  if (hasEntry('hotel')) card.append(socialRow(values));
  card.append(el('small', null, holding(FILLING)));
}

/** From this value on, a need is met. */
const MET_NEED = 60;

/** Running actions, as Home may be rebuilt meanwhile. */
const underWay = new Set<NeedAct>();

function row({ icon, title, value, act, button, done }: Need, values: NeedsMe) {
  const line = bar(icon, title, values[value]);
  const next = values[`${act}_next`];
  const left = next ? (Date.parse(next) - cityNow()) / 1000 : 0;
  const text = left > 0 ? `⏳ ${dur(left)}` : button;
  const look = values[value] < MET_NEED ? '' : 'ghost';
  const action = v3Btn(line, text, (pressed) => runAction(act, done, pressed), look);
  action.disabled = left > 0 || underWay.has(act);
  return line;
}

function socialRow({ social }: NeedsMe) {
  const line = bar('💬', 'Social', social);
  v3Btn(line, '🏨 Meet people', () => cgGo('hotel'), social < MET_NEED ? '' : 'ghost');
  return line;
}

function bar(icon: string, title: string, level: number) {
  const line = el('div', 'cneed');
  const track = el('div', `cbar ${level >= MET_NEED ? 'good' : level >= 30 ? '' : 'bad'}`);
  const full = el('i');
  full.style.width = `${level}%`;
  track.append(full);
  const name = el('span', null, title);
  line.append(el('i', null, icon), name, el('b', null, `${level}%`), track);
  return line;
}

async function runAction(act: NeedAct, done: string, button: HTMLButtonElement) {
  const isHere = placeChecker();
  button.disabled = true;
  underWay.add(act);
  try {
    storeNeeds(await once('empire_need_do', { p_act: act }));
    toast(done);
    if (act === 'play' && hasEntry('arcade') && isHere()) cgGo('arcade');
  } catch (error) {
    refuse(error);
    // The player may have done it on another device.
    await loadNeeds(true);
  }
  underWay.delete(act);
  refreshScreen('emp');
}
