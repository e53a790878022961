/** Finds plots of the main city on the screen. */
import type { Page } from 'playwright-core';

export interface Point {
  x: number;
  y: number;
}

/** Opens the card of a plot. */
export function select(page: Page, { x, y }: Point) {
  return page.evaluate((to) => __zezoApi?.select(to.x, to.y), { x, y });
}

/** The page's current view of the city. */
export async function city(page: Page) {
  const view = await page.evaluate(() => {
    const { cam, zoom, sel, tabv, profileOf } = __zezoApi?.zezo() ?? {};
    return { cam, zoom, sel, tabv, profileOf };
  });
  return { ...view, cam: view.cam ?? { x: 0, y: 0 }, zoom: view.zoom ?? 1 };
}

/** Screen position of a plot, if the map isn't rotated. */
export async function positionOf(page: Page, { x, y }: Point): Promise<Point> {
  await waitUntilStill(page);
  const { cam, zoom } = await city(page);
  const box = await page.locator('#ccv').boundingBox();
  const across = (box?.x ?? 0) + cam.x;
  const down = (box?.y ?? 0) + cam.y;
  return { x: across + (x - y) * 32 * zoom, y: down + (x + y) * 16 * zoom };
}

/** Waits until the map has stopped moving. */
async function waitUntilStill(page: Page) {
  const place = async () => JSON.stringify([await city(page), await page.locator('#ccv').boundingBox()]);
  let last = '';
  for (let now = 'unknown'; now !== last; now = await place()) {
    last = now;
    await page.waitForTimeout(100);
    await page.evaluate(
      () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))),
    );
  }
}

/** Taps a plot where it is visible, as houses and signs in front may hide all but its roof. */
export async function tap(page: Page, plot: Point) {
  for (const [across, down] of [
    [0, 0],
    [0.3, 0.3],
    [-0.35, 0.35],
    [0.35, -0.35],
    [-0.3, -0.3],
    [-0.8, -0.8],
  ] as const) {
    const { x, y } = await positionOf(page, { x: plot.x + across, y: plot.y + down });
    await page.mouse.move(x, y);
    const hover = await page.evaluate(() => __zezoApi?.zezo().hover);
    if (hover?.x !== plot.x || hover.y !== plot.y) continue;
    await page.mouse.click(x, y);
    return;
  }
  throw new Error(`The plot ${plot.x},${plot.y} can't be seen`);
}
