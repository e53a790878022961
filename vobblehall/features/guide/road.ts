import type { MeRecord } from '../../../records/city.ts';
import { v3Btn } from '../../panel/kit.ts';
import { hasEntry } from '../../panel/menu/menu.ts';
import { holding, type Promises } from '../../panel/promises.ts';
import { el } from '../../shared/elements.ts';
import { goToStep } from './go-to-step.ts';
import { chapterOf, type GoalStep, goalsList } from './goals.ts';

export function roadCard(body: HTMLElement, me: MeRecord) {
  const chapters = goalsList(me);
  const at = chapterOf(chapters);
  const number = Math.min(at + 1, chapters.length);
  const chapter = chapters[number - 1];
  if (!chapter) return;
  const isOver = at === chapters.length;
  const card = el('section', 'cbox rich');
  card.append(
    el('small', null, `Your story · chapter ${number} of ${chapters.length}`),
    el('h4', null, `${chapter.icon} ${chapter.title}`),
    el('p', null, holding(isOver ? ending : chapter.text)),
    pathOf(chapters, at),
  );
  if (!isOver) card.append(stepRows(chapter.steps));
  body.append(card);
}

const ending: Promises = [
  'You made it: Wolf of Korl Street.',
  { prizes: 'stay in the top 3 to keep winning AVAX every week' },
];

/** The icons of all chapters in a row, with the current one marked. */
export function pathOf(chapters: { icon: string; title: string }[], current: number) {
  const path = el('ol', 'cpath');
  for (const [index, { icon, title }] of chapters.entries()) {
    const item = el('li', chapterClass(index, current), icon);
    item.title = title;
    path.append(item);
  }
  return path;
}

/** The class for a chapter: done, current, or still ahead. */
export function chapterClass(chapter: number, current: number) {
  if (chapter === current) return 'n';
  return chapter < current ? 'd' : '';
}

function stepRows(steps: GoalStep[]) {
  const list = el('ul', 'csteps');
  for (const { text, done, screen } of steps) {
    const row = el('li', done ? 'd' : null);
    row.append(el('i', null, done ? '✓' : null), el('span', null, text));
    if (!done && hasEntry(screen)) v3Btn(row, 'Go', () => goToStep(screen), 'ghost');
    list.append(row);
  }
  return list;
}
