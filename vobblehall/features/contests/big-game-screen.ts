import { type GameInfo, MIN_BET, type Side } from '../../../records/contests/big-game.ts';
import { taxes } from '../../../records/money/taxes.ts';
import { rpc } from '../../core/backend.ts';
import { onWho, verified } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { coins } from '../../panel/coins.ts';
import { explained } from '../../panel/explained.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';
import { pct, sgn } from '../../shared/format.ts';
import { numberIn, numberInput, reportInvalidNumber } from '../../shared/number-input.ts';
import { confirmPayment } from '../land/new-land/paying.ts';

const SIDES = { bull: '🐂 Bulls', bear: '🐻 Bears' };

const GAME = cachedAnswer('game', () => rpc('empire_game_info'));
let typed: string | undefined;

export function screen(body: HTMLElement) {
  v3Head(body, '🏟️ The Big Game', 'Bulls vs Bears on the Nasdaq week');
  GAME.show(body, (game) => show(body, game), 'Opening the stadium…');
}

function show(body: HTMLElement, game: GameInfo) {
  showScore(body, game);
  if (game.mine) showOwnBet(body, game.mine, game);
  else if (!game.open) body.append(el('p', 'cnone', BETTING_CLOSED));
  else if (verified() && ZEZO.me && game.most) showBet(body, game, game.most);
  if (game.last) showLast(body, game.last);
}

const BETTING_CLOSED = 'Betting is closed. The game ends with the Friday close; new bets open then.';

export function install() {
  onWho.after('the Big Game', () => {
    typed = undefined;
  });
}

function showScore(body: HTMLElement, { bull, bear, move, players, open }: GameInfo) {
  const box = v3Box(body, null, 'rich carena');
  const middle = el('div', 'move');
  middle.append(
    el('small', null, open ? 'Nasdaq from Monday' : 'Nasdaq this week'),
    el('b', sgn(move), pct(move)),
  );
  const bar = el('div', 'ctug');
  const bulls = el('i');
  bulls.style.width = `${bull + bear ? Math.round((100 * bull) / (bull + bear)) : 50}%`;
  bar.append(bulls);
  const rules = `Bet coins on how the Nasdaq ends the week. If it closes Friday above Monday's open, the Bulls win; below, the Bears. Winners share the whole pot by stake (${taxes.bet}% goes to the city).`;
  const more = `The city fills up the weaker side, so a win always pays ${(2 * (100 - taxes.bet)) / 100} times your stake.`;
  box.append(sideTile('🐂', 'Bulls', bull), middle, sideTile('🐻', 'Bears', bear), bar);
  explained(box, 'game', rules, more);
  if (players) box.append(el('small', null, `${players} ${players === 1 ? 'player' : 'players'} in.`));
}

function sideTile(icon: string, name: string, staked: number) {
  const side = el('div', 'side');
  side.append(el('i', null, icon), el('b', null, name), el('em', null, coins(staked)));
  return side;
}

function showOwnBet(body: HTMLElement, { side, amount }: NonNullable<GameInfo['mine']>, { ends }: GameInfo) {
  const box = v3Box(body, 'Your bet');
  kv(box, 'Side', SIDES[side]);
  kv(box, 'Stake', coins(amount));
  kv(box, 'Result', dayAndTime(ends, 'long'));
}

/** A tenth of the balance, rounded to hundreds. */
export function suggestedBet(balance: number, most: number) {
  return Math.min(5_000, most, Math.max(MIN_BET, Math.floor(balance / 1_000) * 100));
}

function showBet(body: HTMLElement, { closes }: GameInfo, most: number) {
  const box = v3Box(body, `Place your bet (closes ${dayAndTime(closes, 'short')})`);
  const label = el('label', 'cfield');
  const onChange = (text: string) => {
    typed = text;
  };
  const rules = { least: MIN_BET, most };
  const stake = numberInput(typed ?? suggestedBet(ZEZO.me?.balance ?? 0, most), onChange, rules);
  stake.placeholder = stake.ariaLabel = 'Coins';
  label.append(stake);
  box.append(
    label,
    el('small', null, `From ${coins(MIN_BET)} to ${coins(most)} at your level, once a week.`),
  );
  const row = el('div', 'crow');
  v3Btn(row, '🐂 Bet Bulls', (button) => bet('bull', stake, button));
  v3Btn(row, '🐻 Bet Bears', (button) => bet('bear', stake, button), 'ghost');
  box.append(row);
}

async function bet(side: Side, stake: HTMLInputElement, button: HTMLButtonElement) {
  if (reportInvalidNumber(stake)) return;
  const amount = numberIn(stake);
  const name = side === 'bull' ? 'Bulls' : 'Bears';
  const title = `Bet ${coins(amount)} on the ${name}?`;
  if (!(await confirmPayment(amount, { title, yes: 'Bet' }))) return;
  // Updates the game before the panel is rebuilt, which would offer a second bet.
  const placed = (answer: GameInfo) => {
    GAME.set(answer);
    typed = undefined;
    return '🏟️ Bet placed!';
  };
  await zezoAct('empire_bet', { p_side: side, p_amount: amount }, placed, button);
}

function showLast(body: HTMLElement, { winner, move, pool, mine }: NonNullable<GameInfo['last']>) {
  const box = v3Box(body, 'Last game');
  kv(box, 'Winner', winner ? SIDES[winner] : 'Flat week, refunded');
  kv(box, 'Nasdaq', pct(move), sgn(move));
  kv(box, 'Pot', coins(pool));
  if (!mine) return;
  const { amount, payout } = mine;
  if (payout > amount) kv(box, 'You', `Won ${coins(payout)}`, 'up');
  else if (payout === amount) kv(box, 'You', `${coins(amount)} back`);
  else kv(box, 'You', `Lost ${coins(amount)}`, 'dn');
}

/** In the player's time zone. New York's Friday evening is Saturday in Asia. */
function dayAndTime(time: string, weekday: 'short' | 'long') {
  const date = new Date(time);
  const clock = date.toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' });
  return `${date.toLocaleDateString('en-GB', { weekday })} ${clock}`;
}
