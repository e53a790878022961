import sharp from 'sharp';
import { expect, test, vi } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { city, positionOf } from './on-the-map.ts';
import { press, waitForMessage, write } from './player.ts';

const game = openGame();
const smallPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test.each([
  ['the website', '/vobblehall/'],
  ['full screen', '/vobblehall/'],
  ['the phone game', '/vobblehall/?app=city'],
])('in %s, a tapped plot opens its card, and a closed sheet stays closed', async (place, path) => {
  const page = await game.visit(path, { ...smallPhone, as: `@${place.replaceAll(' ', '_')}` });
  const sheet = page.locator('.menuopen #cpanel');
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  if (place === 'full screen') {
    await page.getByRole('button', { name: 'Play full screen' }).tap();
    const step = await page.getByTitle(/^Next goal/).boundingBox();
    const menu = await page.locator('.cmenub').boundingBox();
    expect((step?.x ?? 0) + (step?.width ?? 0)).toBeLessThan(menu?.x ?? 0);
  }
  if (place === 'full screen') await page.getByRole('button', { name: 'Live time' }).waitFor();
  expect(await sheet.count()).toBe(0);

  for (const across of [120, 200]) {
    // Zoomed out, so that people on the map don't catch the tap.
    await page.evaluate(() => Object.assign(__zezoApi?.zezo() ?? {}, { zoom: 0.42 }));
    const selected = await page.evaluate(() => JSON.stringify(__zezoApi?.zezo().sel));
    await page.touchscreen.tap(across, 190);
    if (place === 'full screen' && across === 200) {
      // After "Close", taps leave the sheet closed until the player has paused.
      await page.waitForFunction((before) => JSON.stringify(__zezoApi?.zezo().sel) !== before, selected);
      expect(await sheet.count()).toBe(0);
      await page.evaluate(() => {
        const now = Date.now;
        Date.now = () => now() + 91_000;
      });
      await page.touchscreen.tap(across - 40, 190);
    }
    await sheet.locator('.cth').waitFor();
    if (place === 'the phone game') await page.evaluate(() => __zezoBack?.());
    else if (place === 'full screen') await page.getByRole('button', { name: 'Close' }).tap();
    else await page.locator('.ctabs').tap({ position: { x: 180, y: 11 } });
    // Regular updates of the city rebuild the panel, whichever screen was open last.
    await page.evaluate(() => {
      Object.assign(__zezoApi?.zezo() ?? {}, { tabv: 'farm' });
      __zezoApi?.panel();
    });
    expect(await sheet.count()).toBe(0);
  }
});

test('on a small phone, the map and the next step come first, and screens lead back', async () => {
  const page = await game.visit('/vobblehall/', { ...smallPhone, as: '@small_hands' });
  const panel = page.locator('#cpanel');
  const tabs = panel.getByRole('navigation', { name: 'City' });
  const search = panel.getByRole('searchbox');
  await page.getByTitle('Next goal: Buy your first plot').waitFor();
  expect(await page.locator('.menuopen').count()).toBe(0);

  const home = tabs.getByRole('button', { name: 'Home' });
  const place = await home.boundingBox();
  await home.tap();
  await panel.getByText('Best move now').waitFor();
  expect(await home.boundingBox()).toEqual(place);
  await tabs.getByRole('button', { name: 'Menu' }).tap();
  await write(search, 'mort');
  await page.evaluate(() => __zezoApi?.panel());
  await panel.getByRole('button', { name: 'Zezo Bank' }).tap();
  const title = panel.getByText('Korl Zezo Bank');
  await expect.poll(async () => (await title.boundingBox())?.y).toBeLessThan(200);
  const row = [title, panel.getByRole('button', { name: 'Back', exact: true })];
  const middles = row.map(async (part) => {
    const { y, height } = (await part.boundingBox()) ?? { y: 0, height: 0 };
    return y + height / 2;
  });
  const [first = 0, second = 0] = await Promise.all(middles);
  expect(Math.abs(second - first)).toBeLessThan(12);

  await panel.getByRole('button', { name: 'Back', exact: true }).tap();
  // The menu still shows the results.
  await panel.getByRole('button', { name: 'Zezo Bank' }).waitFor();
  expect(await search.inputValue()).toBe('mort');
});

