/**
 * Draws a piece of the city into a picture, in any light and from any side:
 *
 *     node tools/look.js night.png --at=35,35 --zoom=1.4 --time=night --sky=rain --turn=1
 *
 * `--city=FILE` has the plots and districts as the server sends them, `--pictures=FOLDER` another atlas.
 */
import fs from 'node:fs';
import { parseArgs } from 'node:util';
import { openStage } from './stage.js';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    at: { type: 'string', default: '35,35' },
    zoom: { type: 'string', default: '1' },
    time: { type: 'string', default: 'day' },
    sky: { type: 'string', default: 'clear' },
    turn: { type: 'string', default: '0' },
    size: { type: 'string', default: '1280x720' },
    sharpness: { type: 'string', default: '1' },
    city: { type: 'string' },
    pictures: { type: 'string' },
    bare: { type: 'boolean', default: false },
  },
});
const [width = 0, height = 0] = values.size.split('x').map(Number);
const [x, y] = values.at.split(',').map(Number);

const { page, close } = await openStage('tools/look-page.ts', {
  size: [width, height],
  sharpness: Number(values.sharpness),
  ...(values.pictures && { pictures: values.pictures }),
});
const city = values.city ? fs.readFileSync(values.city, 'utf8') : '{ "map": [], "dist": [] }';
const request = {
  ...values,
  x,
  y,
  zoom: Number(values.zoom),
  turn: Number(values.turn),
  ...JSON.parse(city),
};
await page.evaluate(`look(${JSON.stringify(request)})`);
await page.screenshot({ path: positionals[0] ?? 'look.png' });
await close();
