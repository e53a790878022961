/*
 * Builds the buttons with which a player agrees with a call or reports it, and sends either answer
 * to the server. A button draws itself from marks stored on this device. A press goes through
 * `answer`, which changes the mark first and undoes it if the request fails. Marks are read when
 * the module loads and again before each write.
 */
import type { SharedCall } from '../../../../records/trading/calls.ts';
import { send } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { handle } from '../../../core/player.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { needName } from '../need-name.ts';
import { sender } from '../who-plays.ts';

const MILLISECONDS_ARMED = 3500;

/** Stores on this device which calls the player has agreed with or reported. */
function storedMarks(key: string) {
  let marks = ls<Record<number, 1>>(key, {});
  return {
    has: (id: number) => Boolean(marks[id]),
    set(id: number, isSet: boolean) {
      // Other tabs may have changed them.
      marks = ls(key, marks);
      if (isSet) marks[id] = 1;
      else delete marks[id];
      lss(key, marks);
    },
  };
}

const fired = storedMarks('korl-bsfired');
const reported = storedMarks('korl-bsrep');

/** Shows the player's answer at once, and reverts it if the server refuses. Needs the player's name. */
function answer(
  table: string,
  idea_id: number,
  column: 'voter' | 'reporter',
  mark: (isSet: boolean) => void,
) {
  if (!needName()) return;
  // Marking comes before the request, so a second press finds the call already marked while the
  // first is under way.
  mark(true);
  const { handle, device } = sender();
  send(table, { idea_id, handle, [column]: device }, 'return=minimal').catch((error) => {
    mark(false);
    toast(errText(error));
  });
}

export function fireButton({ id, fires, handle: author }: SharedCall) {
  const button = el('button', 'btn sm ghost bsfire');
  button.type = 'button';
  button.title = 'Agree with this call';
  let count = fires;
  const show = () => {
    button.textContent = `▲ ${count}`;
    button.ariaPressed = String(fired.has(id));
  };
  const mark = (isSet: boolean) => {
    fired.set(id, isSet);
    // With 5 fires, agreeing shows 6 at once, and a refusal brings it back to 5.
    count += isSet ? 1 : -1;
    show();
  };
  show();
  button.disabled = isOwn(author);
  button.onclick = () => {
    if (fired.has(id)) return;
    answer('brainstorm_fires', id, 'voter', mark);
  };
  return button;
}

/** Needs two presses, to prevent reports by accident. */
export function reportButton({ id }: SharedCall) {
  const button = el('button', 'bslink');
  button.type = 'button';
  let isArmed = false;
  const show = () => {
    button.disabled = reported.has(id);
    button.textContent = button.disabled ? 'Reported' : isArmed ? 'Tap again to report' : 'Report';
  };
  const arm = (now: boolean) => {
    isArmed = now;
    show();
  };
  const mark = (isSet: boolean) => {
    reported.set(id, isSet);
    // Disarming also redraws: the button now says "Reported", or after a refusal "Report", and
    // then needs two presses again.
    arm(false);
  };
  show();
  button.onclick = () => {
    if (!isArmed) {
      arm(true);
      // The timer passes `false` to `arm`, so a first press lapses after 3.5 seconds.
      setTimeout(arm, MILLISECONDS_ARMED, false);
      return;
    }
    answer('brainstorm_reports', id, 'reporter', mark);
  };
  return button;
}

export function isOwn(author: string) {
  return author.toLowerCase() === handle()?.toLowerCase();
}
