import { el } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { stepList } from '../steps.ts';

const STEPS = [
  'Prepare the task',
  'Confirm in your wallet',
  `Wait for ${chainName()}`,
  'The agent works on it',
  'Result',
];

export function progressIn(place: HTMLElement) {
  return {
    step(index: number, text: string) {
      place.replaceChildren(el('p', null, text), stepList(STEPS, index));
    },
    fail(text: string) {
      place.replaceChildren(el('p', 'dn', text));
    },
  };
}
