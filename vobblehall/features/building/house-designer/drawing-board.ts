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

/** Milliseconds after which a resting finger paints. If it moves up or down before, it scrolls the window. */
const REST_MS = 350;
/** Pixels that a finger may move during a tap. */
const TAP_RADIUS = 12;

/** A plot from above, whose cells the player can paint. `paint` returns the new kind of a cell. */
export function drawingBoard(drawn: string, paint: (cell: number) => string) {
  const board = el('div', 'cplan');
  const cells = [...drawn].map((kind, index) => {
    const cell = el('button');
    cell.type = 'button';
    // The board is a single tab stop. Arrow keys move between its cells.
    cell.tabIndex = index ? -1 : 0;
    show(cell, index, kind);
    // Only for the keyboard. Pointers are handled below.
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
  /** Finds the cells by position: all events of a finger go to its first cell, and quick movements skip some. */
  function follow({ clientX, clientY }: Pick<PointerEvent, 'clientX' | 'clientY'>) {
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
  /** A finger that may still scroll the window. Tells where it has started. */
  let waiting: PointerEvent | undefined;
  /** Makes a resting finger paint. 0 once it has moved. */
  let timer = 0;

  function begin(event: PointerEvent) {
    clearTimeout(timer);
    waiting = undefined;
    last = null;
    follow(event);
  }
  board.onpointerdown = (event) => {
    if (event.button || !event.isPrimary) return;
    board.setPointerCapture(event.pointerId);
    if (event.pointerType !== 'touch' || !canScroll(board)) return begin(event);
    waiting = event;
    // Browsers report movements once per frame, so a busy phone may know of one that the page hasn't heard of.
    timer = window.setTimeout(
      () => requestAnimationFrame(() => timer && waiting === event && begin(event)),
      REST_MS,
    );
  };
  // Without this, the browser scrolls, and sends no more moves.
  const keepFinger = (event: TouchEvent) => {
    const [finger] = event.touches;
    if (waiting && finger) {
      const across = Math.abs(finger.clientX - waiting.clientX);
      if (across > Math.abs(finger.clientY - waiting.clientY)) {
        begin(waiting);
        follow(finger);
      } else {
        clearTimeout(timer);
        timer = 0;
      }
    }
    if (last) event.preventDefault();
  };
  board.addEventListener('touchmove', keepFinger, { passive: false });
  board.onpointermove = (event) => {
    if (event.isPrimary && last) follow(event);
  };
  board.onpointerup = ({ clientX, clientY }) => {
    if (waiting && Math.hypot(clientX - waiting.clientX, clientY - waiting.clientY) < TAP_RADIUS)
      begin(waiting);
  };
  board.onlostpointercapture = () => {
    clearTimeout(timer);
    waiting = undefined;
    last = null;
  };
  return board;
}

function canScroll(part: HTMLElement) {
  for (let around = part.parentElement; around; around = around.parentElement)
    if (around.scrollHeight > around.clientHeight && /auto|scroll/.test(getComputedStyle(around).overflowY))
      return true;
  return false;
}

function show(cell: HTMLElement, index: number, kind: string) {
  cell.dataset.kind = kind;
  cell.ariaLabel = `${NAMES.get(kind)} · ${(index % SIDE) + 1}, ${Math.floor(index / SIDE) + 1}`;
}
