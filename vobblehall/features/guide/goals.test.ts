import { beforeEach, expect, test } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import type { Goal } from '../../../records/guide/goals.ts';
import { storeSignIn } from '../../core/player.ts';
import { V3P } from '../../panel/screens.ts';
import { chapterOf, goalsList, STORY } from './goals.ts';

const all = STORY.flatMap(({ steps }) => steps);

function chapterWithout(...open: Goal[]) {
  const goals = all.map(({ goal }) => goal).filter((goal) => !open.includes(goal));
  return chapterOf(goalsList({ goals } as MeRecord));
}

beforeEach(() => {
  for (const { screen } of all) V3P[screen] = () => {};
});

test('chapters are taken in order', () => {
  expect(chapterWithout('look', 'car')).toBe(1);
  expect(chapterWithout()).toBe(6);
});

test("a missing screen doesn't block the story, except for the final title", () => {
  delete V3P.look;
  delete V3P.top;
  expect(chapterWithout('look')).toBe(6);
  expect(chapterWithout('title')).toBe(5);
});

test("email players aren't asked to join a clan", () => {
  expect(chapterWithout('clan')).toBe(2);
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna', kind: 'email' });
  expect(chapterWithout('clan')).toBe(6);
});
