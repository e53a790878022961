import type { CDPSession, Page } from 'playwright-core';
import { flyTo, rides, withFullWorlds } from './map.ts';

/** In seconds: how long the map settles first, and how long it is measured. */
const SETTLING = 15;
const WATCHED = 10;

/** The processor load of an idle page: in the page itself, and in the browser's drawing. */
export function atRest() {
  return withFullWorlds(async (page, _server, mayor) => {
    const devTools = await page.context().browser()?.newBrowserCDPSession();
    if (!devTools) return;
    for (const [name, { world, from }] of Object.entries(rides)) {
      await flyTo(page, world, mayor);
      await lookAt(page, from);
      await page.waitForTimeout(1000 * SETTLING);
      const before = await timesOf(devTools);
      await page.waitForTimeout(1000 * WATCHED);
      const after = await timesOf(devTools);
      const shares = ['renderer', 'GPU'].map((kind) => {
        const spent = ((after[kind] ?? 0) - (before[kind] ?? 0)) / WATCHED;
        return `${(1000 * spent).toFixed()} ms a second`;
      });
      console.log(`  ${name}: ${shares[0]} in the page, ${shares[1]} in the browser's drawing`);
    }
  });
}

function lookAt(page: Page, [x, y, zoom]: readonly [x: number, y: number, zoom: number]) {
  return page.evaluate(
    ([across, down, larger]) => {
      const canvas = document.getElementById('ccv') as HTMLCanvasElement;
      const cam = {
        x: canvas.clientWidth / 2 - (across - down) * 32 * larger,
        y: canvas.clientHeight / 2 - (across + down) * 16 * larger,
      };
      Object.assign(__zezoApi?.zezo() ?? {}, { cam, zoom: larger });
    },
    [x, y, zoom] as const,
  );
}

/** The processor time that each kind of browser process has used so far, in seconds. */
async function timesOf(devTools: CDPSession) {
  const { processInfo } = await devTools.send('SystemInfo.getProcessInfo');
  const times: Record<string, number> = {};
  for (const { type, cpuTime } of processInfo) times[type] = (times[type] ?? 0) + cpuTime;
  return times;
}
