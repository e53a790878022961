import { slot } from '../../core/slot.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { worldNow } from '../../map/worlds.ts';
import { openScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { emptyCard } from './card.ts';

/** Fills the card of the selected plot in each other world, by its number. Without one, taps select nothing there. */
export const worldCards = new Map<number, (card: HTMLElement) => void>();

/** What the main city's features tell below the card of a plot. */
export const cityCard = slot(() => {});

/** Every world has plots and cards of its own. */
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
