import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { el } from '../../../shared/elements.ts';
import { freezeBalance } from '../pending-balance.ts';

const COUNTS = 900;

export function showBalance(scene: HTMLElement) {
  const line = el('b', 'cgold');
  let shown = ZEZO.me?.balance ?? 0;
  let latest = 0;
  let isHeld = false;
  let letGo = () => {};
  line.textContent = coins(shown);
  scene.append(line);

  function countTo(balance: number) {
    const [from, began, turn] = [shown, performance.now(), ++latest];
    shown = balance;
    const count = () => {
      if (turn !== latest) return;
      const part = Math.min(1, (performance.now() - began) / COUNTS);
      line.textContent = coins(Math.round(from + (balance - from) * part));
      if (part < 1) requestAnimationFrame(count);
    };
    count();
    if (balance > from) line.animate({ scale: [1, 1.22, 1] }, { duration: COUNTS / 2, easing: 'ease-out' });
  }

  return {
    /** Hides the result until the game is over. Call `settle` after each `hold`. */
    hold() {
      isHeld = true;
      letGo = freezeBalance();
    },
    move: (change: number) => countTo(shown + change),
    /** Reloads the balance from the server, for the whole page. */
    async settle() {
      const before = shown;
      isHeld = false;
      letGo();
      ZEZO.at = 0;
      await zezoLoad(true);
      // The next game may have started, and shows the balance before this one.
      if (shown === before && !isHeld && ZEZO.me) countTo(ZEZO.me.balance);
    },
  };
}
