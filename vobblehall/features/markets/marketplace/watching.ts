import { once } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { el, updateText } from '../../../shared/elements.ts';
import { MK } from './list.ts';
import type { MarketItem } from './markets.ts';

/** Adds an offer to the player's watchlist, or removes it. `show` updates the button. */
export async function mkWatch(item: MarketItem, button: HTMLButtonElement, show: () => void) {
  if (!verified()) return refuse('sign_in');
  button.disabled = true;
  try {
    const answer = await once('empire_market_watch_set', {
      p_item: item.id,
      p_on: !item.wm,
    });
    item.wm = !item.wm;
    item.w = answer?.n ?? Math.max(0, item.w + (item.wm ? 1 : -1));
  } catch (error) {
    refuse(error);
  }
  button.disabled = false;
  show();
}

/** Updates a heart. Cached cards need this after a press on the offer's page. */
const hearts = new WeakMap<Element, () => void>();

export function updateHeart(card: HTMLElement) {
  const heart = card.querySelector('.mkheart');
  if (heart) hearts.get(heart)?.();
}

/** Returns the button for watching an offer, with a label if `isLong` is set. Hidden if the watchlists aren't known. */
export function mkHeart(item: MarketItem, isLong = false) {
  const button = el('button', isLong ? 'btn sm ghost mkheart' : 'mkheart');
  button.type = 'button';
  const show = () => {
    const { wm, w, name } = item;
    const label = isLong ? (wm ? ' Watching' : ' Watch') : '';
    const count = w ? `${isLong ? ' · ' : ' '}${w}` : '';
    updateText(button, `${wm ? '♥' : '♡'}${label}${count}`);
    button.title = wm ? 'You are watching this' : 'Watch this';
    button.ariaPressed = String(wm);
    button.ariaLabel = wm ? `Stop watching ${name}` : `Watch ${name}`;
    button.classList.toggle('on', wm);
    button.hidden = !MK.watch;
  };
  button.onclick = () => void mkWatch(item, button, show);
  hearts.set(button, show);
  show();
  return button;
}
