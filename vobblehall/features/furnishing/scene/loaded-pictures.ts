import { retryPicture } from '../../../shared/retry-picture.ts';

const pictures = new Map<string, HTMLImageElement>();

/** A picture of an edition once it is here; the first question begins to load it. */
export function pictureAt(address: string) {
  const known = pictures.get(address);
  if (known) return known.complete && known.naturalWidth ? known : undefined;
  const picture = new Image();
  retryPicture(picture);
  picture.src = address;
  pictures.set(address, picture);
}
