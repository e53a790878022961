import '../../../../page/look/agents/steps.css';
import { el } from '../../../shared/elements.ts';

const STEPS = [
  'Prepare the task',
  'Confirm in your wallet',
  'Wait for Avalanche',
  'The agent works on it',
  'Your answer',
];

/** Shows in a place how far a hire is. */
export function progressIn(place: HTMLElement) {
  return {
    step(index: number, text: string) {
      const list = el('ol', 'cxsteps');
      for (const [number, name] of STEPS.entries())
        list.append(el('li', number < index ? 'done' : number === index ? 'on' : null, name));
      place.replaceChildren(el('p', null, text), list);
    },
    fail(text: string) {
      place.replaceChildren(el('p', 'dn', text));
    },
  };
}
