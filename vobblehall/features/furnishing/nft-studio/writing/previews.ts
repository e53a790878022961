import type { NftArt } from '../../../../../records/furnishing/nft-studio.ts';
import { el } from '../../../../shared/elements.ts';
import { nftDraw } from '../pictures.ts';

/** The sides of the previews in pixels, as on a wall and in a list. */
const SIDES = [128, 48];

/** A row that shows a work as small as players will see it. */
export function previews(size: string) {
  const row = el('div', 'nftpreview');
  const canvases = SIDES.map((side) => {
    const canvas = el('canvas');
    canvas.width = canvas.height = side;
    return canvas;
  });
  const words = el('p');
  words.append(el('b', null, 'Preview'), el('small', null, size));
  row.append(words, ...canvases);
  return {
    row,
    show(work: Pick<NftArt, 'kind' | 'data'>) {
      for (const canvas of canvases) {
        canvas.classList.toggle('sharp', work.kind === 'pixel');
        nftDraw(canvas, work);
      }
    },
  };
}
