/*
 * Plays a golf round in a dialog of its own. Pointer handlers set the aim and strike the ball, and
 * the drawing callback advances it before each picture, so the picture shows the latest position.
 * The end of the round sends the list of pulls to the server, and the answer moves the balance and
 * fills the closing message. Handlers, drawing and submission share the state, the ball and the
 * shots through the enclosing function.
 */
import {
  type Ball,
  hit,
  MOST_STROKES,
  type Pull,
  powerOf,
  roll,
  STEPS_PER_SECOND,
  teeOff,
} from '../../../../records/leisure/golf.ts';
import { courseOf } from '../../../../records/leisure/golf-courses.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { movingPicture, playWindow } from '../play-window.ts';
import { lieIn, toCourse } from './course-view.ts';
import { drawGreen } from './green.ts';
import { showBalance } from './purse.ts';
import { playedToday } from './today.ts';

/** Plays a round on the day's course. The server simulates the strokes again to check the result. */
export function playGolf(day: string) {
  const course = courseOf(day);
  const { dialog, scene, buttons, say, celebrate } = playWindow(course.name);
  const ball: Ball = teeOff(course);
  const shots: Pull[] = [];
  // Goes from 'lies' to 'rolls' with a stroke, and back when the ball stops. 'in' and 'over' are
  // final, and neither accepts another stroke.
  let state: 'lies' | 'rolls' | 'in' | 'over' = 'lies';
  let aim: Pull | undefined;
  let rollsSince = 0;
  let steps = 0;

  const canvas = movingPicture(scene, (surface, size) => {
    if (state === 'rolls') rollOn();
    const seconds = performance.now() / 1000;
    drawGreen(surface, size, { course, ball, aim, isIn: state === 'in', seconds });
  });
  const purse = showBalance(scene);
  v3Btn(buttons, 'Leave the course', () => dialog.close(), 'ghost');
  say('Pull back anywhere, and let go to putt');

  canvas.onpointerdown = ({ pointerId, clientX, clientY }) => {
    if (state !== 'lies') return;
    canvas.setPointerCapture(pointerId);
    canvas.onpointermove = (move) => {
      // Measured on every move, so the conversion still fits if the canvas changes size during a
      // drag.
      const lie = lieIn({ wide: canvas.clientWidth, high: canvas.clientHeight });
      aim = toCourse(lie, clientX - move.clientX, clientY - move.clientY);
    };
  };
  canvas.onpointerup = () => {
    canvas.onpointermove = null;
    const pull = aim;
    aim = undefined;
    // A tap without movement leaves no aim, and a pull without power is no stroke, so neither is
    // counted.
    if (!pull || !powerOf(pull) || state !== 'lies') return;
    hit(ball, pull);
    shots.push(pull);
    state = 'rolls';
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
    // The number of steps that should have been taken since the stroke. Half a second after it,
    // that is half of STEPS_PER_SECOND, whether few or many frames were drawn.
    const due = Math.floor(((performance.now() - rollsSince) / 1000) * STEPS_PER_SECOND);
    while (steps < due && state === 'rolls') {
      steps++;
      state = roll(ball, course);
    }
    if (state === 'in' || (state === 'lies' && shots.length === MOST_STROKES)) void finish(state === 'in');
  }

  async function finish(isIn: boolean) {
    // Set before the first await, so that no further stroke can begin while the answer is pending.
    // A holed ball keeps 'in', which tells drawGreen to leave it out.
    if (!isIn) state = 'over';
    sfx('ball');
    buttons.replaceChildren();
    const close = v3Btn(buttons, 'Back to the clubhouse', () => dialog.close());
    // The window's button stays locked until the request has ended, and is released after a
    // refusal too.
    close.disabled = true;
    try {
      const answer = await once('empire_golf', { p_day: day, p_shots: shots.map((shot) => [...shot]) });
      show(answer, isIn);
    } catch (error) {
      say(cErr(error));
    }
    close.disabled = false;
  }

  function show({ coins: amount, strokes }: { coins: number; strokes: number }, isIn: boolean) {
    playedToday({ golf: true });
    purse.move(amount);
    void purse.settle();
    sfx('cash');
    if (isIn && strokes <= 2) confetti();
    const inOne = strokes === 1 ? 'Hole in one!' : `In the hole in ${strokes} strokes!`;
    celebrate('⛳', isIn ? inOne : 'Out of strokes');
    say(`+${coins(amount)}`);
  }
}
