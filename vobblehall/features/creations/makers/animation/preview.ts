/*
 * Draws a looping preview on a square canvas. It asks for the current frames on each repaint, so
 * the caller can swap or extend them without restarting it.
 */
import { zezoT } from '../../../../core/language/language.ts';
import { el } from '../../../../shared/elements.ts';
import { fontOf } from '../../kit/lettering.ts';

const SIDE = 420;

interface Animation {
  frames: HTMLCanvasElement[];
  fps: number;
  isReading: boolean;
}

/** Plays the frames that `read` returns. Returns a function that stops it. */
export function showMoving(place: HTMLElement, read: () => Animation) {
  const screen = el('canvas');
  screen.width = screen.height = SIDE;
  place.append(screen);
  const pen = screen.getContext('2d');
  const began = performance.now();
  let request = requestAnimationFrame(draw);

  function draw(now: number) {
    // Requested before drawing, so the early returns below don't end the loop.
    request = requestAnimationFrame(draw);
    if (!pen) return;
    const { frames, fps, isReading } = read();
    pen.fillStyle = '#120a0e';
    pen.fillRect(0, 0, SIDE, SIDE);
    // The first timestamp may lie before `began`, hence the floor of 0. After 2 seconds at 8 fps,
    // 12 frames show index 16 % 12 = 4. Without frames the index is NaN, which leads to the text
    // below.
    const frame = frames[Math.floor((Math.max(0, now - began) / 1000) * fps) % frames.length];
    if (frame) return pen.drawImage(frame, 0, 0, SIDE, SIDE);
    pen.fillStyle = 'rgb(255 255 255 / 0.8)';
    pen.font = fontOf('800 20px');
    pen.textAlign = 'center';
    pen.fillText(zezoT(isReading ? 'Reading frames…' : 'Choose a short video or GIF'), SIDE / 2, SIDE / 2);
  }
  return () => cancelAnimationFrame(request);
}
