import { slot } from '../../core/slot.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { worldNow } from '../../map/worlds.ts';
import { openScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { emptyCard } from './card.ts';

/** Fills the card of the selected plot in other worlds, by their number. Without it, taps select nothing there. */
export const worldCards = new Map<number, (card: HTMLElement) => void>();

/** Adds to the card of a plot in the main city. */
export const cityCard = slot(() => {});

/** Each world has plots and cards of its own. */
export function install() {
  tileCard.wrap('worlds', (inner) => () => {
    if (!ZEZO.world) {
      inner();
      cityCard();
      return;
    }
    const card = emptyCard();
    if (!card) return;
    const fill = ZEZO.sel && worldCards.get(ZEZO.world);
    if (fill) fill(card);
    else card.classList.add('cempty');
    const { hint, panel } = worldNow() ?? {};
    if (!hint || card.childElementCount || !card.classList.contains('cempty')) return;
    card.classList.toggle('chint', openScreen() === panel);
    card.append(el('p', null, hint));
  });
}
