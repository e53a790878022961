import { expect, test, vi } from 'vitest';
import { once } from '../../../core/backend.ts';
import { playNext } from './stake.ts';

test('whoever leaves a spin before its answer has come, and plays again, gets another one', async () => {
  let spins = 0;
  vi.stubGlobal('fetch', async () => Response.json(++spins));
  const spin = () => playNext(() => once('empire_slot', { p_bet: 100 }));
  expect(await Promise.all([spin(), spin()])).toEqual([1, 2]);
});
