import { expect, test } from 'vitest';
import { dayOf } from '../records/day.ts';
import { type Pull, strokesOf } from '../records/leisure/golf.ts';
import { courseOf } from '../records/leisure/golf-courses.ts';
import { openGame } from './game.ts';
import { catchFish, waitForMessage } from './player.ts';

const game = openGame();
/** Matches the width of the upright green, so that its pixels equal the screen's. */
const phone = { viewport: { width: 400, height: 860 }, isMobile: true, hasTouch: true };

/** Finds a hole in one. */
function ace(day: string): Pull {
  for (let angle = 0; angle < 1440; angle++)
    for (let power = 100; power <= 220; power += 8) {
      const [right = 0, down = 0] = [Math.cos, Math.sin].map((side) =>
        Math.round(power * side((angle * Math.PI) / 720)),
      );
      if (strokesOf(courseOf(day), [[right, down]])) return [right, down];
    }
  throw new Error('No hole in one');
}

test('on a phone, a newcomer catches a fish, spins the wheel and plays a round of golf', async () => {
  const page = await game.visit('/', { as: '@sporty', ...phone });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const open = async (place: string) => {
    await press('Menu');
    await page.locator('.cgcats button', { hasText: 'Food & fun' }).click();
    await page.locator('.cq', { hasText: place }).click();
  };

  await open('Go fishing');
  await catchFish(page);
  await page.getByText('Next cast in').waitFor();
  await page.getByRole('button', { name: 'Cast', exact: true }).first().click({ force: true });
  await waitForMessage(page, 'Your line is still drying');

  await open('Divo Arcade');
  await press('Spin for free');
  await press('Take it');
  await page.getByRole('button', { name: 'Spun today' }).waitFor();

  const before = Number((await page.locator('.cpurse b').textContent())?.replace(/\D/g, ''));
  await press('Tee off');
  const [right, down] = ace(dayOf(new Date()));
  // The green is rotated: its right side is at the top.
  await page.mouse.move(200, 400);
  await page.mouse.down();
  await page.mouse.move(200 - down, 400 + right);
  await page.mouse.up();
  await page.getByText('Hole in one!').waitFor();
  await press('Back to the clubhouse');
  await page.getByText(/You played today\. Come back .+!/).waitFor();
  await expect
    .poll(() => page.locator('.cpurse b').textContent())
    .toBe(`${(before + 3_000).toLocaleString('en-US')} ¢`);
});
