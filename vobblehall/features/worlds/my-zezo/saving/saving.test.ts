import { expect, test, vi } from 'vitest';
import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';
import { later, openCity } from '../../../../map/sync/city-for-tests.ts';

const road = (y: number): MyZezoCell => [1, y, 'road', 0];

test('what was built while a save was under way stays on the device of whoever logs out', async () => {
  const save = later<object>();
  const own = { handle: '@Anna', mine: true, version: 1, saves: [], size: 20, score: 0, ms_done: [] };
  const { kept } = await openCity({
    player: '@Anna',
    answers: { empire_mycity_get: { ...own, data: { c: [] } }, empire_mycity_save: () => save.answer },
  });
  const changes = () => JSON.parse(kept.get('korl-my-zezo') ?? '{}').changes;
  const { layOut } = await import('../state.ts');
  const { mcSaveSoon, saveCity } = await import('./saving.ts');
  const { readOwn, startAnew } = await import('../loading.ts');
  await readOwn();
  layOut([road(1)], []);
  const saving = saveCity();
  await vi.waitFor(() => expect(changes()).toHaveLength(1));
  layOut([road(1), road(2)], []);
  mcSaveSoon();
  startAnew();
  save.send({ version: 2, milestones: [], score: 1 });
  await saving;
  expect(changes()).toHaveLength(2);
});
