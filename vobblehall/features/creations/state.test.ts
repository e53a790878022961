/*
 * Tests how overlapping loads of the player's own works settle. The fake backend holds each
 * request for works open in `answers`, in the order of the calls, so a test can answer them in
 * another order. Other requests get null at once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { storeSignIn } from '../../core/player.ts';
import { CR, loadOwnWorks } from './state.ts';

let answers: ((works: unknown) => void)[] = [];
beforeEach(() => {
  answers = [];
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna', kind: 'email', avatar: null });
});

vi.mock('../../core/backend.ts', () => ({
  rpc: (name: string) =>
    new Promise((answer) => (name === 'empire_cr_mine' ? answers.push(answer) : answer(null))),
}));

test("a late answer doesn't replace a newer one", async () => {
  const reading = Promise.all([loadOwnWorks(), loadOwnWorks()]);
  const drafts = [{ id: 1, thumb: '' }];
  answers[1]?.({ drafts, owned: [] });
  await expect.poll(() => CR.mine?.drafts).toHaveLength(1);
  // The first request is answered last, and its empty list must be dropped.
  answers[0]?.({ drafts: [], owned: [] });
  await reading;
  expect(CR.mine?.drafts).toHaveLength(1);
});

test("works remain visible if they can't be reloaded", async () => {
  CR.mine = null;
  const reading = Promise.all([loadOwnWorks(), loadOwnWorks()]);
  // The newer request fails, so the older answer must still be accepted.
  answers[1]?.(null);
  answers[0]?.({ drafts: [{ id: 1, thumb: '' }], owned: [] });
  await reading;
  expect(CR.mine).toMatchObject({ drafts: [{ id: 1 }] });
  const failing = loadOwnWorks();
  answers[2]?.(null);
  await failing;
  expect(CR.mine).toMatchObject({ drafts: [{ id: 1 }] });
});
