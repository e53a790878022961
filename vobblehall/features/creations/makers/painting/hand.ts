import { ARROWS } from '../../kit/arrows.ts';

/** A position on a picture, from 0 to 1 in each direction. */
export interface PicturePoint {
  x: number;
  y: number;
}

/** Receives strokes from the pointer or the keyboard. */
export interface StrokeHandler {
  /** Starts a stroke. Returns false if the press needs no stroke. */
  press(at: PicturePoint): boolean;
  move(places: PicturePoint[]): void;
  lift(): void;
}

/** Draws with one finger or the mouse, and ignores all other fingers. */
export function followPointer(canvas: HTMLCanvasElement, hand: StrokeHandler) {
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
    // Quick fingers move through several points between two frames.
    const events = event.getCoalescedEvents?.() ?? [];
    hand.move((events.length ? events : [event]).map(placeOf));
  };
  canvas.onpointerup = lift;
  canvas.onpointercancel = lift;
  canvas.onlostpointercapture = lift;
}

/**
 * Lets players draw with the keyboard: arrows move the position, with `across` steps from side to side, and Enter or
 * the space bar starts and ends a stroke.
 */
export function followKeys(canvas: HTMLCanvasElement, hand: StrokeHandler, across: number) {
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
    if (step) moveCell(step);
    else if (event.key === 'Enter' || event.key === ' ') press();
    else return;
    event.preventDefault();
  };
  canvas.onblur = () => at.isDown && press();

  function moveCell([right, down]: readonly [number, number]) {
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
