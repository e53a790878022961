import { huntRules } from '../../../records/worlds/lakes/hunt.ts';
import { hidingPlaces } from '../../content/lakes/treasures.ts';
import { pick, seededDice, shuffled } from '../founding/dice.ts';

/** Hides one in each part of the map. Each place is only used every other week, so none repeats from last week. */
export function treasuresOf(hunt: number) {
  const dice = seededDice(hunt);
  const cells = Object.values(hidingPlaces).map((places) =>
    pick(
      places.filter((_, index) => index % 2 === hunt % 2),
      dice,
    ),
  );
  const first = hunt * huntRules.count + 1;
  return shuffled(cells, dice).map(([u, v], index) => ({ i: first + index, u, v }));
}
