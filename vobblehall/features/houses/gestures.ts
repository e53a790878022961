/** The zoom for each pixel that the wheel scrolls, and its maximum per event. */
const WHEEL = 0.0016;
const MAX_ZOOM_STEP = 0.2;
/** The minimum distance between two fingers, which the zoom is divided by. */
const MIN_FINGER_DISTANCE = 20;

type Point = readonly [x: number, y: number];

interface Gestures {
  /** Other listeners on this element receive no moves while the player looks around. */
  element: HTMLElement;
  /** Whether one finger or the left button looks around, too. */
  byOneFinger: boolean;
  /** Called when a second finger or another button starts to look around. */
  began?: (() => void) | undefined;
  look(dx: number, dy: number): void;
  /** Zooms in by a factor above 1, around a point of the page. */
  zoomAt(factor: number, clientX: number, clientY: number): void;
}

/** Looks around with two fingers, the wheel, and the other mouse buttons. Returns a function that stops it. */
export function followGestures({ element, byOneFinger, began, look, zoomAt }: Gestures) {
  const fingers = new Map<number, Point>();
  /** The middle of the fingers and the distance between them, while they look around. */
  let last: { middle: Point; spread: number } | undefined;
  const stopping = new AbortController();
  const on = <Kind extends keyof HTMLElementEventMap>(
    kind: Kind,
    act: (event: HTMLElementEventMap[Kind]) => void,
  ) => element.addEventListener(kind, act, { capture: true, passive: false, signal: stopping.signal });

  function measure() {
    const [[x, y] = [0, 0], other] = [...fingers.values()];
    const middle: Point = other ? [(x + other[0]) / 2, (y + other[1]) / 2] : [x, y];
    return {
      middle,
      spread: other ? Math.max(MIN_FINGER_DISTANCE, Math.hypot(x - other[0], y - other[1])) : 0,
    };
  }

  on('pointerdown', (event) => {
    fingers.set(event.pointerId, [event.clientX, event.clientY]);
    if (fingers.size < 2 && !event.button && !byOneFinger) return;
    element.setPointerCapture(event.pointerId);
    last = measure();
    if (fingers.size > 1 || event.button) began?.();
  });
  on('pointermove', (event) => {
    if (!fingers.has(event.pointerId)) return;
    fingers.set(event.pointerId, [event.clientX, event.clientY]);
    if (!last) return;
    event.stopImmediatePropagation();
    const now = measure();
    look(now.middle[0] - last.middle[0], now.middle[1] - last.middle[1]);
    if (now.spread) zoomAt(now.spread / last.spread, ...now.middle);
    last = now;
  });
  for (const end of ['pointerup', 'pointercancel'] as const)
    on(end, ({ pointerId }) => {
      fingers.delete(pointerId);
      // The remaining finger still looks around, and doesn't draw.
      last = last && fingers.size ? measure() : undefined;
    });
  on('wheel', (event) => {
    event.preventDefault();
    const change = Math.max(-MAX_ZOOM_STEP, Math.min(MAX_ZOOM_STEP, WHEEL * event.deltaY));
    zoomAt(Math.exp(-change), event.clientX, event.clientY);
  });
  on('contextmenu', (event) => event.preventDefault());
  return () => stopping.abort();
}
