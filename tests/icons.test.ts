import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

/** The text of an element in the next frame. Icons and items appear as their names in brackets. */
function renderedText(page: Page, markup: string) {
  return page.evaluate(async (written) => {
    const place = document.createElement('div');
    place.innerHTML = written;
    document.body.append(place);
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    for (const icon of place.querySelectorAll('.gi')) icon.replaceWith(`[${icon.classList[1]?.slice(3)}]`);
    for (const item of place.querySelectorAll<HTMLElement>('.itm')) {
      item.replaceWith(`[${item.title} ${item.style.backgroundPosition}]`);
    }
    return place.textContent;
  }, markup);
}

test('emojis and item markers become pictures, except where only text is possible', async () => {
  const page = await game.visit('/vobblehall/');
  await page.evaluate(() => {
    ITEMO.carrot = '🥕';
    ITM.names.salmon = 'Salmon';
  });
  for (const [markup, text] of [
    ['<button>Checked in today ✓ · come back</button>', 'Checked in today [check] · come back'],
    ['<b>🏷 🏷\uFE0F 👋🏽</b>', '[tag] [tag] [hand]'],
    ['<b>🕹 🕹\uFE0F</b>', '🕹 [dice]'],
    ['<b>🧭 ⛴\uFE0F 😿</b>', '[compass] [ship] [frown]'],
    ['<b>🔥🔥</b>🥇', '[fire][fire][medal1]'],
    ['<b>👩\u200D💻 ❤\uFE0F\u200D🔥</b>', '👩\u200D💻 ❤\uFE0F\u200D🔥'],
    ['<p>⟦salmon⟧ with 🎣</p>', '[Salmon 57.1429% 71.4286%] with [fish]'],
    ['<p>⟦constructor⟧ ⟦Salmon⟧ ⟦carrot 🔥</p>', '[box] ⟦Salmon⟧ ⟦carrot [fire]'],
    ['<textarea>🔥</textarea><select><option>🔥</select><svg><text>🔥</text></svg>', '🔥🔥🔥'],
    ['<select><option>⟦carrot⟧ Carrot<option>⟦salmon⟧ Salmon</select>', '🥕 Carrot Salmon'],
    ['<div data-noicon><b>🔥</b></div>', '🔥'],
  ] as const) {
    expect(await renderedText(page, markup), markup).toBe(text);
  }
});

test('a rare icon loads once a text needs it', async () => {
  const page = await game.visit('/vobblehall/');
  await page.evaluate(() => document.body.append('🥚'));
  const drawing = () => page.locator('.gi-egg').evaluate((icon) => getComputedStyle(icon).maskImage);
  await expect.poll(drawing).toContain('data:image/svg');
});

test("writing icons doesn't trigger further changes", async () => {
  const page = await game.visit('/vobblehall/');
  const changes = await page.evaluate(async () => {
    const place = document.body.appendChild(document.createElement('p'));
    await new Promise((done) => setTimeout(done, 100));
    let mutations = 0;
    new MutationObserver(() => mutations++).observe(place, { childList: true, subtree: true });
    place.textContent = '🔥 ⟦salmon⟧ 🎣';
    await new Promise((done) => setTimeout(done, 300));
    return mutations;
  });
  expect(changes).toBe(2);
});
