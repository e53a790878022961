/*
 * Runs a golf round inside a page box, from the first pull to the payout. A drag sets the aim,
 * letting go hits the ball and records the pull, and the drawing callback moves the ball on. When
 * the ball is in the hole or the strokes are used up, the recorded pulls go to the server, whose
 * answer sets the reward. The state variable keeps the order: a stroke is accepted only while the
 * ball lies still.
 */
import {
  type Ball,
  hit,
  MAX_STROKES,
  type Pull,
  powerOf,
  roll,
  STEPS_PER_SECOND,
  teeOff,
} from '../../../../records/leisure/golf.ts';
import { courseOf } from '../../../../records/leisure/golf-courses.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import type { Answer } from '../../../core/procedures.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { counted } from '../../../shared/format.ts';
import { movingPicture } from '../play-window.ts';
import { gameBalance } from './game-balance.ts';
import { gameBox } from './game-box.ts';
import { drawGreen, WIDTH } from './green.ts';
import { playedToday } from './today.ts';

/** A round on the day's course. The server simulates the strokes again to check the result. */
export function golfRound(day: string) {
  const course = courseOf(day);
  const { box, scene, buttons, say } = gameBox();
  scene.classList.add('green');
  const ball: Ball = teeOff(course);
  const shots: Pull[] = [];
  let state: 'lies' | 'rolls' | 'in' | 'over' = 'lies';
  let aim: Pull | undefined;
  let rollsSince = 0;
  let steps = 0;

  const canvas = movingPicture(scene, (surface, size) => {
    if (state === 'rolls') rollOn();
    const seconds = performance.now() / 1000;
    drawGreen(surface, size, { course, ball, aim, isIn: state === 'in', seconds });
  });
  const balance = gameBalance();
  say('Strokes: 0');

  canvas.onpointerdown = ({ pointerId, clientX, clientY }) => {
    if (state !== 'lies') return;
    canvas.setPointerCapture(pointerId);
    canvas.onpointermove = (move) => {
      const scale = canvas.clientWidth / WIDTH;
      const [right, down] = [clientX - move.clientX, clientY - move.clientY];
      // Screen pixels become whole course units, pointing against the drag. On a canvas 320 wide
      // the scale is 0.5, so dragging 50 pixels to the left gives 100 to the right. The rounded
      // pull is both played here and sent, so the two simulations start from the same numbers.
      aim = [Math.round(right / scale), Math.round(down / scale)];
    };
  };
  canvas.onpointerup = () => {
    canvas.onpointermove = null;
    const pull = aim;
    // Cleared before the checks, so that a pull too weak to count does not stay on screen.
    aim = undefined;
    if (!pull || !powerOf(pull) || state !== 'lies') return;
    hit(ball, pull);
    shots.push(pull);
    state = 'rolls';
    // The start time and the step count belong together: rollOn compares the steps taken with the
    // time since this stroke.
    rollsSince = performance.now();
    steps = 0;
    sfx('click');
    say(`Strokes: ${shots.length}`);
  };
  canvas.onpointercancel = () => {
    canvas.onpointermove = null;
    aim = undefined;
  };

  /** Simulates the ball in fixed time steps, independent of the frame rate. */
  function rollOn() {
    const due = Math.floor(((performance.now() - rollsSince) / 1000) * STEPS_PER_SECOND);
    // A late frame catches up on the steps it missed, and the loop ends early once the ball stops
    // or drops.
    while (steps < due && state === 'rolls') {
      steps++;
      state = roll(ball, course);
    }
    // Runs once per round, as the state is no longer 'rolls' afterwards. A ball that drops on the
    // last stroke counts as in.
    if (state === 'in' || (state === 'lies' && shots.length === MAX_STROKES)) finish(state === 'in');
  }

  function finish(isIn: boolean) {
    if (!isIn) state = 'over';
    void submit(isIn);
  }

  async function submit(isIn: boolean) {
    // Removes the retry button while a request is under way.
    buttons.replaceChildren();
    balance.hold();
    try {
      show(await once('empire_golf', { p_day: day, p_shots: shots.map((shot) => [...shot]) }), isIn);
    } catch (error) {
      say(cErr(error));
      // The round is over, and stays until the player leaves the page.
      v3Btn(buttons, 'Try again', () => submit(isIn));
    }
    void balance.settle();
  }

  function show({ coins: amount, strokes }: Answer<'empire_golf'>, isIn: boolean) {
    balance.move(amount);
    sfx('cash');
    if (isIn && strokes <= 2) confetti();
    const inHole = strokes === 1 ? '⛳ HOLE IN ONE!' : `⛳ In the hole in ${counted(strokes, 'stroke')}!`;
    say(isIn ? `${inHole} +${coins(amount)}` : `Out of strokes · +${coins(amount)}`);
    playedToday({ golf: true });
  }

  return { box, isBegun: () => shots.length > 0 };
}
