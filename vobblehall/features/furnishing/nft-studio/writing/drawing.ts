import '../../../../../page/look/creations/workshop.css';
import { myKey } from '../../../../map/plots/identity.ts';
import { ask } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { toolTile } from '../../../creations/makers/painting/tool-row.ts';
import { easel } from '../../../creations/makers/pixels/easel.ts';
import { changeDraft, drawingOf, GROUND, nftDraft } from './draft.ts';
import { previews } from './previews.ts';

const HINT =
  'Tap a colour to paint with it. Double-tap a colour to change it. Colour 1 (top left) is the background.';

/** The board of the current draft. Kept while the panel rebuilds its screen, with its tools and undo steps. */
let cached: { draft: object; board: HTMLElement } | undefined;

/** Returns the board on which the player draws the current draft. */
export function drawingBoard() {
  const draft = nftDraft();
  if (cached?.draft !== draft) cached = { draft, board: newBoardFor(draft) };
  return cached.board;
}

function newBoardFor({ pal, px }: ReturnType<typeof nftDraft>) {
  const board = el('div', 'nftboard');
  const stage = el('div', 'nftstage');
  const small = previews('32 × 32 pixels');
  const choices = pal.map(
    (look, index) => [index.toString(16), index ? `Colour ${index}` : 'Background', look] as const,
  );
  // If the player signs out during a stroke, the drawing still belongs to them.
  const player = myKey();
  const changed = () => {
    changeDraft({ px: picture.read(), pal }, player);
    showSmall();
  };
  const { picture, brush, tools, colours, draw } = easel({ ov: board, wrap: stage, changed }, px, {
    brush: { icon: '✏️', name: 'Pen', key: 'P' },
    digit: '1',
    colours: choices,
    palette: pal,
    ground: GROUND,
    mayClear: () => ask({ title: 'Clear the drawing?', yes: 'Clear it', no: 'Keep it' }),
  });
  const showSmall = () => small.show({ kind: 'pixel', data: drawingOf({ pal, px: picture.read() }) });
  tools.append(toolTile('↶', 'Undo', picture.undo));

  const mixer = el('input', 'cmixer');
  Object.assign(mixer, { type: 'color', ariaLabel: 'Change this colour', title: 'Change this colour' });
  const chosen = () => Number.parseInt(brush.digit, 16);
  const swatches = [...colours.row.children] as HTMLElement[];
  const showChosen = () => {
    mixer.value = pal[chosen()] ?? '';
  };
  mixer.oninput = () => {
    pal[chosen()] = mixer.value;
    const swatch = swatches[chosen()];
    if (swatch) swatch.style.background = mixer.value;
    draw();
    changed();
  };
  for (const swatch of swatches) {
    swatch.addEventListener('click', showChosen);
    swatch.ondblclick = () => mixer.click();
  }
  colours.row.classList.add('own');
  colours.row.append(mixer);
  showChosen();
  showSmall();
  board.append(stage, small.row, colours.row, el('small', null, HINT), tools);
  return board;
}
