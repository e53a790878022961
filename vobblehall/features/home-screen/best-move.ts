import type { MeRecord } from '../../../records/city.ts';
import { MAX_RENT_DAYS } from '../../../records/rent.ts';
import { closeOverlaysFirst } from '../../core/notices.ts';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { type Advice, bestMove, collectableCoins, type Move, quickestCoins } from '../../panel/best-move.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { findSale } from '../land/out-of-debt.ts';
import { collectRent } from './coins-box.ts';

export function moveCard(body: HTMLElement, me: MeRecord) {
  const move = bestMove(me);
  if (!move) return;
  const card = el('section', 'cbox warm cmove');
  const name = el('small');
  name.append(el('b', 'dn', 'Best move now'));
  card.append(name, el('h4', null, `${move.icon} ${move.title}`), el('p', null, move.text));
  const buttons = el('div', 'crow');
  if (move.button && move.act) v3Btn(buttons, move.button, move.act);
  const { later } = move;
  if (later)
    v3Btn(
      buttons,
      'Not today',
      () => {
        later();
        zezoPanel();
      },
      'ghost',
    );
  if (buttons.hasChildNodes()) card.append(buttons);
  body.append(card);
}

export const coinMoves: Record<string, Advice> = {
  debt: {
    place: 10,
    find: (me) => (me.balance < 0 || Boolean(me.debt_since)) && payDebt(me),
  },
  rent: {
    place: 30,
    find: ({ pending }) =>
      pending >= 1000 && {
        icon: '🏦',
        title: `Collect ${coins(pending)} rent`,
        text: `Rent stops growing after ${MAX_RENT_DAYS} days. Collect it now and spend it on your next building.`,
        button: 'Collect now',
        act: collectRent,
      },
  },
  'first rent': {
    place: 70,
    find: ({ earned, pending }) =>
      !earned &&
      pending >= 1 && {
        icon: '🏦',
        title: 'Collect your first rent',
        text: `Your first guests have been and paid. Rent grows day and night, for max ${MAX_RENT_DAYS} days: come back often and press Collect.`,
        button: 'Collect now',
        act: collectRent,
      },
  },
  'rent of tomorrow': {
    place: 210,
    find: ({ rent }) =>
      rent > 0 && {
        icon: '🌙',
        title: `Come back tomorrow for ${coins(rent)}`,
        text: `Rent builds up for max ${MAX_RENT_DAYS} days. Come back often and press Collect.`,
        ...(V3P.missions && { button: 'Daily missions', act: () => showScreen('missions') }),
      },
  },
};

/** Players don't have to sell a building if uncollected coins on other screens cover the debt. */
function payDebt(me: MeRecord): Move {
  const debt = -me.balance;
  const move = { icon: '⚠️', title: 'Get out of debt' };
  const waiting = collectableCoins(me);
  const source = debt > 0 && waiting >= debt && quickestCoins(me, debt);
  if (source) return { ...source, ...move, text: `${coins(waiting)} wait for you. That pays your debt.` };
  return {
    ...move,
    text: 'You cannot build or collect while in debt. Sell a building or trade back into profit.',
    button: 'Sell or trade',
    act: () => findSale(debt),
  };
}

/** Explains a refusal to players in debt, and how to get out of it. */
export function debtSolution() {
  const { me } = ZEZO;
  if (!me || me.balance >= 0) return;
  const { text, button, act } = payDebt(me);
  const press = () => void act?.(el('button'));
  return { message: text, action: button ? closeOverlaysFirst({ text: button, press }) : undefined };
}

const MIN_RENT = 100;

/** Suggests to collect the rent to players who need coins. */
export const rentSoFar: Advice = {
  place: 90,
  // Players in debt can't collect rent.
  waiting: ({ pending, balance }) => (balance < 0 ? 0 : Math.floor(pending)),
  find: ({ pending, balance }, missing = MIN_RENT) =>
    balance >= 0 &&
    pending >= Math.min(MIN_RENT, missing) && {
      icon: '🏦',
      title: `Collect ${coins(pending)} rent`,
      text: `Your shops have earned ${coins(pending)} since their rent was last collected.`,
      button: 'Collect now',
      act: collectRent,
    },
};
