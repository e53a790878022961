import { el } from '../../../../shared/elements.ts';
import { crSaveBtn } from '../../../creations/kit/controls.ts';
import { crModal } from '../../../creations/kit/window.ts';
import { stepButtons } from '../../../creations/makers/painting/steps.ts';
import { easel } from '../../../creations/makers/pixels/easel.ts';
import { changeDraft, GROUND, nftDraft } from './draft.ts';

/** Lets the player draw, with colours of their own. Whatever way they leave, the drawing stays. */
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
  };
  const swatches = [...colours.row.children] as HTMLElement[];
  for (const swatch of swatches) {
    swatch.addEventListener('click', showChosen);
    swatch.ondblclick = () => mixer.click();
  }
  colours.row.classList.add('own');
  colours.row.append(mixer);
  showChosen();

  const hint = 'Every pixel of a colour changes along with it. The first colour is the background.';
  maker.side.append(tools, colours.row, el('p', 'nfthint', hint));
  stepButtons(
    crSaveBtn(maker.side, '✅ Done', () => maker.close()),
    picture,
  );
  const keep = () => changeDraft({ px: picture.read(), pal });
  maker.wrap.addEventListener('pointerup', keep);
  window.addEventListener('pagehide', keep);
  maker.onclose = () => {
    window.removeEventListener('pagehide', keep);
    keep();
    closed();
  };
}
