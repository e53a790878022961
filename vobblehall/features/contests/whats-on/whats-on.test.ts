import { expect, test } from 'vitest';
import { currentEvents, eventSources } from '../../home-screen/happenings.ts';
import { startText } from './meetups.ts';
import { localTime, suggestedStart } from './planning.ts';

test.each([
  ['14:20', '15:00'],
  ['14:45', '15:00'],
  ['14:55', '16:00'],
  ['15:00', '16:00'],
  ['23:50', '01:00'],
])('at %s the next meetup is proposed for %s', (now, expected) => {
  expect(localTime(suggestedStart(Date.parse(`2026-12-24T${now}`))).slice(11)).toBe(expected);
});

test('a meetup that has begun is on', () => {
  const start = '2026-12-24T15:00:00Z';
  expect(startText(start, Date.parse(start))).toBe('On now');
  expect(startText(start, Date.parse(start) - 90 * 60_000)).toMatch(/Dec.* · in 1h 30m$/);
});

test('sorts events by place and time, and leaves out failing ones', async () => {
  const tell = (title: string, at?: number) => [{ icon: '', title, line: () => '', at }];
  Object.assign(eventSources, {
    always: () => tell('always'),
    later: async () => tell('later', 2),
    broken: async () => {
      throw new Error('offline');
    },
    soon: () => tell('soon', 1),
    season: () => tell('season', 4),
    clash: async () => tell('clash', 3),
  });
  const titles = (await currentEvents()).map(({ title }) => title);
  expect(titles).toEqual(['clash', 'season', 'soon', 'later', 'always']);
});
