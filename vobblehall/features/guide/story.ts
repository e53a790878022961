import type { MeRecord } from '../../../records/city.ts';
import { cgGo } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { v3Btn } from '../../panel/kit.ts';
import { leadsSomewhere } from '../../panel/menu/menu.ts';
import { holding } from '../../panel/promises.ts';
import { $, el } from '../../shared/elements.ts';
import { findSite } from '../land/first-land.ts';
import { chapterOf, type GoalChapter, type GoalStep, goalsList } from './goals.ts';

/** Adds the card of the chapter that the player is in. */
export function storyCard(body: HTMLElement, me: MeRecord) {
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
    el('p', null, isOver ? theEnd : holding(chapter.text)),
    storyPath(chapters, at),
  );
  if (!isOver) card.append(stepRows(chapter.steps));
  body.append(card);
}

const theEnd = 'You made it: Wolf of Korl Street. Stay in the top 3 to keep winning AVAX every week.';

function storyPath(chapters: GoalChapter[], here: number) {
  const path = el('ol', 'cpath');
  for (const [index, { icon, title }] of chapters.entries()) {
    const place = el('li', markOf(index, here), icon);
    place.title = title;
    path.append(place);
  }
  return path;
}

/** How a chapter is marked on the way: done, now, or still ahead. */
export function markOf(chapter: number, here: number) {
  if (chapter === here) return 'n';
  return chapter < here ? 'd' : '';
}

/** Leads to where the player can work on a step; levels and coins come from the best move on Home. */
export function goToStep(screen: string) {
  if (screen === 'build') return findSite();
  if (screen === 'emp') ZEZO.sel = null;
  cgGo(screen);
  if (screen === 'emp') queueMicrotask(pointOut);
}

/** Home may have been open all the time: the best move blinks there. */
function pointOut() {
  const panel = $('cpanel');
  const meant = panel?.querySelector('.cmove');
  if (!panel || !meant) return;
  const middle = (box: DOMRect) => box.top + box.height / 2;
  const way = middle(meant.getBoundingClientRect()) - middle(panel.getBoundingClientRect());
  panel.scrollBy({ top: way, behavior: 'smooth' });
  meant.animate({ opacity: [0, 1, 0, 1] }, 900);
}

function stepRows(steps: GoalStep[]) {
  const list = el('ul', 'csteps');
  for (const { text, done, screen } of steps) {
    const row = el('li', done ? 'd' : null);
    row.append(el('i', null, done ? '✓' : null), el('span', null, text));
    if (!done && leadsSomewhere(screen)) v3Btn(row, 'Go', () => goToStep(screen), 'ghost');
    list.append(row);
  }
  return list;
}
