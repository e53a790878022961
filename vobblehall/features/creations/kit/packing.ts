import { MAX_PICTURE_LENGTH } from '../../../../records/creations/creation.ts';
import { el } from '../../../shared/elements.ts';

const MAX_ATTEMPTS = 7;
/** The length in characters at which packing stops early, to leave some room below the limit. */
const TARGET_LENGTH = 86_000;

export interface Size {
  width: number;
  height: number;
}

/** Packs a picture as a data URL that is short enough to save. Returns null if even a small version is too long. */
export function crPack(picture: HTMLCanvasElement, longest = 512, sized?: (size: Size) => void) {
  let scale = Math.min(1, longest / Math.max(picture.width, picture.height));
  let packed = '';
  for (let attempt = 0; attempt < MAX_ATTEMPTS; attempt++, scale *= 0.84) {
    const smaller = scaled(picture, scale);
    packed = encoded(smaller, 0.86 - 0.07 * attempt);
    sized?.(smaller);
    if (packed.length < TARGET_LENGTH) return packed;
  }
  return packed.length < MAX_PICTURE_LENGTH ? packed : null;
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

/** Encodes a picture as WEBP. Safari can't do that: it gets a PNG for transparent pictures, and a JPEG for others. */
export function encoded(picture: HTMLCanvasElement, quality: number) {
  const webp = picture.toDataURL('image/webp', quality);
  if (webp.startsWith('data:image/webp')) return webp;
  return hasTransparency(picture) ? picture.toDataURL() : picture.toDataURL('image/jpeg', quality);
}

/** Safari's private windows slightly change the pixels that are read, so nearly opaque ones count as opaque. */
function hasTransparency(picture: HTMLCanvasElement) {
  const pixels = picture.getContext('2d')?.getImageData(0, 0, picture.width, picture.height).data;
  return pixels?.some((value, index) => index % 4 === 3 && value < 250);
}

/** Converts a file to a data URL. */
export function toDataUrl(file: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = reject;
    reader.readAsDataURL(file);
  });
}

/** Loads a picture that a canvas may read. Rejects if it can't be loaded. */
export async function loadPicture(address: string) {
  const image = el('img');
  image.crossOrigin = 'anonymous';
  image.src = address;
  await image.decode();
  return image;
}
