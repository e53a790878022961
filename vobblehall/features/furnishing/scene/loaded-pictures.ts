import { retryPicture } from '../../../shared/retry-picture.ts';

const pictures = new Map<string, HTMLImageElement>();

/** Returns an edition's picture, or undefined until it is loaded. The first call starts loading it. */
export function pictureAt(address: string) {
  const cached = pictures.get(address);
  if (cached) return cached.complete && cached.naturalWidth ? cached : undefined;
  const picture = new Image();
  retryPicture(picture);
  picture.src = address;
  pictures.set(address, picture);
}
