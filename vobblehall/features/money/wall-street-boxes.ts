import { MEDALS } from '../../../records/contests/medals.ts';
import { type BellRing, bellPay, type WallStreet } from '../../../records/money/wall-street.ts';
import { confetti } from '../../core/confetti.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { sfx } from '../../core/sounds.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { refreshScreen, showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { nextTime } from '../../shared/next-time.ts';
import { doStep } from '../guide/go-to-step.ts';
import { showSignInPrompt } from '../land/join.ts';
import { showIncome } from './income-table.ts';
import { WS } from './wall-street-news.ts';

const { first, more, days: MAX_DAYS } = bellPay;

export function screen(body: HTMLElement) {
  if (!WS.d) return;
  const { me, burned, top } = WS.d;
  showBell(body, me);
  showIncome(body, me);
  showBurned(body, burned);
  if (top.length) showTop(body, top);
}

function showBell(body: HTMLElement, me: WallStreet['me']) {
  const box = v3Box(body, '🔔 The opening bell', 'awning');
  if (!me) return showSignInPrompt(box, 'Sign in to ring the bell every day for free coins.');
  const { bell_today, bell_streak, bell_next } = me;
  const days = el('div', 'cdays');
  for (let day = 1; day <= MAX_DAYS; day++) days.append(el('span', day <= bell_streak ? 'on' : null, day));
  const text = bell_today
    ? `Rung today. Come back ${nextTime()} to keep your streak (day ${bell_streak} of ${MAX_DAYS}).`
    : `Ring it once a day. Day 1 pays ${first} coins, every day in a row +${more}, up to ${pts(first + more * (MAX_DAYS - 1))} on day ${MAX_DAYS}.`;
  box.append(days, el('p', null, text));
  const press = (button: HTMLButtonElement) => doStep('ringBell', () => ring(button));
  v3Btn(box, `🔔 Ring the bell · +${coins(bell_next)}`, press, 'coin').disabled = bell_today;
}

async function ring(button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ amount, streak }: BellRing) => {
    // The panel is rebuilt before the next answer arrives.
    if (WS.d?.me) Object.assign(WS.d.me, { bell_today: true, bell_streak: streak });
    WS.at = 0;
    return `🔔 Ding ding! +${pts(amount)} coins · streak ${streak}`;
  };
  const rung = await zezoAct('empire_bell_ring', {}, onSuccess, button);
  if (!rung) return;
  confetti();
  refreshScreen('nyse');
  return rung;
}

function showBurned(body: HTMLElement, burned: WallStreet['burned']) {
  const box = v3Box(body, '🔥 $KORL burned in Korl Zezo');
  kv(box, '$KORL burned', pts(burned.korl));
  kv(box, 'Coins bought', pts(burned.coins));
  kv(box, 'Burns', pts(burned.count));
  v3Btn(box, 'Open the AVAX Shop', () => showScreen('shop'), 'ghost');
}

function showTop(body: HTMLElement, top: WallStreet['top']) {
  const list = el('ol', 'clist');
  for (const [index, { handle, earned }] of top.entries()) {
    const row = el('li');
    row.append(
      el('i', null, MEDALS[index] ?? index + 1),
      avaEl(handle),
      el('b', null, handle),
      el('em', null, `+${pts(earned)}`),
    );
    list.append(row);
  }
  v3Box(body, 'Top earners this week').append(list);
}
