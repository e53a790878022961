import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { el } from '../../../shared/elements.ts';
import type { WorkContent } from '../kit/maker.ts';
import { loadPicture } from '../kit/packing.ts';
import { makerOf } from './names.ts';

/** Returns a work's picture as on its card. Several frames are animated. */
export function imageOf(work: WorkContent & Pick<CreationRecord, 'name' | 'thumb'>) {
  const image = el('img');
  Object.assign(image, { src: work.thumb, alt: work.name, loading: 'lazy', translate: false });
  image.classList.toggle('pixels', isPixelArt(work));
  const { n = 1, fps = 8 } = makerOf(work)?.strip?.(work) ?? {};
  if (n === 1) return image;
  image.classList.add('strip');
  image.style.setProperty('--frames', String(n));
  image.style.setProperty('--lasts', `${(n / fps).toFixed(2)}s`);
  return image;
}

export function isPixelArt({ kind, data }: WorkContent) {
  return kind === 'art' && !data.draw;
}

/** Draws the first frame of a work's picture. Rejects if it can't be loaded. */
export async function stillOf(work: CreationRecord, still = el('canvas')) {
  const image = await loadPicture(work.thumb);
  still.width = Math.round(image.naturalWidth / (makerOf(work)?.strip?.(work)?.n ?? 1));
  still.height = image.naturalHeight;
  still.getContext('2d')?.drawImage(image, 0, 0);
  return still;
}
