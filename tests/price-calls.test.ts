import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { playAsVisitor, tapSeparately, write } from './player.ts';

const game = openGame({ VOBBLE_OFF: 'false' });

test('a player draws on a chart and calls a price by touch, and another one agrees', async () => {
  const page = await game.visit('/vobblehall/#brainstorm', {
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    isMobile: true,
    before: playAsVisitor,
  });
  await write(page.getByLabel('Target $'), '999');
  await tapSeparately(page.getByRole('button', { name: 'Draw on the chart' }));
  const window = page.getByRole('dialog', { name: 'Draw on the chart' });
  await window.getByRole('button', { name: 'Level' }).tap();
  await window.locator('canvas').tap();
  // A tap beside the buttons doesn't close the window.
  await window.tap({ position: { x: 4, y: 4 } });
  await window.getByRole('button', { name: 'Add to my call' }).tap();
  await page.getByText('Chart attached').waitFor();

  // The drawing is kept while another asset is selected.
  const asset = page.locator('#bssym');
  await asset.selectOption('KORL');
  await page.getByText('Your drawing waits for a call on AVAX.').waitFor();
  await asset.selectOption('AVAX');
  await page.getByLabel('Your thoughts').fill('Up we go');
  await tapSeparately(page.getByRole('button', { name: 'Post my call' }));
  const card = page.getByRole('article').filter({ hasText: 'Up we go' });
  const drawing = card.getByRole('img', { name: 'Chart drawing by' });
  await drawing.scrollIntoViewIfNeeded();
  await expect.poll(() => drawing.evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBe(1000);

  const other = await game.visit('/vobblehall/#brainstorm', { as: '@reader' });
  const same = other.getByRole('article').filter({ hasText: 'Up we go' });
  const agreed = other.waitForResponse('**/brainstorm_fires');
  await same.getByRole('button', { name: '▲ 0' }).click();
  await agreed;
  await other.reload();
  await same.getByRole('button', { name: '▲ 1' }).waitFor();
});
