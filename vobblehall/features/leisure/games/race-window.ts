/*
 * Runs a street race in a window. The start lights and the request run side by side, and the cars
 * set off when both are done. The answer fixes the time of each car, so the drawing only plays out
 * a result that is already known. The balance is held from the start and settled at the end, after
 * a refusal as well.
 */
import '../../../../page/look/leisure/arcade.css';
import { type Race, raceRules } from '../../../../records/leisure/races.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { movingPicture, pause, playWindow } from '../play-window.ts';
import { showBalance } from './purse.ts';
import { finishOf, placeAt } from './race-run.ts';
import { playNext, stakeChoice } from './stake.ts';
import { drawRace, type RaceCar } from './street.ts';
import { playedToday, TODAY } from './today.ts';

/** The rivals' cars. Each appears only once, and never the player's own model. */
const GARAGE = ['sports', 'taxi', 'suv', 'super', 'sedan', 'pickup', 'lux'];
/**
 * Seconds that the picture runs on after the last car has finished.
 */
const REST = 0.9;
/** Milliseconds between two lights. */
const LIGHTS = 420;

/**
 * The player always comes first, as follow relies on index 0. With a 'taxi' the rivals get
 * 'sports', 'suv' and 'super', the first three models left.
 */
export function startingGrid(model: string, names = ['Turbo Tom', 'Nitro Nina', 'Rocket Rick']): RaceCar[] {
  const others = GARAGE.filter((code) => code !== model);
  const own = { model, name: 'You', at: 0 };
  return [own, ...names.map((name, index) => ({ model: others[index] as string, name, at: 0 }))];
}

export function race(model: string) {
  const { scene, buttons, wayOut, run, say, tell, celebrate } = playWindow('Street race');
  let cars = startingGrid(model);
  let running: { race: Race; began: number } | undefined;
  let middle = 1.2;
  movingPicture(scene, (surface, size) => {
    if (running) follow(running.race, (performance.now() - running.began) / 1000);
    drawRace(surface, size, cars, middle);
  });
  const purse = showBalance(scene);
  const lights = el('div', 'clights');
  lights.append(el('i'), el('i'), el('i'));
  scene.append(lights);
  const stake = stakeChoice(raceRules.stakes);
  v3Btn(buttons, '🏁 Race!', go);
  wayOut();
  buttons.before(stake.choice);
  tellLeft();

  function tellLeft() {
    say(`${counted(raceRules.aDay - (TODAY.d?.races ?? 0), 'race')} left today`);
  }

  /** Keeps the leader and the player in view. */
  function follow({ times }: Race, seconds: number) {
    for (const [index, car] of cars.entries()) car.at = placeAt(seconds, times[index] ?? 0, index);
    const first = Math.max(...cars.map(({ at }) => at));
    // Halfway between the leader and the player, plus 0.4: a leader at 10 and a player at 6 give
    // 8.4. The maximum keeps the view from ever sliding back.
    middle = Math.max(middle, (first + (cars[0]?.at ?? 0)) / 2 + 0.4);
  }

  async function go() {
    const bet = stake.chosen();
    run(true);
    purse.hold();
    scene.querySelector('.cprize')?.remove();
    // Without a running race the cars stay on the grid while the lights count down.
    running = undefined;
    middle = 1.2;
    cars = startingGrid(model);
    // Not awaited yet, so the request can use the 1260 milliseconds of the lights.
    const started = countDown();
    try {
      const answer = await playNext(() => once('empire_race', { p_bet: bet }));
      await started;
      // The stake leaves the shown balance at the start and the winnings join it in show: a bet of
      // 100 that wins 250 moves it by -100, then +250.
      purse.move(-bet);
      cars = startingGrid(model, answer.rivals);
      running = { race: answer, began: performance.now() };
      say('Go!');
      sfx('moon');
      // Waits for the slowest car. A time of 39 takes 3.25 seconds, so with the rest this is 4150
      // milliseconds.
      await pause(1000 * (finishOf(Math.max(...answer.times)) + REST));
      show(answer, bet);
    } catch (error) {
      // Otherwise the start lights would continue after a refusal.
      await started;
      tell(cErr(error));
      sfx('bear');
    }
    // Drops the classes that countDown has added, so the next race starts with dark lights.
    lights.className = 'clights';
    void purse.settle();
    run(false);
  }

  async function countDown() {
    for (const step of ['one', 'two', 'three']) {
      lights.classList.add(step);
      sfx('click');
      await pause(LIGHTS);
    }
    lights.classList.add('go');
  }

  function show({ pos, win }: Race, bet: number) {
    // Counted before tellLeft, which reads the same number.
    playedToday({ races: (TODAY.d?.races ?? 0) + 1 });
    tellLeft();
    purse.move(win);
    // Getting just the stake back does not count as a gain, so it has the sound of a loss.
    sfx(win > bet ? 'cash' : 'bear');
    if (pos === 1) confetti();
    const title = pos === 1 ? 'You win!' : `You finished #${pos}`;
    celebrate(pos === 1 ? '🏆' : '🏁', title);
    // With a bet of 100, a win of 250 shows the gain, 100 the returned stake, 50 the part that
    // came back, and 0 the consolation.
    if (win > bet) say(`+${coins(win)}`);
    else if (win === bet) say('Your stake came back.');
    else say(win ? `${coins(win)} of ${coins(bet)} came back.` : 'Better luck next time');
  }
}
