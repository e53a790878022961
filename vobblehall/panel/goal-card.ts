import { el } from '../shared/elements.ts';

/** Tells what the game is about. */
export function cgGoal(parent: HTMLElement) {
  const card = el('section', 'cbox rich cggoal');
  const text = 'Every week starts equal. The most progress and play time wins AVAX, at any level.';
  card.append(el('small', null, 'The goal'), el('h4', null, '🎯 Win the weekly race'), el('p', null, text));
  parent.append(card);
}
