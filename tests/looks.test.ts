import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';

/** Players only have profiles once they own a plot. */
const game = openGame({}, (call) => welcomeWithShop(call, 'coffee'));

test('newcomers have a face and a figure of their own before they choose a look', async () => {
  await game.join('@benn');
  const page = await game.visit('/', { as: '@newcomer' });
  const coloursOf = (canvas: HTMLCanvasElement) => {
    const { data } = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height) ?? {};
    return new Set(new Uint32Array(data?.buffer ?? [])).size;
  };
  const face = page.locator('#navauth canvas');
  await expect.poll(() => face.evaluate(coloursOf)).toBeGreaterThan(100);

  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const chestOf = async (handle: string) => {
    await page.evaluate((profileOf) => {
      Object.assign(__zezoApi?.zezo() ?? {}, { profileOf });
      __zezoApi?.panel('profile');
    }, handle);
    const stage = page.locator('.cplayer', { hasText: handle }).locator('canvas').first();
    return stage.evaluate((canvas: HTMLCanvasElement) =>
      canvas.getContext('2d')?.getImageData(120, 165, 1, 1).data.join(),
    );
  };
  await expect.poll(async () => (await chestOf('@newcomer')) === (await chestOf('@benn'))).toBe(false);
  await page.evaluate(() => __zezoApi?.panel('top'));
  // The race is updated once a minute.
  const others = page.locator('#cpanel canvas[data-face]:not([data-face="@newcomer"])');
  await others.first().waitFor({ timeout: 120_000 });
});

test('a player tries on a look, keeps it, and comes back to it', async () => {
  const page = await game.visit('/', { as: '@dresser' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('look'));
  const choice = (row: string, name: string) =>
    page.getByRole('group', { name: row, exact: true }).getByRole('button', { name, exact: true });
  await choice('Hair', 'Afro').click();
  await choice('Top colour', 'Top colour 5').click();
  // News from the server rebuild the panel.
  await page.evaluate(() => __zezoApi?.panel());
  expect(await choice('Hair', 'Afro').getAttribute('aria-pressed')).toBe('true');
  await page.getByRole('button', { name: 'Save my look' }).click();
  await page.getByText('Looking good!').waitFor();
  await page.locator('#navauth canvas').waitFor();
  const look = { skin: 1, hair: 5, hairc: '#1d1a18', top: 0, topc: '#3b82f6', legs: 0 };
  const answer = await fetch(`${game.address}/rest/v1/empire_avatars?select=*`);
  expect(await answer.json()).toContainEqual({
    handle: '@dresser',
    avatar: { look: { ...look, legsc: '#1d2a44', shoec: '#111111', acc: 0 } },
  });

  await choice('Hair', 'Bald').click();
  await page.evaluate(() => __zezoApi?.panel('emp'));
  await page.waitForTimeout(100);
  await page.evaluate(() => __zezoApi?.panel('look'));
  expect(await choice('Hair', 'Afro').getAttribute('aria-pressed')).toBe('true');
});
