import { myKey } from '../../../../map/plots/identity.ts';
import { el } from '../../../../shared/elements.ts';
import { crSaveBtn } from '../../../creations/kit/controls.ts';
import { crModal } from '../../../creations/kit/window.ts';
import { stepButtons } from '../../../creations/makers/painting/steps.ts';
import { easel } from '../../../creations/makers/pixels/easel.ts';
import { nftDraw } from '../pictures.ts';
import { changeDraft, drawingOf, GROUND, nftDraft } from './draft.ts';

/** The sides of the previews in pixels, as on a wall and in a list. */
const [LARGE, SMALL] = [128, 48];

/** Opens the pixel editor. Keeps the drawing, however the editor is closed. */
export function drawNft(closed: () => void) {
  const maker = crModal('🎨 Draw pixel art');
  const { pal, px } = nftDraft();
  const names = pal.map((_, index) => (index ? `Colour ${index}` : 'Background'));
  const choices = pal.map((look, index) => [index.toString(16), names[index] ?? '', look] as const);
  const { picture, brush, tools, colours, draw } = easel(maker, px, {
    colours: choices,
    palette: pal,
    ground: GROUND,
  });

  const previews = [LARGE, SMALL].map((side) => {
    const preview = el('canvas', 'sharp');
    preview.width = preview.height = side;
    return preview;
  });
  const showSmall = () => {
    const data = drawingOf({ pal, px: picture.read() });
    for (const preview of previews) nftDraw(preview, { kind: 'pixel', data });
  };
  const { changed } = maker;
  maker.changed = () => {
    changed();
    showSmall();
  };

  const mixer = el('input', 'cmixer');
  Object.assign(mixer, { type: 'color', ariaLabel: 'Change this colour', title: 'Change this colour' });
  const chosen = () => Number.parseInt(brush.digit, 16);
  const showChosen = () => {
    mixer.value = pal[chosen()] ?? '';
  };
  mixer.oninput = () => {
    pal[chosen()] = mixer.value;
    const swatch = swatches[chosen()];
    if (swatch) swatch.style.background = mixer.value;
    draw();
    showSmall();
  };
  const swatches = [...colours.row.children] as HTMLElement[];
  for (const swatch of swatches) {
    swatch.addEventListener('click', showChosen);
    swatch.ondblclick = () => mixer.click();
  }
  colours.row.classList.add('own');
  colours.row.append(mixer);
  showChosen();

  const hint =
    'Tap a colour to paint with it. Double-tap a colour to change it. Colour 1 (top left) is the background.';
  const preview = el('div', 'nftpreview');
  preview.append(...previews, el('small', null, '32 × 32 pixels'));
  maker.side.append(tools, colours.row, el('p', 'nfthint', hint), preview);
  showSmall();
  stepButtons(
    crSaveBtn(maker.side, '✅ Done', () => maker.close(), 'Next you name it, and choose what it is for.'),
    picture,
  );
  // If the player signs out while the editor is open, the drawing still belongs to them.
  const player = myKey();
  const keep = () => changeDraft({ px: picture.read(), pal }, player);
  maker.wrap.addEventListener('pointerup', keep);
  window.addEventListener('pagehide', keep);
  maker.onclose = () => {
    window.removeEventListener('pagehide', keep);
    keep();
    closed();
  };
}
