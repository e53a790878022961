import type { Page } from 'playwright-core';

declare global {
  interface Window {
    frameTimes?: number[];
  }
}

/** The time for each frame of the room since the last call. */
export function framesOf(page: Page) {
  return page.evaluate(() => window.frameTimes?.splice(0) ?? []);
}

/** Runs in the page, before its own scripts. */
export function timeFrames() {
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
