import { JOB_KEYS, type JobKey } from '../../../../../records/agents/work.ts';
import { el } from '../../../../shared/elements.ts';
import { JOBS } from '../jobs.ts';

export function jobButtons(parent: HTMLElement, now: JobKey | undefined, choose: (job: JobKey) => void) {
  const grid = el('div', 'cajobs');
  grid.role = 'group';
  grid.ariaLabel = 'Jobs';
  for (const key of JOB_KEYS) {
    const { icon, title, text } = JOBS[key];
    const button = el('button', key === now ? 'on' : null);
    button.type = 'button';
    button.title = text;
    button.ariaPressed = String(key === now);
    button.append(el('span', 'qi', icon), el('span', null, key === 'collector' ? 'Rent' : title));
    button.onclick = () => {
      if (key !== now) choose(key);
    };
    grid.append(button);
  }
  parent.append(grid);
}
