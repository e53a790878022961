import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import type { Answer } from '../../../core/procedures.ts';
import { sfx } from '../../../core/sounds.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { isSecondPress } from '../../../panel/double-press.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { buzz } from '../../../shared/buzz.ts';
import { randomBetween } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { FOOD } from '../food.ts';
import { movingPicture, pause, playWindow } from '../play-window.ts';
import { type Cast, FLIGHT_SECONDS } from './cast-state.ts';
import { FSPOT, type Water } from './spots.ts';
import { drawTackle } from './tackle.ts';
import { drawFooting, drawWater } from './water.ts';

/** Seconds for which a fish holds on, and the range of seconds until it bites. */
const BITE_SECONDS = 1.3;
const BITES = [1.8, 4.4] as const;

export function cast(water: Water) {
  const gear = FOOD.d?.gear ?? [];
  const rod = (['rod_gold', 'rod_carbon'] as const).find((code) => gear.includes(code)) ?? 'basic';
  const began = performance.now();
  const now: Cast = { state: 'wait', seconds: 0, since: 0, bites: randomBetween(...BITES), rod };
  let changed = 0;

  const turnTo = (state: Cast['state']) => {
    now.state = state;
    changed = now.seconds;
    now.since = 0;
  };
  const { dialog, scene, buttons, say, celebrate } = playWindow(FSPOT[water].name);
  movingPicture(scene, (surface, size) => {
    now.seconds = (performance.now() - began) / 1000;
    now.since = now.seconds - changed;
    follow();
    drawWater(surface, size, water, now.seconds);
    drawFooting(surface, size, water);
    drawTackle(surface, size, now);
  });
  const bite = el('b', 'cbite', '!');
  const reel = v3Btn(buttons, '🎣 Reel in!', pull);
  v3Btn(buttons, 'Cancel', () => dialog.close(), 'ghost');
  // For a quick reaction, players can press anywhere on the picture.
  scene.onpointerdown = () => {
    // The second click of a double click on "Cast" may end up here.
    if (!isSecondPress()) void pull();
  };
  dialog.addEventListener('close', () => {
    refreshScreen('fish');
    refreshScreen('food');
  });

  function follow() {
    if (now.state === 'wait') {
      say(now.seconds < FLIGHT_SECONDS ? 'Casting…' : 'Waiting for a bite…');
      if (now.seconds < now.bites) return;
      turnTo('bite');
      say('A bite! Reel in now!');
      scene.append(bite);
      sfx('click');
      buzz(70);
    }
    if (now.state === 'bite' && now.since > BITE_SECONDS)
      miss('It got away… no worries, you can cast again.', 1600);
  }

  /** Closes the window once the player could read why, as a miss costs nothing. */
  function miss(text: string, closesAfter: number) {
    turnTo('miss');
    bite.remove();
    reel.disabled = true;
    say(text);
    setTimeout(() => dialog.close(), closesAfter);
  }

  async function pull() {
    if (now.state === 'wait' && now.seconds > FLIGHT_SECONDS)
      return miss('Too early! The fish swam off. Try again.', 1500);
    if (now.state !== 'bite') return;
    turnTo('reel');
    bite.remove();
    reel.disabled = true;
    say('Reeling in…');
    sfx('splash');
    try {
      const [fish] = await Promise.all([once('empire_fish', { p_spot: water }), pause(900)]);
      land(fish);
    } catch (error) {
      turnTo('done');
      say(cErr(error));
      buttons.replaceChildren();
      v3Btn(buttons, 'OK', () => dialog.close());
    }
  }

  function land({ code, icon, name, sell }: Answer<'empire_fish'>) {
    turnTo('done');
    sfx('cash');
    if (code === 'koi') confetti();
    celebrate(icon, `${name}!`).classList.add('leaps');
    say(`Worth ${coins(sell)} at the Market Hall`);
    buttons.replaceChildren();
    v3Btn(buttons, 'Keep it', () => dialog.close());
    const toPantry = () => {
      dialog.close();
      showScreen('food');
    };
    v3Btn(buttons, '🍽️ Pantry', toPantry, 'ghost');
    FOOD.at = ZEZO.at = 0;
    void zezoLoad(true);
  }
}
