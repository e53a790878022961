/** Draws the coin's pictures and the app's icons from `coin.svg`: node page/icons/draw.js */
import fs from 'node:fs';
import { chromium } from 'playwright-core';
import { chromium as program } from '../../tools/chromium.js';

const coin = fs.readFileSync(new URL('coin.svg', import.meta.url), 'utf8');

/** An evening sky with a striped awning. */
const ground = `
  background:
    url("data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 44 24'%3E%3Cpath d='M0 0h22v13a11 11 0 0 1-22 0z' fill='%23dc4440'/%3E%3Cpath d='M22 0h22v13a11 11 0 0 1-22 0z' fill='%23ffe9c8'/%3E%3C/svg%3E") 0 0 / 25% auto repeat-x,
    radial-gradient(circle at 50% 60%, #8a4a5c, #2b2350 75%);`;

const pictures = [
  { file: 'app/zezo-icon-180.png', size: 180, coin: 0.74, ground },
  // For the page's menu.
  { file: 'app/zezo-icon-60.webp', size: 60, coin: 0.74, ground },
  { file: 'app/zezo-icon-192.png', size: 192, coin: 0.74, ground },
  { file: 'app/zezo-icon-512.png', size: 512, coin: 0.74, ground },
  { file: 'app/zezo-icon-maskable-512.png', size: 512, coin: 0.6, ground },
  { file: 'vobblehall/pictures/coin.webp', size: 256, coin: 1, ground: '' },
];

const browser = await chromium.launch({ executablePath: program(), args: ['--no-sandbox'] });
const page = await browser.newPage();
for (const picture of pictures) {
  const { size } = picture;
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(`<style>
    body { display: grid; place-items: center; height: 100vh; margin: 0; ${picture.ground} }
    svg { width: ${picture.coin * size}px; ${picture.ground && `margin-top: ${size * 0.12}px`} }
  </style>${coin}`);
  let bytes = await page.screenshot({ omitBackground: true });
  if (picture.file.endsWith('.webp')) bytes = await asWebp(bytes);
  fs.writeFileSync(new URL(`../../public/${picture.file}`, import.meta.url), bytes);
}
await browser.close();

/** @param {Buffer} png */
async function asWebp(png) {
  const address = await page.evaluate(
    async (source) => {
      const image = new Image();
      image.src = source;
      await image.decode();
      const canvas = document.createElement('canvas');
      canvas.width = image.width;
      canvas.height = image.height;
      canvas.getContext('2d')?.drawImage(image, 0, 0);
      return canvas.toDataURL('image/webp', 0.9);
    },
    `data:image/png;base64,${png.toString('base64')}`,
  );
  return Buffer.from(address.replace(/^.*,/, ''), 'base64');
}
