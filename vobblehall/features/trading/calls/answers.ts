import type { SharedCall } from '../../../../records/trading/calls.ts';
import { send } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { device, handle, verified } from '../../../core/player.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { needName } from '../need-name.ts';

const MILLISECONDS_ARMED = 3500;

/** What this device has agreed with, and what it has reported, by the calls' numbers. */
function marksUnder(key: string) {
  const marks = ls<Record<number, 1>>(key, {});
  return {
    has: (id: number) => Boolean(marks[id]),
    set(id: number, isSet: boolean) {
      if (isSet) marks[id] = 1;
      else delete marks[id];
      lss(key, marks);
    },
  };
}

const fired = marksUnder('korl-bsfired');
const reported = marksUnder('korl-bsrep');

function me() {
  return verified() ? null : device();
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
    count += isSet ? 1 : -1;
    show();
  };
  show();
  button.disabled = isOwn(author);
  button.onclick = () => {
    if (fired.has(id)) return;
    needName();
    mark(true);
    send('brainstorm_fires', { idea_id: id, handle: handle(), voter: me() }, 'return=minimal').catch(
      (error) => {
        mark(false);
        toast(errText(error));
      },
    );
  };
  return button;
}

/** Takes two presses, so that nobody reports by accident. */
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
    arm(false);
  };
  show();
  button.onclick = () => {
    if (!isArmed) {
      arm(true);
      setTimeout(arm, MILLISECONDS_ARMED, false);
      return;
    }
    needName();
    mark(true);
    send('brainstorm_reports', { idea_id: id, handle: handle(), reporter: me() }, 'return=minimal').catch(
      (error) => {
        mark(false);
        toast(errText(error));
      },
    );
  };
  return button;
}

export function isOwn(author: string) {
  return author.toLowerCase() === handle()?.toLowerCase();
}
