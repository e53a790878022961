/*
 * Plays a whole join through the real button with canned server answers, and checks the one toast
 * that comes out of it.
 */
import { expect, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('joining a clan mentions its new AI players, even if news arrives before the answer', async () => {
  const boards = [[], later().answer];
  const { toasts } = await openCity({
    player: '@anna',
    answers: {
      clan_join: 'joined',
      clan_board: () => boards.shift(),
      clan_tags: [],
      clan_of_week: [],
      clan_requests: [],
      clan_members_live: Array(8).fill({}),
    },
  });
  const { clLoad } = await import('../../../core/page/page-calls.ts');
  const { readClans } = await import('./reading.ts');
  const { joinButton } = await import('./joining.ts');
  // Each load starts two reads but awaits the first alone, so the second is still under way when
  // joining goes on.
  clLoad.wrap('test', () => async () => {
    const read = readClans();
    void readClans(() => {});
    await read;
  });
  const buttons: HTMLButtonElement[] = [];
  const parent = { append: (button: HTMLButtonElement) => buttons.push(button), after() {} };
  // The card says 2 members, so the player alone would make 3. The 8 live members exceed that,
  // which adds the sentence about neighbours.
  joinButton(parent as never, { id: 1, name: 'Pocket Orchard', members: 2, open: true } as never);
  buttons[0]?.onclick?.({} as never);
  await vi.waitUntil(() => toasts.length);
  expect(toasts).toEqual(['Welcome to Pocket Orchard! Neighbours came along: you are 8 now.']);
});
