import type { StoryChapter, StoryStep } from '../../../../records/guide/story.ts';
import { toast } from '../../../core/message.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { finishChapter } from './finish.ts';
import { nextMove } from './next-move.ts';

export function openChapter(body: HTMLElement, chapter: StoryChapter, of: number) {
  const { n, title, icon, story, reward, done } = chapter;
  const card = el('section', 'cbox rich cchapter');
  card.append(
    el('small', null, `Chapter ${n} of ${of}`),
    el('h4', null, `${icon} ${title}`),
    el('em', 'gold', `+${coins(reward)}`),
    maxSays(story),
    stepRows(chapter),
  );
  if (done) {
    const badge = n === of ? ' + Story hero badge' : '';
    const text = `🎁 Finish chapter: +${pts(reward)} coins${badge}`;
    v3Btn(card, text, (button) => finishChapter(chapter, button), 'coin');
  }
  body.append(card);
}

export function maxSays(text: string) {
  const bubble = el('div', 'cmax');
  const speech = el('div');
  speech.append(el('small', null, 'Max, the city clerk'), el('p', null, text));
  bubble.append(el('i', null, '🐂'), speech);
  return bubble;
}

/** A chapter's steps. Open ones have a button that leads to them. */
export function stepRows({ steps, claimed }: StoryChapter) {
  const list = el('ul', 'csteps');
  for (const step of steps) {
    const row = el('li', step.done ? 'd' : null);
    const text = el('div');
    text.append(el('b', null, step.name));
    if (!claimed && !step.done) text.append(el('small', null, step.hint));
    row.append(el('i', null, step.done ? '✓' : null), text);
    if (!step.done) addStepButton(row, step);
    list.append(row);
  }
  return list;
}

function addStepButton(row: HTMLElement, step: StoryStep) {
  if (step.go !== 'plot' && !hasEntry(step.go)) return;
  const lead = (button: HTMLButtonElement) => {
    const { text, act = () => toast(text) } = nextMove(step);
    return act(button);
  };
  v3Btn(row, 'Show me', lead, 'ghost');
}
