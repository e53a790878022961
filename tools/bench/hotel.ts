import { chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { MOST_GUESTS, ROOMS } from '../../records/hotel.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';
import { spread } from './times.ts';

/** What a frame of the hotel's rooms costs while they are full and everybody is on their way. */
export async function hotel() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const tokens: string[] = [];
  for (let guest = 0; guest < MOST_GUESTS; guest++)
    tokens.push((await server.join(`@guest${guest}`)).access_token);
  const [at = '', ...others] = tokens;
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  const record = { at, rt: '', exp: Date.now() + 3_600_000, handle: '@guest0', kind: 'email', avatar: null };
  await page.addInitScript((kept) => {
    if (location.host) localStorage['korl-auth'] = kept;
  }, JSON.stringify(record));
  await page.addInitScript(timeFrames);
  await openMap(page, server.address);

  const move = (p_room: string, token: string, place: number) =>
    server
      .ask(
        '/rest/v1/rpc/empire_room_move',
        { p_room, p_x: 3 + (place % 6), p_y: 3 + (Math.floor(place / 6) % 6) },
        token,
      )
      .catch(() => {});
  for (const room of Object.keys(ROOMS).filter((key) => key !== 'vip')) {
    await page.evaluate((key) => window.zezoHotel?.(key), room);
    for (const [place, token] of others.entries()) await move(room, token, place);
    await page.waitForTimeout(4000);
    await page.evaluate(() => window.frameTimes?.splice(0));
    for (const [place, token] of others.entries()) await move(room, token, place + 17);
    await page.waitForTimeout(4000);
    console.log(`  ${room}: a frame ${spread(await framesOf(page))}`);
  }
  await browser.close();
  await server.end();
  await city.remove();
}

function framesOf(page: Page) {
  return page.evaluate(() => window.frameTimes ?? []);
}

declare global {
  interface Window {
    frameTimes?: number[];
  }
}

/** Runs in the page, before its own scripts. */
function timeFrames() {
  const times: number[] = [];
  window.frameTimes = times;
  let surface: CanvasRenderingContext2D | null | undefined;
  const ask = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) =>
    ask((now) => {
      const began = performance.now();
      draw(now);
      // Reading a pixel makes the browser finish the drawing.
      surface ??= document.querySelector<HTMLCanvasElement>('.hstage canvas:last-of-type')?.getContext('2d');
      surface?.getImageData(0, 0, 1, 1);
      times.push(performance.now() - began);
    });
}
