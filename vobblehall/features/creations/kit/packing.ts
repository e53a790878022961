import { MOST_PICTURE } from '../../../../records/creations/creation.ts';
import { el } from '../../../shared/elements.ts';

const TRIES = 7;
/** Before the last try, a picture is made smaller still for a bit of room. */
const ENOUGH = 86_000;

export interface Size {
  width: number;
  height: number;
}

/** A picture as a data address that is short enough to save; null where even a small one is too detailed. */
export function crPack(picture: HTMLCanvasElement, longest = 512, sized?: (size: Size) => void) {
  let scale = Math.min(1, longest / Math.max(picture.width, picture.height));
  let packed = '';
  for (let attempt = 0; attempt < TRIES; attempt++, scale *= 0.84) {
    const smaller = scaled(picture, scale);
    packed = encoded(smaller, 0.86 - 0.07 * attempt);
    sized?.(smaller);
    if (packed.length < ENOUGH) return packed;
  }
  return packed.length < MOST_PICTURE ? packed : null;
}

export function scaled(picture: HTMLCanvasElement | HTMLImageElement, scale: number) {
  const small = document.createElement('canvas');
  small.width = Math.max(1, Math.round(picture.width * scale));
  small.height = Math.max(1, Math.round(picture.height * scale));
  const surface = small.getContext('2d');
  if (surface) {
    surface.imageSmoothingQuality = 'high';
    surface.drawImage(picture, 0, 0, small.width, small.height);
  }
  return small;
}

/** As WEBP. Safari writes none: there it's a PNG where something shines through, which a JPEG would fill. */
export function encoded(picture: HTMLCanvasElement, quality: number) {
  const webp = picture.toDataURL('image/webp', quality);
  if (webp.startsWith('data:image/webp')) return webp;
  return isSeeThrough(picture) ? picture.toDataURL() : picture.toDataURL('image/jpeg', quality);
}

/** Safari's private windows change whatever is read by a little, also where nothing shines through. */
function isSeeThrough(picture: HTMLCanvasElement) {
  const pixels = picture.getContext('2d')?.getImageData(0, 0, picture.width, picture.height).data;
  return pixels?.some((value, index) => index % 4 === 3 && value < 250);
}

/** A file as a data address. */
export function asAddress(file: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = reject;
    reader.readAsDataURL(file);
  });
}

/** A picture from its address, such as one that the city keeps; rejects when it doesn't arrive. */
export async function pictureAt(address: string) {
  const image = el('img');
  image.crossOrigin = 'anonymous';
  image.src = address;
  await image.decode();
  return image;
}
