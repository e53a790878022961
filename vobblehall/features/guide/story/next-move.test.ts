import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { storeSignIn } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { COINS } from '../../../panel/best-move.ts';
import { storyMove } from './next-move.ts';

const home = { name: 'Build a home', hint: 'A tent counts.', event: 'homes', go: 'build' };
const bell = { name: 'Ring the opening bell', hint: 'Loud.', event: 'ringBell', go: 'nyse' };
const level = { name: 'Reach level 3', hint: 'Build.', event: 'level', go: 'emp' };

type Given = { site?: boolean; balance?: number; tiles?: number; perks?: { ref_by: string } };

COINS.test = {
  place: 1,
  find: () => ({ icon: '', title: '', text: 'Here they are.', button: 'Take them' }),
};

test.each<[string, object[], Given, string | undefined, string]>([
  ['whose steps are done', [], {}, 'Collect 1,000 ¢', 'Max has your coins ready'],
  ['with something to do elsewhere', [bell, home], {}, 'Show me', 'Loud.'],
  ['with something to build and a place for it', [home], { site: true, balance: 2000 }, 'Show me', 'A tent'],
  [
    'on a plot that came with an invitation',
    [home],
    { site: true, balance: 2000, perks: { ref_by: '@Ben' } },
    'Show me',
    'next to @Ben',
  ],
  [
    'with something too dear',
    [home],
    { balance: 4000 },
    'Take them',
    'You need 1,000 ¢ more for it. Here they are.',
  ],
  ['with something that needs land', [home], { balance: 6000 }, 'Show me', 'a plot of its own'],
  ['without room', [home], { balance: 9000, tiles: 4 }, 'Show my empire', 'Sell what you need least'],
  ['that the best move tells more about', [level], {}, undefined, ''],
])('the way on in a chapter %s', (_, steps, { site = false, ...more }, button, text) => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  const open = steps.map((step) => ({ ...step, done: false }));
  const chapter = { n: 1, icon: '🔑', reward: 1000, done: !steps.length, steps: open };
  const me = { balance: 0, level: 1, tiles: 1, max_tiles: 4, ...more };
  const record = { ...me, story: { chapter, of: 5 } } as unknown as MeRecord;
  // There is a street beside the plot.
  const plot = { x: 30, y: 26, handle: '@anna', item: site ? null : 'lemonade' };
  const items = [{ code: 'tent', kind: 'home', cost: 2000, lvl: 1 }];
  Object.assign(ZEZO, {
    me: record,
    items,
    map: { '30,26': plot, '31,26': { x: 31, y: 26, handle: '@ben' } },
    dist: {},
  });
  const move = storyMove(record);
  expect(move?.button).toBe(button);
  expect(move?.text ?? '').toContain(text);
});
