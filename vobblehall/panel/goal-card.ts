import { cityLikes } from '../../records/players/likes.ts';
import { el } from '../shared/elements.ts';
import { pts } from '../shared/format.ts';
import { winsAvax } from '../shared/real.ts';
import { V3P } from './screens.ts';

/** The prizes for players without an account on X, who can't win AVAX. */
export const OTHER_PRIZES = `The three biggest empires carry the titles of the Street. The most liked city of each week wins a trophy and ${pts(cityLikes.prize)} coins.`;

/** Explains the goal of the game: the weekly race, if there is one, and the prizes. */
export function cgGoal(parent: HTMLElement) {
  const card = el('section', 'cbox rich cggoal');
  const [title, text] = !V3P.top
    ? ['🎯 Own the Street', 'Start with one plot and one shop. Its rent builds the next one.']
    : winsAvax()
      ? [
          '🎯 Win the weekly race',
          'Every week starts equal. The most progress and play time wins AVAX, at any level. AVAX prizes are for accounts with X.',
        ]
      : [
          '🎯 Win a title of the Street',
          OTHER_PRIZES + (SETTINGS.avaxPrizes ? ' AVAX prizes are for accounts with X.' : ''),
        ];
  card.append(el('small', null, 'The goal'), el('h4', null, title), el('p', null, text));
  parent.append(card);
}
