/*
 * Runs `saveWork` against scripted server answers: first around a reload of the work list, then
 * through a version conflict. Each test imports the module only after `openCity` has run.
 */
import { expect, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('works remain visible while a saved one is read, and reload after an error', async () => {
  const works = { drafts: [], owned: [] };
  const { answers, calls } = await openCity({ player: '@anna', answers: { empire_cr_mine: works } });
  const { CR, loadOwnWorks } = await import('../state.ts');
  const { saveWork } = await import('./saving.ts');
  await loadOwnWorks();
  const reading = later<Error>();
  // The list was loaded once above. From here, its next request stays pending until
  // `reading.send`.
  Object.assign(answers, { empire_cr_mine: reading.answer, empire_cr_save: { id: 1 } });
  const saving = saveWork({ id: 1, name: 'Ducks' }, { kind: 'art', data: {}, picture: 'data:,' }, null);
  await expect.poll(() => calls.filter((call) => call === 'empire_cr_mine').length).toBe(2);
  expect(CR.mine).toEqual(works);
  reading.send(new Error('503'));
  await saving;
  // The failed reload left the same list object in place, which `saveWork` takes as a sign to
  // clear it.
  expect(CR.mine).toBeNull();
});

test.each([
  ['over', { p_id: 1, p_version: null }],
  ['new', { p_id: null, p_version: null }],
  [null, undefined],
])('asks before replacing a version from another device: %s', async (choice, retry) => {
  const requests: object[] = [];
  const empire_cr_save = (request: object) => {
    requests.push(request);
    return requests.length > 1 ? { id: 1, version: 8 } : new Error('{"error":"work_changed"}');
  };
  // `vi.doMock` isn't hoisted and only affects later imports, so it has to precede the import of
  // `saving.ts`.
  vi.doMock('../../../shared/ask.ts', () => ({ askChoice: async () => choice }));
  await openCity({ player: '@anna', answers: { empire_cr_save } });
  const { saveWork } = await import('./saving.ts');
  const draft = { id: 1, name: 'Ducks', version: 3 };
  const saved = await saveWork(draft, { kind: 'art', data: {}, picture: 'data:,' }, null);
  // "over" keeps the id but drops the version, "new" drops both, and null sends no second request.
  expect(requests).toMatchObject([{ p_id: 1, p_version: 3 }, ...(retry ? [retry] : [])]);
  expect(saved).toEqual(retry ? { id: 1, name: 'Ducks', version: 8 } : null);
});
