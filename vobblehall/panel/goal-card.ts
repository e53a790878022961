import { el } from '../shared/elements.ts';
import { V3P } from './screens.ts';

/** Tells what the game is about: the weekly race, once there is one. */
export function cgGoal(parent: HTMLElement) {
  const card = el('section', 'cbox rich cggoal');
  const [title, text] = V3P.top
    ? [
        '🎯 Win the weekly race',
        'Every week starts equal. The most progress and play time wins AVAX, at any level.',
      ]
    : ['🎯 Own the Street', 'Start with one plot and one shop. Its rent builds the next one.'];
  card.append(el('small', null, 'The goal'), el('h4', null, title), el('p', null, text));
  parent.append(card);
}
