import type { Surface } from '../../../../map/shapes/paint.ts';
import { at, STOREY } from '../../drawing/grid.ts';
import type { Cell, Corner, Segment } from '../editing/edit.ts';
import { isOnLot } from '../editing/floors.ts';
import { straightEnd } from '../editing/walls.ts';
import type { Editor, Hover } from '../editor.ts';
import { isEmpty } from '../same-house.ts';

const POINTER = '#ffd640';
const SELECTED = '#5ee0ff';

/** Shows what the finger or the mouse is about to change, and what is selected. */
export function drawMarks(surface: Surface, editor: Editor) {
  surface.save();
  surface.translate(0, -STOREY * editor.lvl);
  surface.lineWidth = 3;
  surface.lineJoin = surface.lineCap = 'round';
  if (editor.hover) markPointer(surface, editor, editor.hover);
  else if (editor.tool === 'room' && isEmpty(editor.d)) markFirstRoom(surface);
  if (editor.sel) {
    surface.strokeStyle = SELECTED;
    surface.setLineDash([7, 6]);
    outline(surface, boxOf(editor.sel));
  }
  surface.restore();
}

/** Shows on an empty lot what to draw. */
function markFirstRoom(surface: Surface) {
  surface.strokeStyle = surface.fillStyle = POINTER;
  surface.setLineDash([9, 8]);
  outline(surface, FIRST_ROOM);
  for (const corner of FIRST_ROOM) dot(surface, corner);
}

const FIRST_ROOM: Box = [
  [3, 3],
  [7, 6],
];

function markPointer(surface: Surface, { tool, drag, moving }: Editor, hover: Hover) {
  const { corner, segment, cell } = hover;
  surface.strokeStyle = surface.fillStyle = moving ? SELECTED : POINTER;
  if (tool === 'none') return;
  if (tool === 'room' || tool === 'wall') {
    const from = drag?.from.corner ?? corner;
    if (!drag) dot(surface, corner);
    else if (tool === 'room') outline(surface, [from, corner]);
    else stretch(surface, from, straightEnd(from, corner));
  } else if (tool === 'open' || tool === 'paint' || tool === 'erasew') {
    if (segment) stretch(surface, ...endsOf(segment));
  } else if (isOnLot(cell)) {
    outline(surface, boxOf(cell));
    surface.globalAlpha = 0.25;
    surface.fill();
  }
}

type Box = readonly [Corner, Corner];

function boxOf([x, y]: Cell): Box {
  return [
    [x, y],
    [x + 1, y + 1],
  ];
}

function endsOf([x, y, direction]: Segment): Box {
  return [[x, y], direction === 'h' ? [x + 1, y] : [x, y + 1]];
}

function outline(surface: Surface, [[left, top], [right, bottom]]: Box) {
  surface.beginPath();
  for (const [x, y] of [at(left, top), at(right, top), at(right, bottom), at(left, bottom)])
    surface.lineTo(x, y);
  surface.closePath();
  surface.stroke();
}

function stretch(surface: Surface, from: Corner, to: Corner) {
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
