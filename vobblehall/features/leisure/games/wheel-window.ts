/*
 * Opens the daily wheel and spins it straight away, with no stake and no further press. The
 * backend chooses the slot, the wheel turns to it, and only then does the prize appear. A refusal
 * is told in the same window, and the balance is settled either way.
 */
import type { WheelSpin } from '../../../../records/leisure/arcade.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { FOOD, foodCatalogue, loadFood } from '../food.ts';
import { playWindow } from '../play-window.ts';
import { showBalance } from './purse.ts';
import { playedToday } from './today.ts';
import { makeWheel } from './wheel.ts';

/**
 * Slots count from 1, so this is the eighth segment.
 */
const JACKPOT = 8;

export async function spinWheel() {
  const { dialog, scene, buttons, wayOut, run, say, tell, celebrate } = playWindow('Daily Lucky Wheel');
  scene.classList.add('neon');
  const wheel = makeWheel();
  scene.append(wheel.frame);
  const purse = showBalance(scene);
  say('Good luck!');
  const close = wayOut();
  run(true);
  purse.hold();
  try {
    // Loads the food meanwhile, so its name and icon are ready for the prize. A failure there is
    // ignored, because `show` can fall back on the code.
    const [spin] = await Promise.all([once('empire_wheel'), loadFood().catch(() => {})]);
    await wheel.spin(spin.slot);
    show(spin);
  } catch (error) {
    tell(cErr(error));
  }
  void purse.settle();
  run(false);

  function show({ slot, coins: amount, item = '', n = 0 }: WheelSpin) {
    sfx('cash');
    if (slot === JACKPOT) confetti();
    say(`✓ Spun today · come back ${nextTime()}`);
    close.textContent = 'Take it';
    close.classList.remove('ghost');
    // A prize is either coins or food. Zero or missing coins lead to the food branch.
    if (amount) {
      celebrate('🪙', `+${coins(amount)}`);
      purse.move(amount);
    } else {
      const food = foodCatalogue.byCode.get(item);
      celebrate(food?.icon ?? '🎁', `${n}× ${food?.name ?? item}`);
      // Marks the cached food as outdated, as the pantry has just grown.
      FOOD.at = 0;
      const toPantry = () => {
        dialog.close();
        showScreen('food');
      };
      v3Btn(buttons, '🍽️ Pantry', toPantry, 'ghost');
    }
    playedToday({ wheel: true });
  }
}
