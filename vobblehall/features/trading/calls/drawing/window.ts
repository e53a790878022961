/*
 * Opens the window in which a player draws on an asset's chart, and attaches the picture for a
 * call. `drOpen` creates one `Drawing`, which the buttons, the pointer handlers and the past
 * prices all change, with a repaint after each change. The window opens at once with the current
 * price, and the price line follows when it has loaded. Tool and colour are kept outside the
 * function, so the next window starts with the last ones used.
 */
import '../../../../../page/look/trading/drawing.css';
import { DRAWING } from '../../../../../records/trading/calls.ts';
import { lab } from '../../../../core/page/prices.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { DISCARD_QUESTION, leaveDialog, showDialog } from '../../../../shared/dialog.ts';
import { el, markMeaning } from '../../../../shared/elements.ts';
import { pastPrices } from '../../charts/past-prices.ts';
import { priceNow } from '../choice.ts';
import { attach } from './attached.ts';
import { drScale } from './frame.ts';
import { type Drawing, drRender } from './render.ts';
import type { Point, Tool } from './shapes.ts';

const tools = [
  ['line', 'Trend line'],
  ['level', 'Level'],
  ['arrow', 'Arrow'],
  ['pen', 'Pen'],
] as const;
const DCOLS = { '#ff5d5e': 'Red', '#2fbf71': 'Green', '#f5c542': 'Yellow', '#ffffff': 'White' };
const QUALITY = 0.86;

/** The tool and colour for the next shape. */
const DR = { tool: 'line' as Tool, col: '#ff5d5e' };

export async function drOpen(sym: string) {
  const cur = priceNow(sym);
  // The range has to exist before the first paint. Without a current price, `drScale` falls back
  // to a range around 1.
  const drawing: Drawing = { sym, cur, data: [], shapes: [], tmp: undefined, ...drScale(cur ? [cur] : []) };
  const canvas = el('canvas');
  // Sets the size of the picture itself. The canvas can appear smaller or larger on the page,
  // which `pointOf` corrects.
  Object.assign(canvas, { id: 'drawcv', ...DRAWING });
  const pen = canvas.getContext('2d');
  if (!pen) return;
  const draw = () => drRender(pen, drawing);

  const dialog = el('dialog');
  dialog.id = 'drawmodal';
  dialog.ariaLabel = 'Draw on the chart';
  const head = el('header');
  const title = el('h3', null, `Draw on the ${lab(sym)} chart`);
  title.id = 'drawtitle';
  head.append(title);
  v3Btn(head, '✕', () => leaveDialog(dialog), 'ghost').ariaLabel = 'Close';

  // Puts a new list in place of the old one. Undo on an empty drawing is harmless, as slicing an
  // empty list gives an empty list.
  const change = (shapes: Drawing['shapes']) => {
    drawing.shapes = shapes;
    draw();
  };
  const row = el('div', 'drrow');
  row.append(colours());
  v3Btn(row, 'Undo', () => change(drawing.shapes.slice(0, -1)), 'ghost');
  const foot = el('div', 'crow');
  v3Btn(foot, 'Add to my call', () => {
    draw();
    // The browser passes null if it can't make the picture, and then nothing is attached. The
    // picture is delivered later, but shows the canvas as it is now, so the dialog can close right
    // away.
    canvas.toBlob((picture) => picture && attach(picture, sym), 'image/jpeg', QUALITY);
    dialog.close();
  });
  // Weather texts use the same word for another thing, so this needs its own translation.
  v3Btn(foot, 'Clear', () => change([]), 'ghost').dataset.meant = 'Clear the drawing';
  const note = 'Draw your trend lines, targets and arrows. The image is posted with your call.';
  const choice = choiceOf('Tool', tools, DR.tool, (tool) => {
    DR.tool = tool;
  });
  markMeaning(choice, 'Level', 'Line at a price');
  dialog.append(head, choice, row, canvas, foot, el('small', null, note));
  followFinger(canvas, drawing, draw);
  // Gives the question just when there are shapes to lose, and false for an empty drawing.
  showDialog(dialog, () => drawing.shapes.length > 0 && DISCARD_QUESTION);
  draw();

  // A failed request counts as no history, so the player can still draw on the grid.
  const past = await pastPrices(sym).catch(() => []);
  drawing.data = past;
  // The current price joins the past ones, so it stays within the range even if it is higher or
  // lower than all of them.
  Object.assign(drawing, drScale([...past.map(({ price }) => price), ...(cur ? [cur] : [])]));
  draw();
}

function colours() {
  const row = el('div', 'drcols');
  row.role = 'group';
  row.ariaLabel = 'Colour';
  const buttons = Object.entries(DCOLS).map(([colour, name]) => {
    const button = el('button');
    Object.assign(button, { type: 'button', value: colour, title: name, ariaLabel: name });
    button.style.background = colour;
    button.onclick = () => {
      DR.col = colour;
      mark();
    };
    return button;
  });
  // Updates all buttons together, because choosing one colour has to release the previous one.
  const mark = () => {
    for (const button of buttons) button.ariaPressed = String(button.value === DR.col);
  };
  mark();
  row.append(...buttons);
  return row;
}

/** Levels need a single tap. For all other shapes, a tap without movement is ignored. */
function followFinger(canvas: HTMLCanvasElement, drawing: Drawing, draw: () => void) {
  const pointOf = (event: PointerEvent): Point => {
    const { left, top, width, height } = canvas.getBoundingClientRect();
    // Converts from the page to the picture's own pixels. If the canvas is shown at half its size,
    // a tap 100 pixels from its left edge is at 200 in the picture.
    return [
      ((event.clientX - left) * DRAWING.width) / width,
      ((event.clientY - top) * DRAWING.height) / height,
    ];
  };
  canvas.onpointerdown = (event) => {
    event.preventDefault();
    // Keeps the pointer's events coming to the canvas when it slides over the edge, so its release
    // isn't missed.
    canvas.setPointerCapture(event.pointerId);
    drawing.tmp = { t: DR.tool, c: DR.col, p: [pointOf(event)] };
    // Shows a level from the first touch on. Other shapes keep their single point here, because
    // this isn't a move.
    follow(event);
  };
  const follow = (event: PointerEvent) => {
    const { tmp } = drawing;
    const [start] = tmp?.p ?? [];
    // A mouse that moves with no button pressed has no shape to change.
    if (!tmp || !start) return;
    const point = pointOf(event);
    const isMoved = event.type === 'pointermove';
    // A level moves along with the finger. The pen collects every point, while lines and arrows
    // keep their start and replace their end.
    if (tmp.t === 'level') tmp.p = [point];
    else if (isMoved) tmp.p = tmp.t === 'pen' ? [...tmp.p, point] : [start, point];
    draw();
  };
  canvas.onpointermove = follow;
  canvas.onpointerup = canvas.onpointercancel = () => {
    const { tmp, shapes } = drawing;
    // Cleared before the repaint, or else the finished shape would be painted twice and an ignored
    // tap would stay visible.
    drawing.tmp = undefined;
    if (tmp && (tmp.t === 'level' || tmp.p.length > 1)) drawing.shapes = [...shapes, tmp];
    draw();
  };
}
