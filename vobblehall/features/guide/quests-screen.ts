import type { Quest, QuestBoard } from '../../../records/guide/quests.ts';
import { rpc } from '../../core/backend.ts';
import { confetti } from '../../core/confetti.ts';
import { verified } from '../../core/player.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { barOf, linkOut, v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { hasEntry } from '../../panel/menu/menu.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts, timeUntil } from '../../shared/format.ts';
import { showSignInPrompt } from '../land/join.ts';
import { goToStep } from './go-to-step.ts';
import { showAchievementsSoon } from './tell-soon.ts';

const BOARD = cachedAnswer('quests', () => rpc('empire_quests'), { fresh: 0 });

/** Weekly and one-time rewards for using the rest of the platform. */
export function screen(body: HTMLElement) {
  v3Head(body, '🧭 Quests', 'Explore all of KORLAN and earn city coins');
  if (!verified()) return showSignInPrompt(body);
  const part = el('div', 'cstory');
  body.append(part);
  const failure = 'Could not load the quests. Try again in a moment.';
  BOARD.show(part, (board) => show(part, board), 'Loading…', failure);
}

function show(part: HTMLElement, board: QuestBoard) {
  const isWalletUsed = [...board.weekly, ...board.explore].some(({ url }) => url);
  if (!board.wallet && isWalletUsed && V3P.holder) askForWallet(part);
  thisWeek(part, board);
  explore(part, board);
  const text =
    'Trades and transactions are checked on-chain through your linked wallet; it can take a few minutes before they count. Rewards are city coins.';
  part.append(el('small', null, isWalletUsed ? text : 'Rewards are city coins.'));
}

function askForWallet(part: HTMLElement) {
  const card = v3Box(part, '🔗 Link your wallet first');
  const text =
    'Quests on the Bourseway, the Rampway, Taskmoor and the KORL Wallet are checked on the wallet you link to Korl Zezo.';
  card.append(el('p', null, text));
  v3Btn(card, 'Link wallet', () => showScreen('holder'), 'ghost');
}

function thisWeek(part: HTMLElement, { weekly, bonus, bonus_claimed, resets }: QuestBoard) {
  const left = timeUntil(resets);
  const line = `New quests in ${left} · all ${weekly.length} done: +${pts(bonus)} bonus`;
  const card = listOf(part, '📅 This week', line, weekly);
  if (bonus_claimed) return;
  const isReady = weekly.length > 0 && weekly.every(({ claimed }) => claimed);
  const text = `🎁 Weekly bonus +${pts(bonus)}`;
  v3Btn(card, text, (button) => claim('all', button), isReady ? 'coin' : 'ghost').disabled = !isReady;
}

function explore(part: HTMLElement, { explore: quests, badge }: QuestBoard) {
  const line = badge ? 'One time each. Finish them all for the Quest master badge.' : 'One time each.';
  if (quests.length) listOf(part, '🌍 Explore KORLAN', line, quests);
}

function listOf(part: HTMLElement, title: string, line: string, quests: Quest[]) {
  const card = v3Box(part, title, 'cquests');
  const claimed = quests.filter((quest) => quest.claimed).length;
  const count = el('em', claimed === quests.length ? 'up' : 'gold', `${claimed}/${quests.length}`);
  const list = el('ul', 'csteps');
  list.append(...quests.map(questRow));
  card.append(count, el('small', null, line), list);
  return card;
}

function questRow(quest: Quest) {
  const { code, icon, name, claimed, done, url, go, event } = quest;
  const row = el('li', claimed ? 'd' : null);
  const text = el('div');
  text.append(el('b', null, name), el('small', null, lineOf(quest)));
  const goal = quest.goal || 1;
  if (goal > 1 && !claimed) text.append(barOf(quest.progress, goal));
  row.append(el('i', null, claimed ? '✓' : icon), text);
  if (claimed) return row;
  if (done) v3Btn(row, 'Claim', (button) => claim(code, button), 'coin');
  else if (url) linkOut(row, 'Open ↗', new URL(url, SETTINGS.siteAddress || location.origin).href);
  else if (go && hasEntry(go)) v3Btn(row, 'Go', () => goToStep(go, event), 'ghost');
  return row;
}

function lineOf({ code, desc, goal, progress, reward }: Quest) {
  const sign = code === 'w_trade' ? '$' : '';
  const amount = (number: number) => sign + pts(number);
  const fraction = goal > 1 ? `${amount(Math.min(progress, goal))} / ${amount(goal)}` : '';
  return [desc, fraction, `+${pts(reward)} ¢`].filter(Boolean).join(' · ');
}

async function claim(p_code: string, button: HTMLButtonElement) {
  const onSuccess = ({ reward }: { reward: number }) => {
    BOARD.update((board) => {
      const quest = [...board.weekly, ...board.explore].find(({ code }) => code === p_code);
      if (quest) quest.claimed = true;
      else board.bonus_claimed = true;
    });
    return `🧭 +${pts(reward)} coins`;
  };
  if (!(await zezoAct('empire_quest_claim', { p_code }, onSuccess, button))) return;
  confetti();
  showAchievementsSoon();
}
