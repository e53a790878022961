import { el } from './elements.ts';

/** The address of a player's picture, or an empty text if there is none. */
function avatarOf(handle: string, address?: string | null) {
  if (address) return address;
  const { avatarLookup } = SETTINGS;
  return avatarLookup && `${avatarLookup}/x/${encodeURIComponent(handle.slice(1))}?fallback=false`;
}

/** A player's picture. Shows their initial until it is loaded. */
export function facePicture(handle: string | null, address?: string | null, classes = 'ava') {
  const letter = el('span', classes, handle?.[1]?.toUpperCase() ?? '?');
  const found = handle && avatarOf(handle, address);
  if (!found) return letter;
  const picture = el('img', classes);
  picture.alt = '';
  picture.referrerPolicy = 'no-referrer';
  picture.onload = () => {
    if (picture.naturalWidth <= 8 || !letter.isConnected) return;
    Object.assign(picture.dataset, letter.dataset);
    letter.replaceWith(picture);
  };
  picture.src = found;
  return letter;
}
