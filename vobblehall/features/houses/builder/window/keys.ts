import { toast } from '../../../../core/message.ts';
import { type Editor, undo } from '../editor.ts';
import { hoverOn } from '../hover.ts';
import { beginStroke, cancelStroke, endStroke, followStroke } from '../strokes.ts';

/** Half a cell, as walls lie between the cells. */
const STEPS = new Map([
  ['ArrowLeft', [-0.5, 0]],
  ['ArrowRight', [0.5, 0]],
  ['ArrowUp', [0, -0.5]],
  ['ArrowDown', [0, 0.5]],
] as const);
const MIDDLE = [5, 5] as const;
/** These tools need a second press where the drag ends. */
const DRAG_TOOLS = ['room', 'wall', 'floor'];

/** Lets players draw with the keyboard: arrows move the position, and Enter or the space bar starts and ends a drag. */
export function followKeys(canvas: HTMLCanvasElement, editor: Editor, update: () => void) {
  canvas.tabIndex = 0;
  canvas.role = 'application';
  canvas.ariaLabel = 'Your lot. Arrows lead over it, Enter draws.';
  canvas.onkeydown = (event) => {
    const [x, y] = editor.hover?.place ?? MIDDLE;
    const step = STEPS.get(event.key as 'ArrowUp');
    if (step) followStroke(editor, hoverOn(editor, [x + step[0], y + step[1]]));
    else if (event.key === 'Enter' || event.key === ' ') press();
    else if (event.key === 'Escape' && editor.drag) cancelStroke(editor);
    else return;
    event.preventDefault();
    update();
  };

  // Listens on the whole dialog, as the focus may be on a tool.
  canvas.closest('dialog')?.addEventListener('keydown', (event) => {
    if (event.key !== 'z' || !(event.ctrlKey || event.metaKey)) return;
    event.preventDefault();
    undo(editor);
    update();
  });

  function press() {
    const isBegun = Boolean(editor.drag);
    if (!isBegun) beginStroke(editor, hoverOn(editor, editor.hover?.place ?? MIDDLE));
    const message = isBegun || !DRAG_TOOLS.includes(editor.tool) ? endStroke(editor) : '';
    if (message) toast(message);
  }
}
