import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { cardFrom, type PictureKind } from '../../../../../records/creations/pictures.ts';
import { el } from '../../../../shared/elements.ts';
import { encoded, loadPicture } from '../../kit/packing.ts';
import { newScene, photoBox, type Scene, SIDE } from './scene.ts';

/** Restores a saved work as far as possible. Its picture becomes the photo, without the border of a card. */
export async function restoreScene({ data, thumb }: CreationRecord, mode: PictureKind): Promise<Scene> {
  const scene = newScene(mode);
  const image = await loadPicture(thumb);
  if (mode !== 'card') return { ...scene, photo: addressOf(image, 0, 0, image.width, image.height) };
  const { bg, bare, ...card } = cardFrom(data.card);
  const { x, y, width, height } = photoBox({ mode, frame: 'none' });
  const scale = image.width / SIDE;
  const cut = addressOf(image, x * scale, y * scale, width * scale, height * scale);
  return { ...scene, card, bg, photo: bare ? null : cut };
}

/** Returns a part of a picture as a data URL, in a quality that survives many saves. */
function addressOf(image: HTMLImageElement, x: number, y: number, width: number, height: number) {
  const canvas = el('canvas');
  canvas.width = Math.round(width);
  canvas.height = Math.round(height);
  canvas.getContext('2d')?.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height);
  return encoded(canvas, 0.98);
}
