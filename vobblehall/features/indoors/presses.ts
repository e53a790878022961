import type { View } from './view.ts';

/** On the canvas. */
export interface Point {
  x: number;
  y: number;
}

interface Presses {
  press(point: Point): void;
  /** Follows the pointer, until it leaves; tells whether there is something to press. */
  over(point: Point | undefined, isMouse: boolean): boolean;
  /** What a push that begins there moves, where that isn't the room. */
  take?(point: Point): ((to: Point) => void) | undefined;
}

/** Pixels after which a press is a push. */
const PUSH = 6;

/** Tells presses from pushes, which move the room on the screen. */
export function watchPresses(canvas: HTMLCanvasElement, view: View, { press, over, take }: Presses) {
  let pressed: { x: number; y: number; from: Point; isPush: boolean; move?: (to: Point) => void } | undefined;
  let wasPush = false;

  canvas.onpointerdown = ({ clientX: x, clientY: y, offsetX, offsetY, pointerId }) => {
    const move = take?.({ x: offsetX, y: offsetY });
    pressed = { x, y, from: { ...view.pushed }, isPush: false, ...(move && { move }) };
    canvas.setPointerCapture(pointerId);
  };
  canvas.onpointermove = ({ clientX, clientY, offsetX, offsetY, pointerType }) => {
    const point = { x: offsetX, y: offsetY };
    if (pressed) {
      const [x, y] = [clientX - pressed.x, clientY - pressed.y];
      pressed.isPush ||= Math.abs(x) + Math.abs(y) > PUSH;
      if (pressed.isPush && pressed.move) pressed.move(point);
      else if (pressed.isPush) view.pushed = { x: pressed.from.x + x, y: pressed.from.y + y };
    }
    canvas.style.cursor = over(point, pointerType === 'mouse') ? 'pointer' : '';
  };
  canvas.onpointerleave = () => void over(undefined, true);
  canvas.onpointercancel = () => {
    pressed = undefined;
  };
  canvas.onpointerup = () => {
    wasPush = Boolean(pressed?.isPush);
    pressed = undefined;
  };
  // Nothing follows a click: one on a phone would else press a button of the menu that has just opened under it.
  canvas.onclick = ({ offsetX, offsetY }) => {
    if (!wasPush) press({ x: offsetX, y: offsetY });
  };
}
