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

export function progressIn(container: HTMLElement) {
  return {
    step(index: number, text: string) {
      container.replaceChildren(el('p', null, text), stepList(STEPS, index));
    },
    fail(text: string) {
      container.replaceChildren(el('p', 'dn', text));
    },
  };
}
