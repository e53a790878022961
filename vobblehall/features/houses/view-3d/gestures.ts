import type { Orbit, Spot } from './camera.ts';

/** How much the wheel zooms for each pixel that it scrolls, and at most at once. */
const WHEEL = 0.0016;
const MOST = 0.2;
/** Never 0, whatever two fingers do. */
const NEAREST = 20;
const RIGHT = 2;

type Place = readonly [x: number, y: number];

interface Gestures {
  /** Whoever also listens there doesn't hear of fingers while they move the camera. */
  element: HTMLElement;
  orbit: Orbit;
  /** A single finger or the left button turns the house, too. */
  turnsByDrag: boolean;
  /** What part of the ground a point of the page shows. */
  spotAt(x: number, y: number): Spot | null;
  moved(): void;
}

/** Turns, tilts and zooms by mouse and by two fingers. Returns how to stop. */
export function followGestures({ element, orbit, turnsByDrag, spotAt, moved }: Gestures) {
  const fingers = new Map<number, Place>();
  /** The middle of the fingers that move the camera, and how far apart they are. */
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
  const zoomAt = (factor: number, [x, y]: Place) => orbit.zoom(factor, spotAt(x, y) ?? undefined);

  on('pointerdown', (event) => {
    fingers.set(event.pointerId, [event.clientX, event.clientY]);
    if (fingers.size < 2 && event.button !== RIGHT && !turnsByDrag) return;
    element.setPointerCapture(event.pointerId);
    last = measure();
  });
  on('pointermove', (event) => {
    if (!fingers.has(event.pointerId)) return;
    fingers.set(event.pointerId, [event.clientX, event.clientY]);
    if (!last) return;
    event.stopImmediatePropagation();
    const now = measure();
    orbit.look(now.middle[0] - last.middle[0], now.middle[1] - last.middle[1]);
    if (now.spread) zoomAt(last.spread / now.spread, now.middle);
    last = now;
    moved();
  });
  for (const end of ['pointerup', 'pointercancel'] as const)
    on(end, ({ pointerId }) => {
      fingers.delete(pointerId);
      // The finger that stays goes on turning, and draws nothing.
      last = last && fingers.size ? measure() : undefined;
    });
  on('wheel', (event) => {
    event.preventDefault();
    const way = Math.max(-MOST, Math.min(MOST, WHEEL * event.deltaY));
    zoomAt(Math.exp(way), [event.clientX, event.clientY]);
    moved();
  });
  on('contextmenu', (event) => event.preventDefault());
  return () => stopping.abort();
}
