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

/** The cards of Zare Vurez and the Village. Taps in Zire Vivi select nothing. */
export const worldCards = new Map([1, 2, 3].map((world) => [world, slot((_card: HTMLElement) => {})]));

/** What the main city's features tell below the card of a plot. */
export const cityCard = slot(() => {});

/** Uses the player's tool on a cell of My Zezo. */
export const mcApply = slot((_cell: Plot) => {});

/** Every world has plots and cards of its own. */
export function install() {
  tileCard.wrap('worlds', (inner) => () => {
    const fill = worldCards.get(ZEZO.world);
    const card = fill && emptyCard();
    if (card) return fill(card);
    inner();
    cityCard();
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
