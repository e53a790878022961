import { slot } from '../../core/slot.ts';
import { tileCard } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { emptyCard } from './card.ts';

declare module '../../map/state.ts' {
  interface Plot {
    /** A cell of My Zezo, and whether the player's tool has been used on it. */
    mc?: boolean;
    done?: boolean;
  }
}

/** Fills the card of the selected plot in each other world, by its number. Without one, taps select nothing there. */
export const worldCards = new Map<number, (card: HTMLElement) => void>();

/** What the main city's features tell below the card of a plot. */
export const cityCard = slot(() => {});

/** Uses the player's tool on a cell of My Zezo. */
export const mcApply = slot((_cell: Plot) => {});

/** Every world has plots and cards of its own. */
export function install() {
  tileCard.wrap('worlds', (inner) => () => {
    if (!ZEZO.world) {
      inner();
      cityCard();
      return;
    }
    const card = emptyCard();
    const fill = ZEZO.sel && worldCards.get(ZEZO.world);
    if (card && fill) fill(card);
    else card?.classList.add('cempty');
  });
  tileCard.wrap('my zezo', (inner) => () => {
    if (ZEZO.world !== 7) return inner();
    emptyCard()?.classList.add('cempty');
    const cell = ZEZO.sel;
    if (!cell?.mc || cell.done) return;
    cell.done = true;
    mcApply(cell);
  });
}
