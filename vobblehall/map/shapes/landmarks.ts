import { slot } from '../../core/slot.ts';
import { clockNow } from '../clock.ts';
import { litc } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { cCol } from '../plots/identity.ts';
import { box } from './box.ts';
import { area, bar, line, type Surface, spot } from './paint.ts';

/** The exchange on the Downtown square. */
export const drawExchange = slot((surface: Surface, x: number, y: number): void => {
  box(surface, x, y, 0.9, 36, '#f1ece3');
  const stone = litc([217, 211, 199], 1);
  for (let column = -4; column <= 4; column++)
    bar(surface, stone, x + 5 * column - 1, y - 30 + 0.8 * Math.abs(column), 2, 26);
  area(surface, litc([232, 65, 66], 1), [x - 30, y - 36], [x, y - 56], [x + 30, y - 36], [x, y - 22]);
  surface.fillStyle = '#fff';
  surface.font = '800 7px sans-serif';
  surface.textAlign = 'center';
  surface.fillText('NYSE', x, y - 36);
  bar(surface, '#2fbf71', x - 20, y - 44, 3, 6);
  bar(surface, '#ff5d5e', x + 17, y - 44, 3, 6);
});

export const drawHQ = slot((surface: Surface, x: number, y: number, level: number, tag: string): void => {
  const h = 14 + 12 * level;
  box(surface, x, y, 0.8, h, '#2b2f3a', { win: 8, top: '#3a3f4c' });
  drawFlag(surface, x, y - h, tag);
});

/** World pixels. */
const MAST = 25;
const CLOTH = { width: 17, height: 9, folds: 12 };

export function drawFlag(surface: Surface, x: number, y: number, tag: string) {
  const top = y - MAST;
  spot(surface, 'rgba(20,16,30,.3)', x + 0.8, y, 2, 0.9);
  line(surface, litc([206, 208, 214], 1), 0.9, [x, y], [x, top]);
  spot(surface, litc([245, 197, 66], 1), x, top - 0.4, 0.9);
  const { width, height, folds } = CLOTH;
  const wave = (share: number) => 5.5 * share - clockNow() / 260;
  const edge = (share: number) => top + 0.8 + 1.6 * share * Math.sin(wave(share)) + 1.2 * share;
  for (let fold = 0; fold < folds; fold++) {
    const [from, to] = [fold / folds, (fold + 1) / folds];
    const light = (56 + 9 * Math.cos(wave(from))) * (0.5 + 0.5 * CUR.day);
    // The folds overlap, or the wall would be visible between them.
    const right = x + 0.4 + width * Math.min(1, to + 0.03);
    const left = x + 0.4 + width * from;
    area(
      surface,
      cCol(tag, light),
      [left, edge(from)],
      [right, edge(to)],
      [right, edge(to) + height],
      [left, edge(from) + height],
    );
  }
}
