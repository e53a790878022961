import type { View } from './view.ts';

export interface Point {
  x: number;
  y: number;
}

export interface Dragged {
  move(to: Point): void;
  drop(): void;
}

interface Presses {
  press(point: Point): void;
  /** Called when the pointer moves or leaves. Returns whether there is something to press. */
  over(point: Point | undefined, isMouse: boolean): boolean;
  /** Returns the object that a drag from this point moves. Without one, the drag moves the room. */
  grab?(point: Point): Dragged | undefined;
}

/** Pixels after which a press becomes a drag. */
const DRAG_THRESHOLD = 6;

/** Distinguishes presses from drags, which move the room on the screen. */
export function watchPresses(canvas: HTMLCanvasElement, view: View, { press, over, grab }: Presses) {
  let pressed:
    | { x: number; y: number; from: Point; isPush: boolean; dragged?: Dragged | undefined }
    | undefined;
  let wasDrag = false;

  function end() {
    if (pressed?.isPush) pressed.dragged?.drop();
    wasDrag = Boolean(pressed?.isPush);
    pressed = undefined;
  }

  canvas.onpointerdown = ({ clientX: x, clientY: y, offsetX, offsetY, pointerId }) => {
    const dragged = grab?.({ x: offsetX, y: offsetY });
    pressed = { x, y, from: { ...view.pushed }, isPush: false, dragged };
    canvas.setPointerCapture(pointerId);
  };
  canvas.onpointermove = ({ clientX, clientY, offsetX, offsetY, pointerType }) => {
    const point = { x: offsetX, y: offsetY };
    if (pressed) {
      const [x, y] = [clientX - pressed.x, clientY - pressed.y];
      pressed.isPush ||= Math.abs(x) + Math.abs(y) > DRAG_THRESHOLD;
      if (pressed.isPush && pressed.dragged) return pressed.dragged.move(point);
      if (pressed.isPush) view.pushed = { x: pressed.from.x + x, y: pressed.from.y + y };
    }
    canvas.style.cursor = over(point, pointerType === 'mouse') ? 'pointer' : '';
  };
  canvas.onpointerleave = () => void over(undefined, true);
  canvas.onpointercancel = end;
  canvas.onpointerup = end;
  // Reacts to the click, as it is the last event. On `pointerup`, phones would also click a button of the menu that
  // opens.
  canvas.onclick = ({ offsetX, offsetY }) => {
    if (!wasDrag) press({ x: offsetX, y: offsetY });
  };
}
