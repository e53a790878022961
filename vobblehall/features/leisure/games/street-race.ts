/*
 * Replays a race that the backend has already decided: its answer holds the rivals, the times, the
 * place and the win. A press runs the start lights and the request side by side, and the cars
 * leave when both are done. `start` replaces `running`, `cars` and `middle`, and the moving
 * picture reads them whenever it draws. `refresh` takes the player's car and the daily limit from
 * today's data, but leaves everything alone during a race.
 */
import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { type Race, raceRules } from '../../../../records/leisure/races.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { movingPicture, pause } from '../play-window.ts';
import { gameBalance } from './game-balance.ts';
import { gameBox } from './game-box.ts';
import { finishOf, placeAt } from './race-run.ts';
import { playNext, stakeChoice } from './stake.ts';
import { drawRace, type RaceCar } from './street.ts';
import { playedToday, TODAY } from './today.ts';

/** The rivals' cars. Each appears only once, and never the player's own model. */
const GARAGE = ['sports', 'taxi', 'suv', 'super', 'sedan', 'pickup', 'lux'];
const SECONDS_AFTER_FINISH = 0.9;
/** Milliseconds between two lights. */
const LIGHTS = 420;
/** The position of the camera at the start, so that all cars are visible. */
const START = 0.6;
/** World pixels on each side of the middle. */
const VIEW = 100;

/**
 * The player must stay at index 0, where the camera looks for them, and the order must match the
 * times in the answer. Rivals take the first models that differ from the player's: with a taxi
 * they get sports, suv and super. The default names stand in until the answer brings the real
 * ones.
 */
function startingGrid(model: string, names = ['Turbo Tom', 'Nitro Nina', 'Rocket Rick']): RaceCar[] {
  const others = GARAGE.filter((code) => code !== model);
  const own = { model, name: 'You', at: 0 };
  return [own, ...names.map((name, index) => ({ model: others[index] as string, name, at: 0 }))];
}

export function streetRace() {
  const { box, scene, buttons, say, celebrate, clear } = gameBox();
  scene.classList.add('street');
  let model = 'hatch';
  let cars = startingGrid(model);
  // Stays set after the finish, so the cars remain where they ended until the next start.
  let running: { race: Race; began: number } | undefined;
  let middle = START;
  movingPicture(scene, (surface, size) => {
    if (running) follow(running.race, (performance.now() - running.began) / 1000);
    drawRace(surface, size, cars, middle, VIEW);
  });
  const balance = gameBalance();
  const lights = el('div', 'clights');
  lights.append(el('i'), el('i'), el('i'));
  scene.append(lights);
  const stake = stakeChoice(raceRules.stakes);
  buttons.before(stake.choice);
  const button = v3Btn(buttons, '🏁 Race!', start);
  let isRacing = false;

  /** Keeps the leader and the player in view. */
  function follow({ times }: Race, seconds: number) {
    for (const [index, car] of cars.entries()) car.at = placeAt(seconds, times[index] ?? 0, index);
    const first = Math.max(...cars.map(({ at }) => at));
    // Aims 0.4 plots ahead of the midpoint between leader and player: at 10 and 6 that is 8.4. The
    // maximum keeps the camera from moving backwards.
    middle = Math.max(middle, (first + (cars[0]?.at ?? 0)) / 2 + 0.4);
  }

  async function start() {
    if (!TODAY.d?.car) {
      // Otherwise the new car might be missing on return.
      TODAY.at = 0;
      showScreen('cars');
      return toast('Buy a car first.');
    }
    const bet = stake.chosen();
    isRacing = button.disabled = true;
    balance.hold();
    clear();
    say('');
    // Otherwise the next drawing would move the fresh grid to the positions of the previous race.
    running = undefined;
    middle = START;
    cars = startingGrid(model);
    // Not awaited yet, so the bet travels during the countdown of at least 1260 ms.
    const started = countDown();
    try {
      const answer = await playNext(() => once('empire_race', { p_bet: bet }));
      await started;
      balance.move(-bet);
      cars = startingGrid(model, answer.rivals);
      running = { race: answer, began: performance.now() };
      sfx('moon');
      // Waits for the slowest car. If it finishes after 12 seconds, the result appears after 12.9.
      await pause(1000 * (finishOf(Math.max(...answer.times)) + SECONDS_AFTER_FINISH));
      // Has to precede `show`, since `refresh` returns early during a race and the button would
      // stay disabled.
      isRacing = false;
      show(answer);
    } catch (error) {
      // Otherwise the start lights would continue after a refusal.
      await started;
      toast(cErr(error));
      sfx('bear');
      isRacing = button.disabled = false;
    }
    // Removes the classes of all steps after success and failure alike, so that the next countdown
    // starts dark.
    lights.className = 'clights';
    void balance.settle();
  }

  async function countDown() {
    for (const step of ['one', 'two', 'three']) {
      lights.classList.add(step);
      sfx('click');
      await pause(LIGHTS);
    }
    lights.classList.add('go');
  }

  function show({ pos, win }: Race) {
    balance.move(win);
    sfx(win ? 'cash' : 'bear');
    if (pos === 1) confetti();
    celebrate(pos === 1 ? '🏆' : '🏁', pos === 1 ? 'You win!' : `You finished #${pos}`);
    say(win ? `+${coins(win)}` : 'Better luck next time');
    // The count is raised from the cached one and starts from 0 if nothing is cached.
    playedToday({ races: (TODAY.d?.races ?? 0) + 1 });
  }

  return {
    box,
    refresh({ car, races }: ArcadeMe) {
      if (isRacing) return;
      button.disabled = races >= raceRules.aDay;
      if (!car || car.code === model) return;
      model = car.code;
      // After a race the finish stays on display, and the new model joins at the next start.
      if (!running) cars = startingGrid(model);
    },
  };
}
