/*
 * Runs the free daily wheel. A press asks the server for the prize first, then turns the wheel to
 * that slot and only then announces it, while the balance is held back. The returned refresh
 * adapts the button to today's data, but leaves it alone during a turn.
 */
import { type ArcadeMe, wheel } from '../../../../records/leisure/arcade.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import type { Answer } from '../../../core/procedures.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { FOOD, foodCatalogue, loadFood } from '../food.ts';
import { gameBalance } from './game-balance.ts';
import { gameBox } from './game-box.ts';
import { playedToday } from './today.ts';
import { chancesOf, makeWheel } from './wheel.ts';

const JACKPOT = wheel.length;

export function luckyWheel() {
  const { box, scene, buttons } = gameBox('🎡 Daily Lucky Wheel (free)');
  scene.classList.add('neon');
  const { frame, spin } = makeWheel();
  scene.append(frame);
  const balance = gameBalance();
  const button = v3Btn(buttons, '🎡 Spin for free', turn);
  chancesOf(box);
  let isTurning = false;

  async function turn() {
    isTurning = button.disabled = true;
    balance.hold();
    try {
      // The catalogue only supplies the prize's name and icon, so its failure is ignored, while a
      // refused spin goes to the catch.
      const [prize] = await Promise.all([once('empire_wheel'), loadFood().catch(() => {})]);
      await spin(prize.slot);
      // Cleared before show, so that a refresh following playedToday is not ignored.
      isTurning = false;
      show(prize);
    } catch (error) {
      toast(cErr(error));
      // Only a failure unlocks the button here; after a win that is left to refresh.
      isTurning = button.disabled = false;
    }
    void balance.settle();
  }

  function show({ slot, coins: amount = 0, item = '', n = 0 }: Answer<'empire_wheel'>) {
    sfx('cash');
    if (slot === JACKPOT) confetti();
    // An item missing from the catalogue still gets a text: two of an unknown 'x' read as "2× 🎁
    // x".
    const { icon = '🎁', name = item } = foodCatalogue.byCode.get(item) ?? {};
    toast(`🎡 You won ${amount ? coins(amount) : `${n}× ${icon} ${name}`}!`);
    balance.move(amount);
    FOOD.at = 0;
    playedToday({ wheel: true });
  }

  return {
    box,
    refresh({ wheel: isSpun }: ArcadeMe) {
      if (isTurning) return;
      button.disabled = isSpun;
      button.classList.toggle('ghost', isSpun);
      button.textContent = isSpun ? `✓ Spun today · come back ${nextTime()}` : '🎡 Spin for free';
    },
  };
}