test.each([
  ['@shop_on_site', '/vobblehall/'],
  ['@shop_in_app', '/vobblehall/?app=city'],
])('%s sees the shop above the open sheet, and after closing it', async (as, path) => {
  const { access_token: token } = await game.join(as);
  const shop = await openFirstShop(game, token);
  const page = await game.visit(path, { ...smallPhone, as, drawsMap: true });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const awayFromMiddle = () =>
    page.evaluate(({ x, y }) => {
      const map = document.querySelector('.cmapw')?.getBoundingClientRect() ?? new DOMRect();
      const sheet = document.querySelector('.menuopen #cpanel')?.getBoundingClientRect();
      const picture = document.querySelector('#ccv')?.getBoundingClientRect() ?? map;
      const middle = (map.top + (sheet?.top ?? map.bottom)) / 2;
      return Math.abs(picture.top + (__zezoApi?.onCanvas(x, y)?.y ?? 0) - middle);
    }, shop);
  await expect.poll(awayFromMiddle).toBeLessThan(20);
  await page.getByRole('button', { name: 'Home', exact: true }).tap();
  await page.locator('.menuopen').waitFor();
  await expect.poll(awayFromMiddle).toBeLessThan(20);
  await page.evaluate(() => document.querySelector('.menuopen')?.classList.remove('menuopen'));
  await expect.poll(awayFromMiddle).toBeLessThan(20);
});

test('pulling the panel up by its edge shows the top of Home', async () => {
  const page = await game.visit('/vobblehall/', { ...smallPhone, as: '@pulls' });
  await page.getByText('Your story').waitFor({ state: 'attached' });
  // The panel is rebuilt when responses arrive.
  const { y } = await vi.waitUntil(() => page.locator('.ctabs').boundingBox(), { timeout: 10_000 });
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: places });
  await touch('touchStart', { x: 180, y: y + 12 });
  for (let distance = 0; distance < 300; distance += 15)
    await touch('touchMove', { x: 180, y: y + 12 - distance });
  await touch('touchEnd');
  await page.locator('.menuopen').waitFor();
  await page.waitForTimeout(500);
  expect(await page.locator('#cpanel').evaluate((panel) => panel.scrollTop)).toBe(0);
});

test.each([
  ['button to buy it', '#ctile .btn:has-text("Buy this plot")'],
  ['edge that sends it away', '#cpanel .ctabs'],
])("a double tap on free land opens its card, but doesn't press the %s", async (_, target) => {
  const page = await game.visit('/vobblehall/?app=city', { as: '@twice', ...smallPhone });
  await page.waitForFunction(() => __zezoApi?.zezo().ready && __zezoApi.zezo().me);
  await press(page, 'Home');
  await press(page, 'Show me');
  const buy = page.getByRole('button', { name: 'Buy this plot' });
  const under = page.locator(target);
  const middle = async () => {
    await (await under.elementHandle())?.waitForElementState('stable');
    const { x, y, width, height } = (await under.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    return { x: x + width / 2, y: y + height / 2 };
  };
  const place = await middle();
  const { sel } = await city(page);
  await page.evaluate(() => __zezoApi?.back());
  await page.locator('.menuopen').waitFor({ state: 'detached' });
  // The map may still be moving.
  const bringThere = async () => {
    const { x, y } = await positionOf(page, sel ?? { x: 0, y: 0 });
    const distance = [place.x - x, place.y - y] as const;
    await page.evaluate(([across, down]) => {
      const { cam } = __zezoApi?.zezo() ?? {};
      if (cam) Object.assign(cam, { x: cam.x + across, y: cam.y + down });
    }, distance);
    await page.waitForTimeout(300);
    return Math.hypot(...distance);
  };
  await expect.poll(bringThere).toBeLessThan(1);

  const finger = await page.context().newCDPSession(page);
  const began = Date.now() / 1000;
  // Explicit timestamps keep the second tap half a second after the first, even on a busy machine.
  for (const timestamp of [began, began + 0.5]) {
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place], timestamp });
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    await middle();
  }
  expect((await city(page)).sel).toEqual(sel);
  expect(await page.locator('.menuopen').count()).toBe(1);
  expect(await buy.isEnabled()).toBe(true);
});

test('the map is visible behind the round corners of the sheet', async () => {
  const page = await game.visit('/vobblehall/?app=city', { ...smallPhone, as: '@corner', drawsMap: true });
  await press(page, 'Clan');
  await page.getByText('Better together').waitFor();
  await expect.poll(async () => (await sharp(await page.screenshot()).stats()).isOpaque).toBe(true);
});

test('on a small phone, a new shop is visible before the city has been read again', async () => {
  const page = await game.visit('/vobblehall/', { ...smallPhone, as: '@stallholder' });
  await page.getByTitle('Next goal: Buy your first plot').tap();
  await press(page, 'Show me');
  await press(page, 'Buy this plot');
  await press(page, 'Lemonade Stand');
  const plot = await page.evaluate(() => __zezoApi?.zezo().sel);
  if (!plot) throw new Error('No plot is selected.');
  await page.route('**/rest/v1/empire_map?*', () => {});
  await page.getByRole('dialog').getByRole('button', { name: 'Build' }).tap();
  await waitForMessage(page, 'Lemonade Stand built!');
  const place = await positionOf(page, plot);
  const onTop = () => page.evaluate(({ x, y }) => document.elementFromPoint(x, y)?.id, place);
  await expect.poll(onTop).toBe('ccv');
});

