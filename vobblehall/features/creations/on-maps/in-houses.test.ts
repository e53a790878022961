/*
 * Follows the works offered to the house builder from a failed read through an empty collection to
 * a new purchase.
 */
import { expect, test, vi } from 'vitest';
import { rpc } from '../../../core/backend.ts';
import { storeSignIn } from '../../../core/player.ts';
import { worksForHouses } from '../../houses/builder/own-works.ts';
import { loadOwnWorks } from '../state.ts';
import { install } from './in-houses.ts';

vi.mock(import('../../../core/backend.ts'), async (original) => ({ ...(await original()), rpc: vi.fn() }));

test('a work that was bought before its wallet was linked can hang in the house soon after', async () => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna', kind: 'email', avatar: null });
  install();
  // A failed read has to reject, as an empty list would look as if the player owned nothing.
  vi.mocked(rpc).mockRejectedValue(new Error('offline'));
  await expect(worksForHouses()).rejects.toThrow();
  const own = (...owned: object[]) => vi.mocked(rpc).mockResolvedValue({ drafts: [], owned } as never);
  own();
  await loadOwnWorks();
  expect(await worksForHouses()).toEqual([]);
  own({ id: 7, kind: 'art', name: 'Ducks', data: {}, thumb: '/7' });
  // A minute is well beyond the ten seconds for which the list is cached, so the works are read
  // again.
  vi.setSystemTime(Date.now() + 60_000);
  expect(await worksForHouses()).toMatchObject([{ id: 7, name: 'Ducks' }]);
});
