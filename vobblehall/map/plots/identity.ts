import type { PlotTile } from '../../../records/city.ts';
import type { Perks } from '../../../records/wallet/holdings.ts';
import { AUTH } from '../../core/player.ts';
import { ZEZO } from '../state.ts';

/** The player's name in lower case, to compare owners with. Empty for guests, who own nothing. */
export function myKey() {
  return AUTH?.handle?.toLowerCase() ?? '';
}

/** Whether the player owns this plot. Compares lengths first, as callers check all plots of the city. */
export function v3Mine(tile: Pick<PlotTile, 'handle'> | null | undefined) {
  const own = AUTH?.handle;
  if (!own || tile?.handle?.length !== own.length) return false;
  return tile.handle === own || tile.handle.toLowerCase() === own.toLowerCase();
}

/** The player's $KORL and its perks. Empty until their empire is loaded. */
export function v3Perks(): Partial<Perks> {
  return ZEZO.me?.perks ?? {};
}

/** A constant hue for each player and clan. */
export function cHue(name: string | null | undefined) {
  const text = name ?? '';
  let hue = 0;
  for (let index = 0; index < text.length; index++) hue = (hue * 31 + text.charCodeAt(index)) % 360;
  return hue;
}

export function cCol(name: string | null | undefined, lightness = 56, alpha = 1) {
  return `hsla(${cHue(name)},72%,${lightness}%,${alpha})`;
}
