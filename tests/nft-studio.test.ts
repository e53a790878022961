import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { haveEarned } from './earned.ts';
import { openGame } from './game.ts';
import { answer, approveAll, press, pressExactly, waitForMessage, waitForText, write } from './player.ts';

const game = openGame({}, haveEarned('@Benny'));
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test('a picture is drawn on a phone, minted twenty times, sold, bid for, and sold once more', async () => {
  const anna = await player('@Anna', phone);
  await openStudio(anna);
  await pressExactly(anna, 'Create');
  await anna.locator('.nftstage canvas').tap({ position: { x: 100, y: 100 } });
  await anna.getByLabel('Change this colour').fill('#123456');

  // The drawing survives a reload of the page.
  await anna.reload();
  await anna.waitForFunction(() => __zezoApi?.zezo().me);
  await openStudio(anna);
  await pressExactly(anna, 'Create');
  await write(anna.getByPlaceholder('Name (2-40 characters)'), 'One Dot');
  await write(anna.getByRole('textbox', { name: 'Editions' }), '20');
  // A KORL Wallet takes 40% off.
  await waitForText(anna, 'Mint fee 18,000 $KORL');
  await press(anna, 'Save draft');
  await pressExactly(anna, 'Mint');
  await press(anna, 'Pay with $KORL');
  await press(anna, 'Show all 20');
  const first = anna.locator('.nftown', { hasText: /#1\D/ });
  await first.getByRole('button', { name: 'Sell' }).click();
  await answer(anna, '1,500', 'Sell');
  await first.getByText('For sale: 1,500 $KORL').waitFor();

  const ben = await player('@Benny');
  await openStudio(ben);
  await press(ben, /One Dot/);
  await ben.locator('h3[translate=no]', { hasText: 'One Dot' }).waitFor();
  await pressExactly(ben, 'Buy');
  await press(ben, 'Continue');
  await rowOf(ben, '#1 · @Benny').waitFor();
  await rowOf(ben, '#2 · @Anna').getByRole('button', { name: 'Bid in $KORL' }).click();
  const offer = ben.getByRole('dialog').getByRole('textbox');
  await expect.poll(() => offer.inputValue()).toMatch(/^\d,\d{3}$/);
  await answer(ben, '900', 'Send offer');
  await waitForText(ben, /Bid at least 1,\d{3} \$KORL\./);
  await answer(ben, '2,000', 'Send offer');
  await waitForMessage(ben, 'Bid placed: 2,000 $KORL');
  await rowOf(ben, '2,000 $KORL').waitFor();

  await press(anna, /One Dot #2 /);
  await press(anna, 'Accept');
  await pressExactly(anna, 'Sell');
  await waitForMessage(anna, 'You get the $KORL as soon as @Benny pays.');
  await pressExactly(ben, 'Pay');
  await press(ben, 'Continue');
  await rowOf(ben, '#2 · @Benny').waitFor();
  await waitForText(ben, '@Anna → @Benny');
});

async function player(as: string, device = {}) {
  const page = await game.visit('/', { as, ...device });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('holder'));
  await press(page, /Link my wallet/);
  await waitForText(page, 'Wallet linked');
  return page;
}

async function openStudio(page: Page) {
  await page.locator('.ctabs').getByRole('button', { name: 'Menu' }).click();
  await press(page, /\$KORL & crypto/);
  await press(page, /NFT Studio/);
  await waitForText(page, 'Create, mint and trade NFTs for $KORL');
}

function rowOf(page: Page, text: string) {
  return page.locator('.nftrow', { hasText: text });
}
