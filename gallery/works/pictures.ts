/** Pixel art, generated from these descriptions. */
import { type Label, work } from './work.ts';

function art(words: string, ...label: Label) {
  return work('art', label, { words });
}

export const pictures = [
  art('a golden bull at sunset', 'PlotTwistPilar', 'He Said Up', 6_000),
  art('a duck in the sea', 'DuckPondMogul', 'My Accountant, Relaxed', 4_000),
  art('a black cat at night', 'ThreeCatsOneTV', 'Cat Two of Three', 5_000),
  art('a house in the snow', 'MidnightSunna', 'Heating Included', 4_500),
  art('a fox and a mushroom in the park', 'BikeLaneBirgit', 'Both Looked Surprised', 5_500),
  art('a pizza and a coin', 'GelatoGarages', 'Fair Exchange', 3_500),
  art('a whale in the sea at sunset', 'SeagullStoleIt', 'Large Customer', 7_500),
  art('a robot and a flower in the garden', 'TanukiTrades', 'First Day Off', 8_000),
];
