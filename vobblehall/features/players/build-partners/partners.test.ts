import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('whoever has just heard that a friend lets them build there is offered to', async () => {
  const nobody = { partners: [], of: [], near: [] };
  const { answers } = await openCity({ player: '@ben', answers: { empire_partner_list: nobody } });
  let mail = 'nothing new';
  const news = await vi.importActual<object>('../../../core/news/news.ts');
  vi.doMock('../../../core/news/news.ts', () => ({ ...news, marksOf: () => mail }));
  const { PT, readPartners } = await import('./partners.ts');
  await readPartners();
  answers.empire_partner_list = { ...nobody, of: ['@Anna'] };
  mail = 'a friend';
  expect(await readPartners()).toBe(true);
  expect(PT.of).toEqual(['@Anna']);
});
