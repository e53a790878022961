import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { openGame } from './game.ts';
import { buyLot, press, pressExactly, stableBox, waitForMessage } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Simulates one finger on the drawing. The first room goes from `top` to `bottom`, both in the middle of the lot. */
async function fingerOn(page: Page) {
  const canvas = await stableBox(page.locator('.hbuilder section > canvas'));
  const finger = await page.context().newCDPSession(page);
  const x = canvas.x + canvas.width / 2;
  // The drawing has a margin above the lot, for the walls.
  const middle = canvas.y + canvas.height / 2 + 10;
  const move = (type: 'touchStart' | 'touchMove', at: readonly [number, number]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: at[0], y: at[1] }] });
  const lift = () => finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  return {
    async draw(...points: (readonly [number, number])[]) {
      for (const [index, at] of points.entries()) await move(index ? 'touchMove' : 'touchStart', at);
      await lift();
    },
    top: [x, middle - 34],
    bottom: [x, middle + 34],
    /** On the front left wall, and inside the room. */
    wall: [x - 34, middle + 17],
    inside: [x, middle],
  } as const;
}

async function build(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.locator('.ctabs').getByRole('button', { name: 'Menu' }).click();
  await press(page, 'Build & property');
  await press(page, 'Your Lakes house');
  await page.locator('.chome').getByRole('button').first().click();
  await page.locator('.hbuilder').waitFor();
}

async function plant(page: Page) {
  await press(page, 'Garden');
  const finger = await fingerOn(page);
  await finger.draw([finger.bottom[0], finger.bottom[1] + 30]);
}

function agree(page: Page) {
  const question = page.getByRole('dialog', { name: /^Save your house/ });
  return question.getByRole('button', { name: 'Save' }).click();
}

async function save(page: Page) {
  await pressExactly(page, 'Save');
  await agree(page);
}

test('a room with a door and a bed is drawn by touch on a bought lot, saved and loaded again', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  const reads = (text: string) => anna.locator('.hbuilder footer').getByText(text).waitFor();
  await buyLot(anna);

  await pressExactly(anna, 'Room');
  const finger = await fingerOn(anna);
  await finger.draw(finger.top, finger.inside, finger.bottom);
  await press(anna, 'Doors & windows');
  await finger.draw(finger.wall);
  await press(anna, 'Furniture');
  await press(anna, /^Bed/);
  await finger.draw(finger.inside);
  // The room has 4 × 4 cells.
  const cost = 16 * 120 + 16 * 40 + 250;
  await reads(`To pay ${(cost + 650).toLocaleString('en')} ¢`);
  await press(anna, 'Undo');
  await reads(`To pay ${cost.toLocaleString('en')} ¢`);
  await finger.draw(finger.inside);
  await save(anna);
  await waitForMessage(anna, 'Saved!');
  await reads('Nothing to pay');

  await anna.reload();
  await build(anna);
  await reads('Nothing to pay');
  const tab = await anna.context().newPage();
  await tab.goto('/');
  await build(tab);
  await plant(tab);
  await save(tab);
  await waitForMessage(tab, 'Saved! 150 ¢ paid.');
  // Without unsaved changes, the builder continues with the saved house.
  const paid = `Paid ${(cost + 800).toLocaleString('en')} ¢`;
  await anna.locator('.hbuilder footer').getByText(paid).waitFor({ state: 'attached' });

  await press(anna, 'Garden');
  await press(anna, /^Flower bed/);
  await finger.draw([finger.top[0], finger.top[1] - 30]);
  await game.withoutNetwork(anna, async () => {
    await save(anna);
    await waitForMessage(anna, 'No connection');
  });
  await press(tab, 'Undo');
  await pressExactly(tab, 'Save');
  const saved = '.hbuilder footer button:disabled:not([aria-busy=true])';
  await tab.locator(saved, { hasText: 'Save' }).waitFor();
  await tab.close();
  await anna.reload();
  await build(anna);
  await waitForMessage(anna, 'Another house was saved since');
  await pressExactly(anna, 'Save');
  await press(anna, 'What I made on this device');
  await agree(anna);
  await waitForMessage(anna, 'Saved!');
});
