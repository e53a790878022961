import { el } from './elements.ts';
import { isBot } from './traders.ts';

const robot =
  '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round"><rect x="4" y="8" width="16" height="12" rx="4"/><path d="M9 8 8 4M15 8l1-4M9 13v2M15 13v2"/></svg>';

/** Where a player's picture is found; empty when nobody knows. */
export function avatarOf(handle: string, address?: string | null) {
  if (address) return address;
  const { avatarLookup } = SETTINGS;
  return avatarLookup && `${avatarLookup}/x/${encodeURIComponent(handle.slice(1))}?fallback=false`;
}

/** A player's picture. Their letter stands there until it has loaded; AI traders show a robot. */
export function avaEl(handle: string | null, address?: string | null, classes = 'ava') {
  if (handle && isBot(handle)) {
    const face = el('span', `${classes} botava`);
    face.innerHTML = robot;
    return face;
  }
  const letter = el('span', classes, handle?.[1]?.toUpperCase() ?? '?');
  const found = handle && avatarOf(handle, address);
  if (!found) return letter;
  const picture = el('img', classes);
  picture.alt = '';
  picture.referrerPolicy = 'no-referrer';
  picture.onload = () => {
    if (picture.naturalWidth > 8 && letter.isConnected) letter.replaceWith(picture);
  };
  picture.src = found;
  return letter;
}

/** Marks an AI trader beside its name. */
export function botTag() {
  const chip = el('span', 'botchip');
  chip.title = 'AI trader: plays along until more traders join';
  chip.role = 'img';
  chip.ariaLabel = 'AI trader';
  chip.innerHTML = robot;
  return chip;
}
