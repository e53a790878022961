import { expect, test } from 'vitest';
import { shortestRound } from '../backend/testing/golf.ts';
import { dayOf } from '../records/day.ts';
import { golfPays } from '../records/leisure/golf.ts';
import { courseOf } from '../records/leisure/golf-courses.ts';
import { openGame } from './game.ts';
import { catchFish, stableBox, waitForMessage, waitForText } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 400, height: 900 }, isMobile: true, hasTouch: true };

test('on a phone, a newcomer catches a fish, spins the wheel and plays a round of golf', async () => {
  const page = await game.visit('/', { as: '@sporty', ...phone });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const open = async (place: string) => {
    await press('Menu');
    await page.locator('.cgcats button', { hasText: 'Food & fun' }).click();
    await page.locator('.cq', { hasText: place }).click();
  };

  await open('Go fishing');
  await press('Cast');
  await waitForText(page, 'It got away');
  // Closes by itself.
  await page.locator('.cplay').waitFor({ state: 'detached' });
  await catchFish(page);
  await page.getByText('Next cast in').waitFor();
  await page.getByRole('button', { name: 'Cast', exact: true }).first().click({ force: true });
  await waitForMessage(page, 'Your line is still drying');

  await open('Divo Arcade');
  await press('Spin for free');
  await page.getByRole('button', { name: 'Spun today' }).waitFor();
  const coins = async () => Number((await page.locator('.cpurse b').textContent())?.replace(/\D/g, ''));

  await press('Mini golf');
  const green = page.locator('.green canvas');
  // At this size, the pixels of the course equal the screen's.
  const { width } = await stableBox(green);
  await page.setViewportSize({ width: Math.round(400 + 640 - width), height: 900 });
  const { x, y } = await stableBox(green);
  const before = await coins();
  const round = shortestRound(courseOf(dayOf(new Date())));
  for (const [index, [right, down]] of round.entries()) {
    await page.getByText(`Strokes: ${index}`).waitFor();
    await page.waitForTimeout(3000 * index);
    await page.mouse.move(x + 320, y + 200);
    await page.mouse.down();
    await page.mouse.move(x + 320 - right, y + 200 - down);
    await page.mouse.up();
  }
  await page.getByText(/HOLE IN ONE!|In the hole in 2 strokes!/).waitFor();
  await page.getByText(/You played today\. Come back .+!/).waitFor();
  await expect.poll(coins).toBe(before + (golfPays[round.length - 1] ?? 0));
});
