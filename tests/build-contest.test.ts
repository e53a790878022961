import { expect, test } from 'vitest';
import type { ContestWeek } from '../records/contests/build-contest.ts';
import { openGame } from './game.ts';
import { openCentre, press, pressExactly, tokenOf, waitForMessage } from './player.ts';

const game = openGame();
const p_thumb =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a player enters an animation on their phone, and a friend sees it move and votes for it', async () => {
  const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
  const page = await game.visit('/', { ...phone, as: '@maker' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const token = await tokenOf(page);
  const open = () => page.evaluate(() => __zezoApi?.panel('contest'));
  await open();
  await press(page, 'Enter a creation');
  await waitForMessage(page, 'Make something in the Builder Centre first.');
  const p_data = { cat: 'anim', anim: { n: 2, fps: 4 } };
  const work = { p_kind: 'nft', p_name: 'Two ducks', p_data, p_thumb };
  await game.ask('/rest/v1/rpc/empire_cr_save', work, token);
  await press(page, 'Enter a creation');
  await page.getByRole('dialog').getByRole('button', { name: 'Two ducks' }).click();
  await page.locator('#cpanel').getByText('Your entry').waitFor();

  const friend = await game.visit('/', { as: '@voter' });
  await friend.waitForFunction(() => __zezoApi?.zezo().me);
  await friend.evaluate(() => __zezoApi?.panel('contest'));
  await friend.locator('#cpanel .strip').waitFor();
  await press(friend, /^.*Vote$/);
  await waitForMessage(friend, 'Voted!');
  await friend.getByText('2 of 3').waitFor();
  await friend.getByRole('button', { name: 'Remove vote' }).waitFor();
  const { entries } = await game.ask<ContestWeek>('/rest/v1/rpc/empire_contest', {}, token);
  // Votes only count from players who have played for a week.
  expect(entries).toMatchObject([{ name: 'Two ducks', by: '@maker', mine: true, votes: 0 }]);

  await openCentre(page);
  await pressExactly(page, 'My creations');
  await press(page, 'Delete');
  const question = page.getByRole('dialog', { name: 'Delete this draft?' });
  await question.getByText('It leaves the build contest').waitFor();
  await question.getByRole('button', { name: 'Delete' }).click();
  await waitForMessage(page, 'Deleted');
});
