import { ARROWS } from '../../kit/arrows.ts';

/** A place on a picture whose sides are 1 long. */
export interface Place {
  x: number;
  y: number;
}

/** What draws: a finger, the mouse, or the keys. */
export interface Hand {
  /** Begins a stroke; false when all is done with the press. */
  press(at: Place): boolean;
  move(way: Place[]): void;
  lift(): void;
}

/** One finger draws, or the mouse; whatever else touches the canvas meanwhile leaves no mark. */
export function followPointer(canvas: HTMLCanvasElement, hand: Hand) {
  let drawing: number | null = null;
  const placeOf = ({ clientX, clientY }: PointerEvent) => {
    const { left, top, width, height } = canvas.getBoundingClientRect();
    return { x: (clientX - left) / width, y: (clientY - top) / height };
  };
  const lift = ({ pointerId }: PointerEvent) => {
    if (pointerId !== drawing) return;
    drawing = null;
    hand.lift();
  };

  canvas.onpointerdown = (event) => {
    if (drawing !== null || !event.isPrimary || event.button) return;
    canvas.setPointerCapture(event.pointerId);
    if (hand.press(placeOf(event))) drawing = event.pointerId;
  };
  canvas.onpointermove = (event) => {
    if (event.pointerId !== drawing) return;
    // Between two frames a quick finger was at several places.
    const way = event.getCoalescedEvents?.() ?? [];
    hand.move((way.length ? way : [event]).map(placeOf));
  };
  canvas.onpointerup = lift;
  canvas.onpointercancel = lift;
  canvas.onlostpointercapture = lift;
}

/** Arrows lead over the picture, `across` steps from side to side, and the key that goes on begins and ends a stroke. */
export function followKeys(canvas: HTMLCanvasElement, hand: Hand, across: number) {
  const mark = document.createElement('i');
  mark.className = 'cmark';
  mark.style.setProperty('--across', String(across));
  canvas.after(mark);
  canvas.tabIndex = 0;
  canvas.role = 'application';
  canvas.ariaLabel = 'Your picture. Arrows lead over it, Enter begins and ends a stroke.';
  const at = { column: across / 2, row: across / 2, isDown: false };
  const place = () => ({ x: (at.column + 0.5) / across, y: (at.row + 0.5) / across });

  canvas.onkeydown = (event) => {
    const step = ARROWS.get(event.key);
    if (step) go(step);
    else if (event.key === 'Enter' || event.key === ' ') press();
    else return;
    event.preventDefault();
  };
  canvas.onblur = () => at.isDown && press();

  function go([right, down]: readonly [number, number]) {
    const onPicture = (value: number) => Math.min(across - 1, Math.max(0, value));
    at.column = onPicture(at.column + right);
    at.row = onPicture(at.row + down);
    show();
    if (at.isDown) hand.move([place()]);
  }

  function press() {
    if (at.isDown) hand.lift();
    at.isDown = !at.isDown && hand.press(place());
    show();
  }

  function show() {
    mark.style.setProperty('--column', String(at.column));
    mark.style.setProperty('--row', String(at.row));
    mark.classList.toggle('down', at.isDown);
  }
  show();
}
