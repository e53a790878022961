import { el } from '../../../shared/elements.ts';

export const SIDE = 8;

const NAMES = new Map([
  ['.', 'Empty'],
  ['r', 'Room'],
  ['g', 'Garden'],
  ['p', 'Pool'],
]);
const STEPS = new Map([
  ['ArrowLeft', -1],
  ['ArrowRight', 1],
  ['ArrowUp', -SIDE],
  ['ArrowDown', SIDE],
]);

/** The plot from above, for painting its cells. `paint` tells what a cell becomes. */
export function drawingBoard(drawn: string, paint: (cell: number) => string) {
  const board = el('div', 'cplan');
  const cells = [...drawn].map((kind, index) => {
    const cell = el('button');
    cell.type = 'button';
    // One stop for the key that goes on; arrows lead from cell to cell.
    cell.tabIndex = index ? -1 : 0;
    show(cell, index, kind);
    // Fingers and mice are followed below.
    cell.onclick = ({ detail }) => {
      if (!detail) paintCell(index);
    };
    return cell;
  });
  board.append(...cells);

  function paintCell(index: number) {
    const cell = cells[index];
    if (cell) show(cell, index, paint(index));
  }

  board.onkeydown = (event) => {
    const at = cells.indexOf(event.target as HTMLButtonElement);
    const step = STEPS.get(event.key);
    if (!step) return;
    event.preventDefault();
    cells[at + step]?.focus();
  };

  let last: number[] | null = null;
  /** A finger's events stay with the cell where it began, and a quick one leaves cells out. */
  function follow({ clientX, clientY }: PointerEvent) {
    const { left, top, width, height } = board.getBoundingClientRect();
    const at = [(clientX - left) / width, (clientY - top) / height].map((part) => SIDE * part);
    const [x = 0, y = 0] = at;
    const [fromX = x, fromY = y] = last ?? [];
    const steps = Math.ceil(2 * Math.max(Math.abs(x - fromX), Math.abs(y - fromY), 0.5));
    for (let step = 1; step <= steps; step++) {
      const column = Math.floor(fromX + ((x - fromX) * step) / steps);
      const row = Math.floor(fromY + ((y - fromY) * step) / steps);
      if (Math.min(column, row) >= 0 && Math.max(column, row) < SIDE) paintCell(SIDE * row + column);
    }
    last = at;
  }
  board.onpointerdown = (event) => {
    if (event.button || !event.isPrimary) return;
    board.setPointerCapture(event.pointerId);
    last = null;
    follow(event);
  };
  board.onpointermove = (event) => {
    if (event.isPrimary && last) follow(event);
  };
  board.onlostpointercapture = () => {
    last = null;
  };
  return board;
}

function show(cell: HTMLElement, index: number, kind: string) {
  cell.dataset.kind = kind;
  cell.ariaLabel = `${NAMES.get(kind)} · ${(index % SIDE) + 1}, ${Math.floor(index / SIDE) + 1}`;
}
