import { chromium } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { MAX_GUESTS, ROOMS } from '../../records/hotel.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';
import { framesOf, timeFrames } from './room-frames.ts';
import { signIn } from './signing-in.ts';
import { percentiles } from './times.ts';

/** The frame time in full hotel rooms while all guests are walking. */
export async function hotel() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const tokens: string[] = [];
  for (let guest = 0; guest < MAX_GUESTS; guest++)
    tokens.push((await server.join(`@guest${guest}`)).access_token);
  const [at = '', ...others] = tokens;
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  await signIn(page, '@guest0', at);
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
    await framesOf(page);
    for (const [place, token] of others.entries()) await move(room, token, place + 17);
    await page.waitForTimeout(4000);
    console.log(`  ${room}: a frame ${percentiles(await framesOf(page))}`);
  }
  await browser.close();
  await server.end();
  await city.remove();
}
