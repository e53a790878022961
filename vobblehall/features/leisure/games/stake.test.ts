/*
 * Checks the queue of `playNext` with a fake `fetch` that numbers its calls: two equal bets
 * sharing one request would give [1, 1].
 */
import { expect, test, vi } from 'vitest';
import { once } from '../../../core/backend.ts';
import { playNext } from './stake.ts';

test("playing again before a spin's answer arrives starts another one", async () => {
  let spins = 0;
  vi.stubGlobal('fetch', async () => Response.json(++spins));
  const spin = () => playNext(() => once('empire_slot', { p_bet: 100 }));
  expect(await Promise.all([spin(), spin()])).toEqual([1, 2]);
});
