import { slot } from '../../../core/slot.ts';
import { v3Visit } from '../../hall/visit.ts';
import { wayTo } from '../social/ways.ts';
import type { Neighbour } from './neighbourhood.ts';

/** Buttons for neighbours, besides those for every player. Features add theirs. */
export const waysToNeighbour = slot((ways: HTMLElement, { h }: Neighbour) => {
  wayTo(ways, 'Visit', `Visit ${h}`, () => void v3Visit(h));
});
