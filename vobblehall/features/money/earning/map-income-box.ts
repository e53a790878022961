import type { MapIncome } from '../../../../records/earning/map-income.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { onWho } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import { earnAct } from './earn-state.ts';
import { figuresOf } from './figures.ts';

const FRESH = 15_000;

let income: MapIncome | undefined;
let askedAt = 0;
let latest = 0;
/** What the player's empire was worth then: visitors pay for what has come since. */
let worth: number | undefined;

export function install() {
  onWho.after('map income', () => {
    latest++;
    income = undefined;
    askedAt = 0;
  });
}

export function screen(part: HTMLElement) {
  if (isOld()) read();
  if (!income) return;
  const { values, deco, biz, bonus_pct, amount, streak, total, ready, next_at } = income;
  // There is nothing to see for visitors yet.
  if (!amount && !total) return;
  const box = v3Box(part, '🗺️ Income from your maps');
  const others = {
    Lakes: values.lake,
    Village: values.farm,
    Park: values.park,
    'Vude Dadu': values.snow,
    'Vuvu Rud': values.neon,
  };
  const elsewhere = Object.entries(others).map(([map, worth]) => (worth ? ` · ${map}: ${coins(worth)}` : ''));
  const built = `Zezo: ${coins(values.zezo)} built · ${deco} deco, ${biz} biz${elsewhere.join('')}`;
  const text = 'Visitors pay for what you built. Collect once a day: a daily streak adds up to +35%.';
  box.append(el('small', null, bonus_pct ? `${built} · +${bonus_pct}%` : built), el('p', null, text));
  figuresOf(box, {
    [ready ? 'Today' : 'Tomorrow']: amount,
    Streak: `${streak} ${streak === 1 ? 'day' : 'days'}`,
    'Earned so far': total,
  });
  if (ready) v3Btn(box, `Collect ${coins(amount)}`, collect, 'coin').disabled = !amount;
  else box.append(el('small', null, `Next payout in ${timeUntil(next_at)}.`));
}

/** The same for other screens; nothing where the server doesn't say. */
export async function mapIncome() {
  if (isOld()) await read();
  return income;
}

function isOld() {
  return Date.now() - askedAt > FRESH || worth !== ZEZO.me?.value;
}

async function read() {
  askedAt = Date.now();
  worth = ZEZO.me?.value;
  const asked = ++latest;
  const answer = await rpc('empire_tourism_me').catch(() => undefined);
  // An older answer may come last.
  if (!answer || asked !== latest) return;
  income = answer;
  refreshScreen('earn');
}

async function collect(button: HTMLButtonElement) {
  sfx('cash');
  const said = ({ amount }: { amount: number }) => {
    read();
    return `🗺️ Your maps paid +${pts(amount)} coins`;
  };
  if (await earnAct('empire_tourism_claim', {}, said, button)) confetti();
}
