import { type ArcadeMe, slotStakes } from '../../../../records/leisure/arcade.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { gameOf } from './game-box.ts';
import { luckyWheel } from './lucky-wheel.ts';
import { luckySlots } from './slots.ts';
import { withToday } from './today.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🎰 Divo Arcade', 'A free daily wheel and the Lucky Divo slots');
  if (!verified()) return showSignInPrompt(body, 'The wheel is free once a day. Sign in to spin it.');
  const rule = `Only city coins, never real money. Coins have no money value. Max ${slotStakes.aDay} spins a day.`;
  body.append(el('p', 'cnote', rule));
  withToday(body, 'arcade', fill);
}

function fill(place: HTMLElement, today: ArcadeMe) {
  for (const game of [gameOf('wheel', luckyWheel), gameOf('slots', luckySlots)]) {
    game.refresh(today);
    place.append(game.box);
  }
  const row = el('div', 'crow');
  v3Btn(row, '🏁 Street races', () => showScreen('race'), 'ghost');
  v3Btn(row, '⛳ Mini golf', () => showScreen('golf'), 'ghost');
  place.append(row);
}