test('on a small phone, the menu stays in place while the plot card above it grows', async () => {
  const { access_token: token } = await game.join('@settled');
  const shop = await openFirstShop(game, token);
  const page = await game.visit('/vobblehall/', { ...smallPhone, as: '@settled' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(({ x, y }) => __zezoApi?.select(x, y), shop);
  await page.getByRole('navigation', { name: 'City' }).getByRole('button', { name: 'Menu' }).tap();
  const search = page.locator('#cpanel').getByRole('searchbox');
  const height = async () => (await search.boundingBox())?.y;
  await expect.poll(height).toBeLessThan(200);
  // The plot card is hidden, so that players who scroll up don't press "Sell" by accident.
  await page.locator('#ctile').waitFor({ state: 'hidden' });
  // Waits until the sheet is open.
  await page
    .locator('#cpanel')
    .evaluate((panel) => Promise.all(panel.getAnimations().map((one) => one.finished)));
  await write(search, 'mort');
  await page.getByRole('button', { name: 'Zezo Bank' }).waitFor();
  // The shop's details have loaded by now.
  await page.waitForTimeout(1500);
  expect(await height()).toBeLessThan(200);
});

/** In landscape, phones have a notch at the left or right. */
const NOTCH = 47;

test.each([
  ['phone held upright', { width: 360, height: 640 }, 0],
  ['phone held sideways', { width: 844, height: 340 }, 0],
  ['foldable phone held sideways', { width: 800, height: 560 }, 0],
  ['tablet on a far map', { width: 768, height: 1024 }, 5],
])('on a %s, the map has enough room, and no control is covered', async (_, viewport, world) => {
  const page = await game.visit('/vobblehall/', { ...smallPhone, viewport, as: '@small_hands' });
  const notch = viewport.height < 500 ? NOTCH : 0;
  const device = await page.context().newCDPSession(page);
  await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: notch, right: notch } });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  if (world) await page.evaluate((far) => __zezoApi?.world(far), world);
  const measure = () =>
    page.evaluate((covered) => {
      const map = document.querySelector('.cmapw')?.getBoundingClientRect() ?? new DOMRect();
      const panel = document.querySelector('#cpanel')?.getBoundingClientRect() ?? new DOMRect();
      const controls = [...document.querySelectorAll('.top button, .cmapw button, .ctabs button')].filter(
        (control) => control.checkVisibility({ visibilityProperty: true }),
      );
      const isHidden = (control: Element) => {
        // On phones, the quick ways scroll sideways.
        if (control.closest('.cghud')) control.scrollIntoView({ block: 'nearest', inline: 'nearest' });
        const { left, right, top, bottom } = control.getBoundingClientRect();
        const [x, y] = [(left + right) / 2, (top + bottom) / 2];
        const isSeen = [top + 3, y, bottom - 3].every((at) =>
          control.contains(document.elementFromPoint(x, at)),
        );
        return !isSeen || left < covered || right > innerWidth - covered;
      };
      const width = Math.min(map.right, panel.left || map.right) - map.left;
      const height = Math.min(map.bottom, panel.left ? map.bottom : panel.top) - map.top;
      return {
        free: (width * height) / (innerWidth * innerHeight),
        hidden: controls.filter(isHidden).map(({ ariaLabel, textContent }) => ariaLabel ?? textContent),
      };
    }, notch);
  // The buttons move once the notes above them have loaded.
  await expect.poll(async () => (await measure()).hidden).toEqual([]);
  expect((await measure()).free).toBeGreaterThan(viewport.height > 600 ? 0.45 : 0.35);

  await page.evaluate(() => document.getElementById('cemote')?.click());
  const emotes = await page.getByRole('dialog', { name: 'Emotes and map chat' }).boundingBox();
  expect(emotes?.x).toBeGreaterThanOrEqual(notch);
});

test('a message over a dialog takes no taps, and the back button closes the dialog', async () => {
  const page = await game.visit('/vobblehall/', smallPhone);
  await page.getByRole('button', { name: 'Other ways to play' }).tap();
  await page.getByRole('button', { name: 'or log in with email' }).tap();
  const dialog = page.getByRole('dialog', { name: 'KORLAN account' });
  await dialog.waitFor();
  await page.evaluate(() => __zezoApi?.toast('Paid'));
  const message = page.locator('#toast:popover-open');
  await message.getByText('Paid').waitFor();
  const { x, y, width, height } = (await message.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const under = await page.evaluate(
    ([left, top]) => document.elementFromPoint(left, top)?.closest('dialog')?.open,
    [x + width / 2, y + height / 2] as const,
  );
  expect(under).toBe(true);
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(true);
  await dialog.waitFor({ state: 'hidden' });
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(false);
});
