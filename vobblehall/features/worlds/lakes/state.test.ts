import { beforeEach, expect, test, vi } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import type { LakesData } from '../../../../records/worlds/lakes/lakes.ts';
import { createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { pictureListeners, workPicture } from '../../houses/drawing/works.ts';
import { KORL_LAKES, LK, lkData, lkLoad } from './state.ts';

vi.mock(import('../../../core/backend.ts'), async (original) => ({ ...(await original()), rpc: vi.fn() }));

const answer: LakesData = {
  lots: [
    {
      id: 3,
      owner: '@anna',
      mine: false,
      spent: 100,
      placed: null,
      changed: null,
      design: { w: [[1, 1, 'h']] },
    },
  ],
  works: {},
  price: 100,
  usd: 0.03,
  at: '2030-01-01',
};

beforeEach(() => {
  Object.assign(LK, createAnswerCache());
});

test('houses stay if the server omits them as unchanged, and disappear when removed', async () => {
  const request = vi.mocked(rpc);
  request.mockResolvedValueOnce(answer as never);
  await lkLoad(true);
  const { design, ...rest } = answer.lots[0] as (typeof answer.lots)[number];
  request.mockResolvedValueOnce({ ...answer, lots: [{ ...rest, spent: 120 }] } as never);
  await lkLoad(true);
  expect(request).toHaveBeenLastCalledWith('empire_hl_all', { p_since: answer.at });
  expect(lkData(3)).toEqual({ ...rest, spent: 120, design });
  request.mockResolvedValueOnce({ ...answer, lots: [{ ...rest, design: null }] } as never);
  await lkLoad(true);
  expect(lkData(3)?.design).toBeNull();
});

test('the map redraws the houses after they were cleared, but not without changes', async () => {
  ZEZO.world = KORL_LAKES;
  let rebuilds = 0;
  tileCard.after('test', () => rebuilds++);
  vi.mocked(rpc).mockResolvedValue(answer as never);
  for (const forget of [false, false, true]) {
    if (forget) Object.assign(LK, createAnswerCache());
    await lkLoad(true);
  }
  expect(rebuilds).toBe(2);
});

test('sold pictures leave the wall, and removed ones can hang there again', async () => {
  vi.stubGlobal(
    'Image',
    class {
      complete = true;
      naturalWidth = 1;
    },
  );
  const drawn = vi.fn();
  pictureListeners.add(drawn);
  const design: HouseDesign = { w: [[1, 1, 'h']], o: [[1, 1, 'h', 'artw', 7]] };
  const [lot] = answer.lots as [LakesData['lots'][number]];
  const hung = { ...answer, lots: [{ ...lot, design }], works: { 7: '/seven', 8: '/eight' } };
  vi.mocked(rpc).mockResolvedValueOnce(hung as never);
  await lkLoad(true);
  expect([7, 8].map((work) => Boolean(workPicture(work)))).toEqual([true, true]);
  vi.mocked(rpc).mockResolvedValueOnce({ ...hung, works: {} } as never);
  await lkLoad(true);
  expect([7, 8].map((work) => Boolean(workPicture(work)))).toEqual([false, true]);
  expect(drawn).toHaveBeenCalledOnce();
});
