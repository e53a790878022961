import { isX, verified } from '../core/player.ts';
import { el } from '../shared/elements.ts';
import { V3P } from './screens.ts';

/** Tells what the game is about: the weekly race, once there is one, and what in it the player can win. */
export function cgGoal(parent: HTMLElement) {
  const card = el('section', 'cbox rich cggoal');
  const [title, text] = !V3P.top
    ? ['🎯 Own the Street', 'Start with one plot and one shop. Its rent builds the next one.']
    : verified() && !isX()
      ? [
          '🎯 Win a title of the Street',
          'Every week starts equal. The three with the most progress and play time carry its titles for everybody to see.',
        ]
      : [
          '🎯 Win the weekly race',
          'Every week starts equal. The most progress and play time wins AVAX, at any level. AVAX prizes are for accounts with X.',
        ];
  card.append(el('small', null, 'The goal'), el('h4', null, title), el('p', null, text));
  parent.append(card);
}
