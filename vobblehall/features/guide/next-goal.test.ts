import { expect, test } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { V3P } from '../../panel/screens.ts';
import { STORY } from './goals.ts';
import { cgNext } from './next-goal.ts';
import * as story from './story/story.ts';

test('the next goal is a step of the story, then of the chapters to the top', () => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  const all = STORY.flatMap(({ steps }) => steps);
  for (const { screen } of all) V3P[screen] = () => {};
  story.install();
  const nextOf = (record: object) => {
    ZEZO.me = record as MeRecord;
    const { text, chapter } = cgNext();
    return [text, chapter && `${chapter.title} ${chapter.done}/${chapter.steps}`];
  };
  const steps = [
    { name: 'Choose your look', done: true },
    { name: 'Say hello in the chat', done: false },
  ];
  const inStory = (now: object[]) => ({
    story: { of: 5, chapter: { n: 3, icon: '👋', steps: now } },
    goals: [],
  });
  expect(nextOf(inStory(steps))).toEqual(['Say hello in the chat', 'Story 3/5 1/2']);
  expect(nextOf(inStory(steps.slice(0, 1)))).toEqual([
    'Finish chapter 3: collect your coins',
    'Story 3/5 1/1',
  ]);
  const goals = all.map(({ goal }) => goal);
  expect(nextOf({ goals: goals.slice(0, 4) })).toEqual(['Pick your look', 'Shop owner 1/3']);
  expect(nextOf({ goals })).toEqual(['You are the Wolf of Korl Street. Stay in the top 3!', undefined]);
});
