import type { MapIncome, PayingMap } from '../../../../records/money/map-income.ts';
import { incomeBonus } from '../../../../records/money/map-income.ts';
import { percent } from '../../../../records/text.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { hasEntry, notSuggested } from '../../../panel/menu/menu.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import { earnAct } from './earn-state.ts';
import { figuresOf } from './figures.ts';

const INCOME = createAnswerCache<MapIncome>();
const ask = cachedReader(INCOME, () => rpc('empire_tourism_me'), 15_000);
/** The value of the player's empire at the last request. A change makes the answer stale. */
let worth: number | undefined;

export function install() {
  clearOnPlayerChange('map income', INCOME);
}

const MAPS: readonly (readonly [map: PayingMap, icon: string, name: string, payers: string, way: string])[] =
  [
    ['zezo', '🏙️', 'Zezo', 'tourists', 'build'],
    ['lake', '🏡', 'Lakes', 'holiday guests', 'lakehouse'],
    ['park', '🎡', 'Zire Vivi', 'park visitors', 'park'],
    ['farm', '🌾', 'Village', 'farm shop & tours', 'village'],
    ['snow', '🏔️', 'Vude Dadu', 'skiers & hotel guests', 'snow'],
    ['neon', '🌃', 'Vuvu Rud', 'night life & concerts', 'neon'],
  ];

export function screen(part: HTMLElement) {
  const income = INCOME.d;
  read().then(
    (latest) => latest !== income && refreshScreen('earn'),
    () => {},
  );
  if (!income) return;
  const { amount, streak, streak_pct, total, ready, next_at } = income;
  const box = v3Box(part, '🗺️ Income from your maps');
  const text = `Visitors and guests pay for what you built on every map. Collect once a day. Build on more maps for a bigger bonus: +${percent(incomeBonus.map)} for every extra map (+${percent(5 * incomeBonus.map)} with all six), plus up to +${percent(incomeBonus.mostDays)} for a daily streak, plus up to +${percent(incomeBonus.mostBoosters)} from $KORL boosters.`;
  const list = el('ol', 'csteps cmaps');
  list.append(...MAPS.map((map) => rowOf(income, ...map)));
  box.append(el('small', null, bonusesOf(income)), el('p', null, text), list);
  const days = `${streak} ${streak === 1 ? 'day' : 'days'}`;
  figuresOf(box, {
    [ready ? 'Today' : 'Next payout']: amount,
    Streak: streak_pct ? `${days} · +${streak_pct}%` : days,
    'Earned so far': total,
  });
  if (ready) v3Btn(box, `Collect ${coins(amount)}`, collect, 'coin').disabled = !amount;
  else box.append(el('small', null, `Next payout in ${timeUntil(next_at)}.`));
  const level =
    'Everything you build on any map also counts for your level: your level is your property net worth.';
  box.append(el('p', null, level));
}

/** Lists all bonuses except for the streak, which is shown below. */
function bonusesOf({ maps, bonus_pct, boost_pct, palace_pct }: MapIncome) {
  const bonuses = [
    bonus_pct && `+${bonus_pct}%`,
    boost_pct && `⚡ +${boost_pct}%`,
    palace_pct && `👑 +${palace_pct}%`,
  ];
  return [`${maps} of ${MAPS.length} maps`, ...bonuses.filter(Boolean)].join(' · ');
}

function rowOf(
  { values, parts, deco, biz }: MapIncome,
  map: PayingMap,
  icon: string,
  name: string,
  payers: string,
  screen: string,
) {
  const row = el('li', values[map] ? null : 'none');
  const details = el('div');
  const built = `${coins(values[map])} built${map === 'zezo' ? ` · ${deco} deco, ${biz} biz` : ''}`;
  const text = values[map] ? built : `Nothing built yet: build here for ${payers}`;
  details.append(el('b', null, name), el('small', null, text));
  row.append(el('i', null, icon), details);
  if (values[map]) row.append(el('em', null, `+${coins(parts[map])}`));
  else if (hasEntry(screen) && !notSuggested[screen]?.())
    v3Btn(row, 'Go', () => cgGo(screen), 'ghost').ariaLabel = `Build: ${name}`;
  return row;
}

/** Reads the income, also for other screens. Rejects if the request fails. */
export function read() {
  const isRicher = worth !== ZEZO.me?.value;
  worth = ZEZO.me?.value;
  return ask(isRicher);
}

async function collect(button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ amount }: { amount: number }) => {
    INCOME.at = 0;
    return `🗺️ Your maps paid +${pts(amount)} coins`;
  };
  if (await earnAct('empire_tourism_claim', {}, onSuccess, button)) confetti();
}
