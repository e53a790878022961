import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { city, positionOf } from './on-the-map.ts';
import { openWithInternals } from './open-internals.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();

test('in full screen on phones, the outermost plot of a landmark opens its card', async () => {
  const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
  const page = await game.visit('/app/', phone);
  await openWithInternals(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.getByRole('button', { name: 'Play full screen' }).tap();
  await page.evaluate(() => {
    delete internals.V3P.bank;
    internals.lmGo('citybank');
  });
  const card = page.locator('#ctile');
  await card.getByText('Korl Zezo Bank').waitFor();
  expect(await card.textContent()).toContain('or buy a home in parts');
  await page.getByRole('button', { name: 'Close' }).first().tap();
  await page.locator('#cpanel').waitFor({ state: 'hidden' });
  const { x, y } = await positionOf(page, { x: 36, y: 30 });
  await page.touchscreen.tap(x, y);
  // Taps after "Close" leave the panel closed.
  await page.locator('.cmenub').tap();
  await card.getByText('Korl Zezo Bank').waitFor();
  expect((await city(page)).sel).toEqual({ x: 38, y: 30 });

  await page.evaluate(() => {
    internals.V3P.bank = (body) => body.append('Your loans');
    internals.tileCard();
  });
  await card.getByText('Borrow coins to grow faster').waitFor();
  await card.getByRole('button', { name: 'Mortgage a home' }).waitFor();
  await card.getByRole('button', { name: 'Borrow coins' }).tap();
  await page.getByText('Your loans').waitFor();
});
