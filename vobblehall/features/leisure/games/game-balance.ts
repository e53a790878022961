import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { showBalance } from '../../../panel/panel-tabs.ts';
import { freezeBalance } from '../pending-balance.ts';

/** Changes the balance when the player sees the result of a game, as the server pays before. */
export function gameBalance() {
  let release = () => {};
  return {
    /** Hides the result until the game is over. Call `settle` after each `hold`. */
    hold() {
      release = freezeBalance();
    },
    move(change: number) {
      if (ZEZO.me) ZEZO.me.balance += change;
      showBalance();
    },
    /** Reloads the balance from the server. */
    async settle() {
      release();
      ZEZO.at = 0;
      await zezoLoad(true);
    },
  };
}
