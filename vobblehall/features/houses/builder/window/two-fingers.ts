interface Gestures {
  look(dx: number, dy: number): void;
  /** Closer by a factor, around a point of the element. */
  zoomAt(factor: number, x: number, y: number): void;
}

type Point = readonly [x: number, y: number];

/** How much the wheel zooms for each pixel that it scrolls. */
const WHEEL = 0.0016;

/** Looks around with two fingers, with the wheel, and with the mouse's other buttons. Returns how to stop it. */
export function twoFingers(place: HTMLElement, { look, zoomAt }: Gestures) {
  const fingers = new Map<number, Point>();
  const stop = new AbortController();
  const on = <Kind extends keyof HTMLElementEventMap>(
    kind: Kind,
    act: (event: HTMLElementEventMap[Kind]) => void,
  ) => place.addEventListener(kind, act, { signal: stop.signal, passive: false });
  const within = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = place.getBoundingClientRect();
    return [clientX - left, clientY - top];
  };

  on('pointerdown', (event) => {
    fingers.set(event.pointerId, within(event));
    if (event.button) place.setPointerCapture(event.pointerId);
  });
  on('pointermove', (event) => {
    const before = fingers.get(event.pointerId);
    if (!before) return;
    const now = within(event);
    fingers.set(event.pointerId, now);
    const [other] = [...fingers].flatMap(([id, point]) => (id === event.pointerId ? [] : [point]));
    const isOtherButton = event.pointerType === 'mouse' && event.buttons > 1;
    if (!other && !isOtherButton) return;
    // Of two fingers each moves the middle between them by half its way.
    const share = other ? 2 : 1;
    look((now[0] - before[0]) / share, (now[1] - before[1]) / share);
    if (other)
      zoomAt(apart(now, other) / apart(before, other), (now[0] + other[0]) / 2, (now[1] + other[1]) / 2);
  });
  for (const kind of ['pointerup', 'pointercancel'] as const)
    on(kind, ({ pointerId }) => fingers.delete(pointerId));
  on('wheel', (event) => {
    event.preventDefault();
    zoomAt(Math.exp(-WHEEL * event.deltaY), ...within(event));
  });
  on('contextmenu', (event) => event.preventDefault());
  return () => stop.abort();
}

/** Never 0, whatever the fingers do. */
function apart([x, y]: Point, [otherX, otherY]: Point) {
  return Math.max(20, Math.hypot(x - otherX, y - otherY));
}
