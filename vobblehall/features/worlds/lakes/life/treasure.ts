import { huntRules, type Treasure } from '../../../../../records/worlds/lakes/hunt.ts';
import { once } from '../../../../core/backend.ts';
import { confetti } from '../../../../core/confetti.ts';
import { textOf } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { zezoDraw } from '../../../../map/showing.ts';
import { zezoLoad } from '../../../../map/sync/loading.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { coins } from '../../../../panel/coins.ts';
import { pause } from '../../../leisure/play-window.ts';
import { tappedTreasures, wkLoad } from './life-data.ts';
import { iconOf } from './treasure-icons.ts';

const PLACES = ['first', 'second', 'third'];

/** The server refuses until the player could have walked there, so this retries. */
async function claim(spot: Treasure) {
  for (let tries = 0; tries < 20; tries++) {
    try {
      return await once('empire_wk_claim', { p_idx: spot.i });
    } catch (error) {
      if (textOf(error) !== 'treasure_far') throw error;
      if (!tries) toast('🚶 On your way to the treasure…');
      await pause(2000);
    }
  }
  return once('empire_wk_claim', { p_idx: spot.i });
}

/** Takes a treasure that the player has tapped. It disappears at once, and returns if the server refuses. */
export async function claimTreasure(spot: Treasure) {
  spot.found = true;
  tappedTreasures.add(spot.i);
  zezoDraw();
  try {
    const {
      coins: paid,
      found,
      bonus,
      place,
    } = await claim(spot).finally(() => tappedTreasures.delete(spot.i));
    const first = place ? ` You were ${PLACES[place - 1]}!` : '';
    const all = bonus ? ` · 🏆 all ${huntRules.count} found: +${coins(bonus)}${first && `.${first}`}` : '';
    toast(`${iconOf(spot.i)} Treasure found! +${coins(paid)} · ${found}/${huntRules.count}${all}`);
    confetti();
    sfx('cash');
    await Promise.all([wkLoad(true), zezoLoad(true)]).catch(() => {});
  } catch (error) {
    spot.found = false;
    refuse(error);
    sfx('bear');
    await wkLoad(true).catch(() => {});
  }
}
