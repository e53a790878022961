import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

const STEPS = [
  ['Get a wallet', 'A free app that keeps your $KORL, the coin of this game. Link it here once.'],
  ['Put $KORL in it', 'An entry costs about as much as a coffee.'],
  ['Enter and play on', 'Your wallet asks you before it pays. What you win arrives there by itself.'],
] as const;

/** Explains to players without a wallet how to enter. The game itself needs no wallet. */
export function firstTime(body: HTMLElement) {
  if (ZEZO.me?.wallet) return;
  const box = v3Box(body, 'Your first tournament?', 'rich');
  const steps = el('ol', 'ctsteps');
  for (const [title, text] of STEPS) {
    const step = el('li');
    step.append(el('b', null, title), el('small', null, text));
    steps.append(step);
  }
  box.append(steps);
  if (!verified()) return;
  const row = el('div', 'crow');
  v3Btn(row, '🔗 Link a wallet', () => showScreen('holder'), 'ghost');
  if (V3P.trade) v3Btn(row, '💎 Get $KORL', () => showScreen('trade'), 'ghost');
  box.append(row);
}
