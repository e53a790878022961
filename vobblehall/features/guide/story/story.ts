import { START_COINS } from '../../../../records/empire.ts';
import type { StoryChapter, StoryState } from '../../../../records/guide/story.ts';
import { rpc } from '../../../core/backend.ts';
import { isByEmail, verified } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { MOVES } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { holding, type Promises } from '../../../panel/promises.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { cgNext } from '../next-goal.ts';
import { pathOf } from '../road.ts';
import { maxSays, openChapter, stepRows } from './chapters.ts';
import { storyMove, urgentMove } from './next-move.ts';

const STORY = cachedAnswer('story', () => rpc('empire_story_me'), { fresh: 0 });

/** Adds the story: a new player's first hour in the city, told by Max. */
export function install() {
  CERR.bad_chapter = 'That chapter does not exist.';
  CERR.story_locked = 'Finish the chapter before this one first.';
  CERR.steps_open = 'Finish every step of this chapter first.';
  CG_IT.story = {
    icon: '📖',
    title: 'Story',
    mark: 'NEW',
    subtitle: 'Your first hour: 5 chapters with rewards',
    groups: { earn: 30, compete: 40 },
  };
  V3P.story = storyPanel;
  // The other goals begin after the story.
  cgNext.wrap('story', (inner) => () => {
    const story = verified() && ZEZO.me?.story;
    if (!story) return inner();
    const { n, icon, steps } = story.chapter;
    const open = steps.filter(({ done }) => !done);
    return {
      icon,
      text: open[0]?.name ?? `Finish chapter ${n}: collect your coins`,
      go: () => showScreen('story'),
      chapter: { title: `Story ${n}/${story.of}`, done: steps.length - open.length, steps: steps.length },
    };
  });
  MOVES['first street'] = { place: 94, find: urgentMove };
  MOVES.story = { place: 100, find: storyMove };
}

function storyPanel(body: HTMLElement) {
  v3Head(body, '📖 Story', 'Your first hour in Korl Zezo, chapter by chapter');
  if (!verified())
    return showSignInPrompt(body, `Sign in first: you get ${pts(START_COINS)} free coins to start.`);
  const part = el('div', 'cstory');
  body.append(part);
  const failure = 'Could not load the story. Try again in a moment.';
  STORY.show(part, (story) => show(part, story), 'Loading…', failure);
}

function show(part: HTMLElement, { chapters, current, finished }: StoryState) {
  const position = finished ? chapters.length : current - 1;
  part.append(pathOf(chapters, position));
  if (finished) showEnd(part);
  for (const [at, chapter] of chapters.entries())
    if (at === position) openChapter(part, chapter, chapters.length);
    else part.append(chapterCard(chapter, chapters.length));
}

/** A finished chapter with its steps, or a locked one. */
function chapterCard(chapter: StoryChapter, of: number) {
  const { n, title, claimed, reward } = chapter;
  const card = el('section', `cbox cother${claimed ? '' : ' locked'}`);
  const head = el('header');
  const text = el('div');
  text.append(el('small', null, `Chapter ${n} of ${of}`), el('b', null, title));
  head.append(
    el('i', null, claimed ? '✅' : '🔒'),
    text,
    el('em', claimed ? 'up' : 'gold', claimed ? 'Done' : `+${coins(reward)}`),
  );
  card.append(head);
  if (claimed) card.append(stepRows(chapter));
  return card;
}

function showEnd(part: HTMLElement) {
  const card = el('section', 'cbox rich');
  const [next, links]: [Promises[number], Record<string, string>] = isByEmail()
    ? [
        { park: 'now open a theme park of your own', lakehouse: 'build your dream house at Korl Lakes' },
        { park: '🎢 My Zire Vivi', lakehouse: '🏡 Korl Lakes', quests: '🧭 Quests' },
      ]
    : [
        { wars: 'now go win districts with your clan', tourney: 'play the weekly tournaments' },
        { wars: '⚔️ Clan Wars', tourney: '🏆 Tournaments', quests: '🧭 Quests' },
      ];
  const done = 'You did it: you know every corner of Korl Zezo. The Story hero badge is yours.';
  card.append(maxSays(holding([done, next])));
  // The next step may not be possible right now, such as a tournament that is closed until Monday, so there are others.
  v3Btn(card, cgNext().text, () => cgNext().go());
  for (const [key, name] of Object.entries(links))
    if (hasEntry(key)) v3Btn(card, name, () => cgGo(key), 'ghost');
  part.append(card);
}
