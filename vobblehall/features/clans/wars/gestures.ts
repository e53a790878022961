import { districtAt } from './layout.ts';
import { WAR } from './state.ts';

/** Pixels. Touches that move further aren't taps. */
const MAX_TAP_MOVEMENT = 7;

interface Answers {
  draw(): void;
  zoom(factor: number): void;
  pick(district: number): void;
}

export function watchGestures(canvas: HTMLCanvasElement, { draw, zoom, pick }: Answers) {
  const fingers = new Map<number, { x: number; y: number }>();
  let from = { x: 0, y: 0, px: 0, py: 0 };
  let isDrag = false;

  /** The distance between two fingers. */
  function spread() {
    const [one, other] = [...fingers.values()];
    return one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0;
  }

  function begin({ x, y }: { x: number; y: number }) {
    from = { x, y, px: WAR.px, py: WAR.py };
  }

  canvas.onpointerdown = (event) => {
    canvas.setPointerCapture(event.pointerId);
    fingers.set(event.pointerId, event);
    isDrag = fingers.size > 1;
    begin(event);
  };
  canvas.onpointermove = (event) => {
    if (!fingers.has(event.pointerId)) return;
    const before = spread();
    fingers.set(event.pointerId, event);
    if (before) return zoom(spread() / before);
    const [dx, dy] = [event.x - from.x, event.y - from.y];
    isDrag ||= Math.hypot(dx, dy) > MAX_TAP_MOVEMENT;
    if (!isDrag) return;
    Object.assign(WAR, { px: from.px + dx, py: from.py + dy });
    draw();
  };
  canvas.onpointerup = canvas.onpointercancel = ({ pointerId }) => {
    fingers.delete(pointerId);
    const [left] = fingers.values();
    if (left) begin(left);
  };
  // Uses the last event of a tap. After an earlier one, the click would press a button of the card that opens here.
  canvas.onclick = ({ offsetX, offsetY }) => {
    if (!isDrag) pick(districtAt(WAR.lay, offsetX, offsetY));
  };
  canvas.onwheel = (event) => {
    event.preventDefault();
    if (event.deltaY) zoom(event.deltaY < 0 ? 1.12 : 1 / 1.12);
  };
}
