import { expect, test } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('works stay in sight while a saved one is read, and are asked for again where that fails', async () => {
  const mine = { drafts: [], owned: [] };
  const { answers, calls } = await openCity({ player: '@anna', answers: { empire_cr_mine: mine } });
  const { CR, loadOwnWorks } = await import('../state.ts');
  const { saveWork } = await import('./saving.ts');
  await loadOwnWorks();
  const reading = later<Error>();
  Object.assign(answers, { empire_cr_mine: reading.answer, empire_cr_save: { id: 1 } });
  const saving = saveWork({ id: 1, name: 'Ducks' }, { kind: 'art', data: {}, picture: 'data:,' }, null);
  await expect.poll(() => calls.filter((call) => call === 'empire_cr_mine').length).toBe(2);
  expect(CR.mine).toEqual(mine);
  reading.send(new Error('503'));
  await saving;
  expect(CR.mine).toBeNull();
});
