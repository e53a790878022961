import { slot } from '../../core/slot.ts';
import { clockNow } from '../clock.ts';
import { litc } from '../light/colours.ts';
import { cCol } from '../plots/identity.ts';
import { box } from './box.ts';
import { area, bar, type Surface } from './paint.ts';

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

/** The tower of a clan's district, higher with every level, and the clan's flag in the wind. */
export const drawHQ = slot((surface: Surface, x: number, y: number, level: number, tag: string): void => {
  const h = 14 + 12 * level;
  box(surface, x, y, 0.8, h, '#2b2f3a', { win: 8, top: '#3a3f4c' });
  const colour = cCol(tag, 60);
  const top = y - h - 22;
  bar(surface, colour, x - 1, top, 2, 20);
  surface.beginPath();
  surface.moveTo(x + 1, top);
  surface.quadraticCurveTo(x + 8, top + 3 + 2 * Math.sin(clockNow() / 300), x + 15, top + 5);
  surface.lineTo(x + 1, top + 10);
  surface.fill();
});
