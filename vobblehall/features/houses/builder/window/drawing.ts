import { toast } from '../../../../core/message.ts';
import { isOnLot } from '../editing/floors.ts';
import type { Editor, Hover } from '../editor.ts';
import { hoverAt } from '../hover.ts';
import { beginStroke, cancelStroke, endStroke, followStroke } from '../strokes.ts';
import type { BuilderView } from '../view.ts';

type Point = readonly [x: number, y: number];

/** Pixels between the points that are added to quick movements, as browsers report only a few. */
const STEP = 6;

/** Draws with one finger or the mouse. `view` returns the current view. */
export function followPointer(
  canvas: HTMLCanvasElement,
  editor: Editor,
  { view, redraw, update }: { view(): BuilderView; redraw(): void; update(): void },
) {
  let last: Point | null = null;
  const at = ([x, y]: Point) => hoverAt(view(), editor, x, y);

  canvas.addEventListener('pointerdown', (event) => {
    if (!event.isPrimary) {
      last = null;
      cancelStroke(editor);
      return update();
    }
    if (event.button) return;
    canvas.setPointerCapture(event.pointerId);
    last = [event.clientX, event.clientY];
    const hover = at(last);
    if (hover && isNearLot(hover)) beginStroke(editor, hover);
    update();
  });

  canvas.addEventListener('pointermove', (event) => {
    if (!event.isPrimary || (!last && event.pointerType !== 'mouse')) return;
    const now: Point = [event.clientX, event.clientY];
    if (last && !editor.drag) view().look(now[0] - last[0], now[1] - last[1]);
    else for (const point of last ? pointsBetween(last, now) : [now]) follow(point);
    if (last) last = now;
    if (editor.drag) update();
    else redraw();
  });

  function follow(point: Point) {
    const hover = at(point);
    if (hover) followStroke(editor, hover);
  }

  canvas.addEventListener('pointerup', (event) => {
    if (!event.isPrimary || !last) return;
    last = null;
    const message = endStroke(editor);
    if (message) toast(message);
    if (event.pointerType !== 'mouse') editor.hover = null;
    update();
  });
  canvas.addEventListener('pointercancel', () => {
    last = null;
    cancelStroke(editor);
    update();
  });
  canvas.addEventListener('pointerleave', () => {
    if (editor.drag) return;
    editor.hover = null;
    redraw();
  });
}

/** Whether a press starts on the lot, or close enough to mean its edge. Others move the view. */
function isNearLot({ cell: [x, y] }: Hover) {
  return isOnLot([clampToNear(x), clampToNear(y)]);
}

function clampToNear(value: number) {
  return value === -1 ? 0 : value === 10 ? 9 : value;
}

function pointsBetween(from: Point, to: Point): Point[] {
  const steps = Math.max(1, Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / STEP));
  return Array.from({ length: steps }, (_, index) => {
    const share = (index + 1) / steps;
    return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
  });
}
