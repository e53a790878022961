import { retryPicture } from '../../../shared/retry-picture.ts';

const pictures = new Map<string, HTMLImageElement>();

/** Returns an edition's picture, or undefined until it is loaded. The first call starts loading it. */
export function pictureAt(address: string) {
  const known = pictures.get(address);
  if (known) return known.complete && known.naturalWidth ? known : undefined;
  const picture = new Image();
  retryPicture(picture);
  picture.src = address;
  pictures.set(address, picture);
}
