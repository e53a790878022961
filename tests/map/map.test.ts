import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { plotKey } from '../../records/plots.ts';
import { openGame } from '../game.ts';
import { city, type Point, positionOf, tap } from '../on-the-map.ts';
import { tokenOf } from '../player.ts';

const game = openGame();

test('the map and its tools work by mouse and keyboard', async () => {
  const page = await game.visit('/', { as: '@ada' });
  const [shop, garden] = await settle(page);
  // The weather with the longest text.
  const current = { weather_code: 3, cloud_cover: 80, temperature_2m: -12, wind_speed_10m: 5 };
  await page.route('**/v1/forecast*', (route) => route.fulfill({ json: { current } }));
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const tool = (name: string) => page.getByRole('button', { name, exact: true });

  // Zooming keeps the place under the mouse.
  await tool('My empire').click();
  const start = await positionOf(page, shop);
  await page.mouse.move(start.x, start.y);
  await page.mouse.wheel(0, 100);
  await page.mouse.down();
  await page.mouse.move(start.x + 90, start.y + 60, { steps: 4 });
  expect(await positionOf(page, shop)).toEqual({ x: closeTo(start.x + 90), y: closeTo(start.y + 60) });
  await page.mouse.up();

  await tool('My empire').click();
  await tap(page, shop);
  expect(await city(page)).toMatchObject({ sel: shop, tabv: 'emp' });
  await tap(page, garden);
  expect(await city(page)).toMatchObject({ sel: garden, tabv: 'build' });
  await page.evaluate((from) => {
    const zezo = __zezoApi?.zezo();
    if (zezo) zezo.moving = from;
  }, shop);
  await tap(page, garden);
  await page.getByText('Moved').waitFor();
  const built = (key: string) => __zezoApi?.zezo().map[key]?.item;
  expect(await page.evaluate(built, plotKey(garden.x, garden.y))).toBe('lemonade');

  // The player's figure walks beside the plots, and is sometimes hidden by a building.
  const profile = async () => {
    // In one step, as the figure walks on.
    const figure = await page.evaluate(() => {
      const { cam, zoom = 1, walkers } = __zezoApi?.zezo() ?? {};
      const own = walkers?.find(({ who }) => who === '@ada');
      const [x, y] = own?.h ? [own.p, own.l] : [own?.l ?? 0, own?.p ?? 0];
      const { left = 0, top = 0 } = document.getElementById('ccv')?.getBoundingClientRect() ?? {};
      return {
        x: left + (cam?.x ?? 0) + (x - y) * 32 * zoom,
        y: top + (cam?.y ?? 0) + (x + y) * 16 * zoom,
      };
    });
    await page.mouse.click(figure.x, figure.y - 8);
    return (await city(page)).profileOf;
  };
  await expect.poll(profile).toBe('@ada');

  // Rotating the map there and back keeps its middle.
  const middle = (await city(page)).cam;
  await page.keyboard.press('e');
  expect((await city(page)).cam).not.toEqual(middle);
  await tool('Turn the view left').click();
  expect((await city(page)).cam).toEqual({ x: closeTo(middle.x), y: closeTo(middle.y) });

  const map = page.locator('#ccv');
  const inPage = await map.boundingBox();
  await tool('Play full screen').click();
  expect(await map.boundingBox()).toMatchObject({ x: 0, y: 0 });
  await page.keyboard.press('Escape');
  await tool('Play full screen').waitFor();
  expect(await map.boundingBox()).toEqual(inPage);

  const clock = await tool('Live time').boundingBox();
  await tool('Live time').click();
  // The button stays in place for the next press.
  expect(await tool('Day').boundingBox()).toEqual(clock);
  for (const name of ['Live weather', 'Hide names and labels']) await tool(name).click();
  await page.reload();
  for (const name of ['Day', 'Clear', 'Show names and labels']) await tool(name).waitFor();
});

test('the map works by touch on a slow phone, which reduces its quality if necessary', async () => {
  const page = await game.visit('/', {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    deviceScaleFactor: 2,
  });
  const device = await page.context().newCDPSession(page);
  const slow = (rate: number) => device.send('Emulation.setCPUThrottlingRate', { rate });
  await slow(4);
  const began = Date.now();
  /** `at` is in milliseconds, and independent of the test's real duration. */
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', at: number, ...touchPoints: Point[]) =>
    device.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (began + at) / 1000 });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const goDowntown = async () => {
    await page.getByRole('button', { name: 'More on the map' }).tap();
    await page.getByRole('button', { name: 'Downtown' }).tap();
  };
  await goDowntown();
  const plot = { x: 35, y: 35 };
  const finger = await positionOf(page, plot);
  const movedBy = (distance: number) => ({ x: finger.x + distance, y: finger.y });

  await touch('touchStart', 0, finger);
  for (const distance of [4, 8, 20, 60]) await touch('touchMove', distance, movedBy(-distance));
  await expect
    .poll(() => positionOf(page, plot))
    .toEqual({ x: closeTo(finger.x - 60), y: closeTo(finger.y) });
  await touch('touchEnd', 70);
  await expect.poll(async () => (await positionOf(page, plot)).x).toBeLessThan(finger.x - 100);
  expect((await city(page)).sel).toBeNull();

  await goDowntown();
  await touch('touchStart', 5000, movedBy(-50), movedBy(50));
  await touch('touchMove', 5016, movedBy(-90), movedBy(90));
  await touch('touchEnd', 5032);
  await expect.poll(() => city(page)).toMatchObject({ zoom: closeTo(1.8, 2), sel: null });

  await slow(20);
  await page.waitForFunction(() => __zezoApi?.zezo().lq);
  await slow(4);
  const { x, y } = await positionOf(page, plot);
  await page.touchscreen.tap(x, y);
  // There is a tower at this place.
  await expect.poll(async () => (await city(page)).sel).not.toBeNull();
});

/** Gives the player a shop beside an empty plot. */
async function settle(page: Page): Promise<[Point, Point]> {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const used = await page.evaluate(() => Object.keys(__zezoApi?.zezo().map ?? {}));
  const isFree = (x: number) => !used.includes(plotKey(x, 6)) && !used.includes(plotKey(x + 1, 6));
  const x = [8, 9, 10, 11, 12, 13, 32, 33, 34, 35, 36, 37, 40, 41, 42, 43, 44, 45].find(isFree) ?? 0;
  const token = await tokenOf(page);
  const act = (name: string, args: object) => game.ask(`/rest/v1/rpc/${name}`, args, token);
  await act('empire_buy_land', { p_x: x, p_y: 6 });
  await act('empire_buy_land', { p_x: x + 1, p_y: 6 });
  await act('empire_build', { p_x: x, p_y: 6, p_item: 'lemonade' });
  return [
    { x, y: 6 },
    { x: x + 1, y: 6 },
  ];
}

function closeTo(value: number, digits = 0) {
  return expect.closeTo(value, digits);
}
