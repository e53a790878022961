import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('whoever has just heard that a friend lets them build there is offered to', async () => {
  const nobody = { partners: [], of: [], most: {}, near: [] };
  const { answers } = await openCity({ player: '@ben', answers: { empire_partner_list: nobody } });
  const { newsCame, noteMark } = await import('../../../core/news/news.ts');
  noteMark('mail', 'nothing new');
  const { install, PT, readPartners } = await import('./partners.ts');
  install();
  await readPartners();
  answers.empire_partner_list = { ...nobody, of: ['@Anna'] };
  newsCame(new Set(['mail']));
  const reading = readPartners();
  // The server tells of it once more when the page has heard it.
  newsCame(new Set(['mail']));
  expect(await reading).toBe(true);
  expect(PT.of).toEqual(['@Anna']);
});
