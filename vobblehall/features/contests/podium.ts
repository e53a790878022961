import { avaEl } from '../../core/identity/avatar.ts';
import { v5ShowProfile } from '../../map/showing.ts';
import { el } from '../../shared/elements.ts';

export interface Step {
  /** A medal, or a title with its icon. */
  mark: string;
  handle?: string | undefined;
  /** The player's result, or that the place is free. */
  text: string;
  under?: string;
}

/** The three best players, with the first in the middle. `show` opens a profile, beside the map by default. */
export function podium(
  [first, second, third]: [Step, Step, Step],
  show: (handle: string) => void = v5ShowProfile,
) {
  const steps = el('div', 'cpodium');
  for (const { mark, handle, text, under } of [second, first, third]) {
    const step = el('button');
    step.type = 'button';
    step.append(el('span', null, mark));
    if (handle) step.append(avaEl(handle), nameOf(handle));
    else step.append(el('i', 'ava', '?'));
    step.append(el('small', null, text));
    if (under) step.append(el('small', null, under));
    step.disabled = !handle;
    if (handle) step.onclick = () => show(handle);
    steps.append(step);
  }
  return steps;
}

/** Player names are never translated. */
export function nameOf(handle: string) {
  const name = el('b', null, handle);
  name.translate = false;
  return name;
}
