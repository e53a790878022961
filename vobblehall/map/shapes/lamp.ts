import { slot } from '../../core/slot.ts';
import { litc } from '../light/colours.ts';
import { lamplight } from '../light/evening.ts';
import { bar, type Surface, spot } from './paint.ts';

export const lamp = slot((surface: Surface, x: number, y: number): void => {
  const metal = litc([70, 70, 78], 1);
  bar(surface, metal, x - 0.8, y - 22, 1.6, 22);
  bar(surface, metal, x - 0.8, y - 22, 6, 1.4);
  spot(surface, lamplight() ? '#ffe7a8' : litc([200, 200, 190], 1), x + 5.5, y - 20.5, 1.8);
});
