import type { StoryChapter } from '../../../records/guide/story.ts';
import { tileRow } from '../../panel/menu/menu.ts';
import { homePlaces } from './home.ts';

function entries() {
  return [
    { key: 'wars', title: 'Clan Wars', press: globalThis.__warsOpen },
    { key: 'tourney', title: 'Tournaments' },
    { key: 'quests', title: 'Quests' },
    { key: 'story', title: 'Story' },
  ];
}

/** Adds links to all competitions, with the player's progress in the story. Clan Wars open their map directly. */
export function install() {
  homePlaces.compete = (part, { story }) => {
    const row = tileRow('cphub', entries());
    if (!row) return;
    part.append(row);
    const line = row.querySelector('[data-hub="story"] small');
    if (line) line.textContent = story ? lineOf(story.chapter) : 'Story hero ✓';
  };
}

function lineOf({ n, steps }: StoryChapter) {
  const open = steps.find(({ done }) => !done);
  return `Chapter ${n}: ${open?.name ?? 'collect your coins'}`;
}
