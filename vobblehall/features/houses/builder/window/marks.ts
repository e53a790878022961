import type { Surface } from '../../../../map/shapes/paint.ts';
import { at, STOREY } from '../../drawing/grid.ts';
import type { Corner } from '../editing/edit.ts';
import type { Editor } from '../editor.ts';
import { type Box, boxOf, type Marked, markedBy } from '../marked.ts';

const POINTER = '#ffd640';
const SELECTED = '#5ee0ff';

/** Highlights what a press would change, and the selected piece. */
export function drawMarks(surface: Surface, editor: Editor) {
  const { lvl, sel, moving } = editor;
  const marked = markedBy(editor);
  surface.save();
  surface.translate(0, -STOREY * lvl);
  surface.lineWidth = 3;
  surface.lineJoin = surface.lineCap = 'round';
  surface.strokeStyle = surface.fillStyle = moving ? SELECTED : POINTER;
  if (marked) mark(surface, marked);
  if (sel) {
    surface.strokeStyle = SELECTED;
    surface.setLineDash([7, 6]);
    outline(surface, boxOf(sel));
  }
  surface.restore();
}

function mark(surface: Surface, { what, box }: Marked) {
  if (what === 'corner') return dot(surface, box[0]);
  if (what === 'line' || what === 'wall') return stretch(surface, box);
  if (what === 'first room') surface.setLineDash([9, 8]);
  outline(surface, box);
  if (what === 'first room') for (const corner of box) dot(surface, corner);
  if (what !== 'cell') return;
  surface.globalAlpha = 0.25;
  surface.fill();
  surface.globalAlpha = 1;
}

function outline(surface: Surface, [[left, top], [right, bottom]]: Box) {
  surface.beginPath();
  for (const [x, y] of [at(left, top), at(right, top), at(right, bottom), at(left, bottom)])
    surface.lineTo(x, y);
  surface.closePath();
  surface.stroke();
}

function stretch(surface: Surface, [from, to]: Box) {
  surface.lineWidth = 5;
  surface.beginPath();
  surface.moveTo(...at(...from));
  surface.lineTo(...at(...to));
  surface.stroke();
}

function dot(surface: Surface, corner: Corner) {
  surface.beginPath();
  surface.arc(...at(...corner), 6, 0, 7);
  surface.fill();
}
