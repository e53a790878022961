import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';
import type { AgentTask } from './tasks.ts';

afterEach(() => vi.unstubAllGlobals());

test("an adviser's answers are stored per account on a shared device", async () => {
  await openCity({ player: '@Ada' });
  const { storeSignIn } = await import('../../../core/player.ts');
  const { changeTask, saved, saveT } = await import('./tasks.ts');
  const play = (handle: string) => storeSignIn({ handle } as Parameters<typeof storeSignIn>[0]);
  saveT({ ref: 'a', pay: {} } as AgentTask);
  play('@ben');
  expect(saved()).toEqual([]);
  saveT({ ref: 'b', pay: {} } as AgentTask);
  changeTask('a', { paid: true });
  play('@ada');
  expect(saved()).toMatchObject([{ ref: 'a', paid: true }]);
});
