import { chromium as browser } from 'playwright-core';
import { chromium } from './chromium.js';

/**
 * Drives the game's map along three ways, and prints for each what drawing it costs and what a player gets.
 *
 * @param {string} address
 */
export async function benchMap(address) {
  const running = await browser.launch({ executablePath: chromium(), args: ['--no-sandbox'] });
  const page = await running.newPage({ viewport: { width: 1280, height: 720 } });
  await page.addInitScript(() => {
    if (!location.host) return;
    localStorage['korl-city-time'] = '"day"';
    localStorage['korl-city-wx'] = '"clear"';
  });
  await page.goto(`${address}/vobblehall/`);
  await page.waitForFunction('__zezoApi?.zezo().ready');
  await page.getByRole('button', { name: 'Play full screen' }).click();
  // The city's pictures are drawn in slices, a few milliseconds a frame.
  await page.waitForTimeout(8000);
  await page.addScriptTag({ content: `(${measure})()` });
  for (const way of ['whole city', 'close pan', 'zoom sweep']) {
    const cost = await page.evaluate(`city.cost('${way}')`);
    const play = await page.evaluate(`city.play('${way}')`);
    const figures = Object.entries({ ...cost, ...play }).map(([name, value]) => `${name} ${value}`);
    console.log([`map, ${way}`.padEnd(16), ...figures].join('  '));
  }
  await running.close();
}

/** Runs in the page. */
function measure() {
  const { __zezoApi: api } = /** @type {any} */ (window);
  const zezo = api.zezo();
  const canvas = /** @type {HTMLCanvasElement} */ (document.getElementById('ccv'));
  const surface = /** @type {CanvasRenderingContext2D} */ (canvas.getContext('2d'));

  /** Zoom and plot in the middle after a share of the way. @type {Record<string, (share: number) => number[]>} */
  const ways = {
    'whole city': () => [0.25, 39.5, 39.5],
    'close pan': (share) => [1, 30 + 20 * share, 36 - 6 * share],
    'zoom sweep': (share) => [0.25 * 8 ** share, 36, 36],
  };

  /** @param {string} way @param {number} share */
  function look(way, share) {
    const [zoom = 1, x = 0, y = 0] = ways[way]?.(share) ?? [];
    zezo.zoom = zoom;
    zezo.cam = {
      x: canvas.clientWidth / 2 - (x - y) * 32 * zoom,
      y: canvas.clientHeight / 2 - (x + y) * 16 * zoom,
    };
  }

  /** @param {number[]} values @param {number} share */
  function quantile(values, share) {
    const sorted = values.toSorted((one, other) => one - other);
    return sorted[Math.min(sorted.length - 1, Math.floor(sorted.length * share))] ?? Number.NaN;
  }

  /** Reading a pixel makes the browser finish the drawing. @param {string} way */
  async function cost(way) {
    const draws = [];
    look(way, 0);
    await new Promise((done) => setTimeout(done, 1000));
    for (let frame = -10; frame < 60; frame++) {
      look(way, Math.max(0, frame) / 60);
      const began = performance.now();
      api.draw();
      surface.getImageData(0, 0, 1, 1);
      if (frame >= 0) draws.push(performance.now() - began);
    }
    return { 'median ms': quantile(draws, 0.5).toFixed(1), 'p95 ms': quantile(draws, 0.95).toFixed(1) };
  }

  /** Three seconds with the game's own loop. @param {string} way */
  async function play(way) {
    /** @type {number[]} */
    const shown = [];
    /** @type {number[]} */
    const long = [];
    const watch = new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) long.push(Math.round(duration));
    });
    watch.observe({ entryTypes: ['longtask'] });
    const began = performance.now();
    for (let now = began; now - began < 3000; ) {
      look(way, 0.5 - 0.5 * Math.cos(((now - began) / 3000) * 2 * Math.PI));
      now = await new Promise(requestAnimationFrame);
      shown.push(now);
    }
    await new Promise((done) => setTimeout(done, 100));
    watch.disconnect();
    const gaps = shown.slice(1).map((now, index) => now - (shown[index] ?? 0));
    return {
      fps: (gaps.length / 3).toFixed(0),
      'longest gap ms': Math.max(...gaps).toFixed(0),
      'tasks over 50 ms': long.length + (long.length ? ` (longest ${Math.max(...long)})` : ''),
    };
  }

  Object.assign(window, { city: { cost, play } });
}
