/** How much the wheel zooms for each pixel that it scrolls, and at most at once. */
const WHEEL = 0.0016;
const MOST = 0.2;
/** Never 0, whatever two fingers do. */
const NEAREST = 20;

type Place = readonly [x: number, y: number];

interface Gestures {
  /** Whoever also listens there doesn't hear of fingers while they look around. */
  element: HTMLElement;
  /** A single finger or the left button looks around, too. */
  byOneFinger: boolean;
  /** They look around with more than that. */
  began?: (() => void) | undefined;
  look(dx: number, dy: number): void;
  /** Closer by a factor above 1, around a point of the page. */
  zoomAt(factor: number, clientX: number, clientY: number): void;
}

/** Looks around with two fingers, with the wheel, and with the mouse's other buttons. Returns how to stop. */
export function followGestures({ element, byOneFinger, began, look, zoomAt }: Gestures) {
  const fingers = new Map<number, Place>();
  /** The middle of the fingers that look around, and how far apart they are. */
  let last: { middle: Place; spread: number } | undefined;
  const stopping = new AbortController();
  const on = <Kind extends keyof HTMLElementEventMap>(
    kind: Kind,
    act: (event: HTMLElementEventMap[Kind]) => void,
  ) => element.addEventListener(kind, act, { capture: true, passive: false, signal: stopping.signal });

  function measure() {
    const [[x, y] = [0, 0], other] = [...fingers.values()];
    const middle: Place = other ? [(x + other[0]) / 2, (y + other[1]) / 2] : [x, y];
    return { middle, spread: other ? Math.max(NEAREST, Math.hypot(x - other[0], y - other[1])) : 0 };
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
      // The finger that stays goes on looking around, and draws nothing.
      last = last && fingers.size ? measure() : undefined;
    });
  on('wheel', (event) => {
    event.preventDefault();
    const way = Math.max(-MOST, Math.min(MOST, WHEEL * event.deltaY));
    zoomAt(Math.exp(-way), event.clientX, event.clientY);
  });
  on('contextmenu', (event) => event.preventDefault());
  return () => stopping.abort();
}
