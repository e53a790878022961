import type { Orbit } from './camera.ts';

/** Radians for each pixel of a drag. */
const TURN = 0.008;
const TILT = 0.005;
const NEAREST = 20;
const RIGHT = 2;

type Place = readonly [x: number, y: number];

interface Gestures {
  /** Whoever also listens there hears nothing of what moves the camera. */
  element: HTMLElement;
  orbit: Orbit;
  /** A single finger or the left button turns the house, too. */
  turnsByDrag: boolean;
  /** Something moves the camera now. */
  began(): void;
  moved(): void;
}

/** Turns, tilts and zooms by mouse and by two fingers. Returns how to stop. */
export function followGestures({ element, orbit, turnsByDrag, began, moved }: Gestures) {
  const fingers = new Map<number, Place>();
  let start: { middle: Place; spread: number; count: number; at: Orbit['position'] } | undefined;
  const stopping = new AbortController();
  const options = { capture: true, signal: stopping.signal };

  const middleOf = (): Place => {
    const places = [...fingers.values()].slice(0, 2);
    const sum = (axis: 0 | 1) => places.reduce((all, place) => all + place[axis], 0) / places.length;
    return [sum(0), sum(1)];
  };
  const spreadOf = () => {
    const [one, other] = [...fingers.values()];
    return one && other ? Math.max(NEAREST, Math.hypot(one[0] - other[0], one[1] - other[1])) : 0;
  };
  const begin = () => {
    start = { middle: middleOf(), spread: spreadOf(), count: fingers.size, at: orbit.position };
  };
  const keep = (event: Event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };

  element.addEventListener(
    'pointerdown',
    (event) => {
      fingers.set(event.pointerId, [event.clientX, event.clientY]);
      const isForCamera = fingers.size === 2 || event.button === RIGHT;
      if (!isForCamera && !(turnsByDrag && fingers.size === 1)) return;
      if (isForCamera) keep(event);
      if (isForCamera || turnsByDrag) element.setPointerCapture(event.pointerId);
      begin();
      began();
    },
    options,
  );
  element.addEventListener(
    'pointermove',
    (event) => {
      if (!fingers.has(event.pointerId)) return;
      fingers.set(event.pointerId, [event.clientX, event.clientY]);
      if (!start) return;
      keep(event);
      const [x, y] = middleOf();
      const { middle, spread, at } = start;
      orbit.move({
        azimuth: at.azimuth - TURN * (x - middle[0]),
        tilt: at.tilt + TILT * (y - middle[1]),
        ...(spread && fingers.size > 1 && { distance: (at.distance * spread) / spreadOf() }),
      });
      moved();
    },
    options,
  );
  for (const end of ['pointerup', 'pointercancel'] as const)
    element.addEventListener(
      end,
      (event) => {
        if (!fingers.delete(event.pointerId) || !start) return;
        keep(event);
        // The finger that stays goes on from where it is, and draws nothing.
        if (fingers.size) begin();
        else start = undefined;
      },
      options,
    );
  element.addEventListener(
    'wheel',
    (event) => {
      keep(event);
      orbit.zoom(Math.exp(Math.sign(event.deltaY) * Math.min(0.12, Math.abs(event.deltaY) / 400)));
      moved();
    },
    { ...options, passive: false },
  );
  element.addEventListener('contextmenu', (event) => event.preventDefault(), options);
  return () => stopping.abort();
}
