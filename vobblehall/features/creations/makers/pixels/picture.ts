import { addUndoStep, newHistory, redone, undone } from '../../kit/history.ts';
import type { PicturePoint } from '../painting/hand.ts';
import { filled, mirrored, withCell } from './cells.ts';
import { cellsBetween } from './line.ts';

const MAX_UNDO_STEPS = 40;

export interface Brush {
  tool: string;
  /** The digit of its colour. */
  digit: string;
  /** The digit that the eraser leaves. */
  ground: string;
  isMirrored: boolean;
}

/** A picture that is being painted. Calls `changed` with its new content. */
export function newPicture(begun: string, brush: Brush, changed: (px: string) => void) {
  const history = newHistory<string>(MAX_UNDO_STEPS);
  let px = begun;
  let last: PicturePoint = { x: 0, y: 0 };

  function show(now: string) {
    if (now === px) return;
    px = now;
    changed(px);
  }

  function replace(now: string) {
    addUndoStep(history, px);
    show(now);
  }

  function painted(before: string, cell: number) {
    const digit = brush.tool === 'erase' ? brush.ground : brush.digit;
    if (brush.tool === 'fill') return filled(before, cell, digit);
    const after = withCell(before, cell, digit);
    return brush.isMirrored ? withCell(after, mirrored(cell), digit) : after;
  }

  function paintTo(place: PicturePoint) {
    const cells = cellsBetween(last, place);
    last = place;
    show(cells.reduce(painted, px));
  }

  return {
    read: () => px,
    show,
    replace,
    press(at: PicturePoint) {
      addUndoStep(history, px);
      last = at;
      paintTo(at);
      return brush.tool !== 'fill';
    },
    move: (places: PicturePoint[]) => places.forEach(paintTo),
    lift() {},
    undo: () => show(undone(history, px)),
    redo: () => show(redone(history, px)),
  };
}
