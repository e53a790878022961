import { clockSeconds } from '../clock.ts';
import { litc, type Rgb, rgb } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { area, bar, line, type Surface } from './paint.ts';

interface BoxOptions {
  /** Pixels between two floors of windows. */
  win?: number;
  /** The colour of the roof, if it differs from the walls. */
  top?: string;
  /** Adds machines on the roof. */
  ac?: boolean;
}

/** Draws a lit block on a plot's diamond, scaled by `f`. */
export function box(
  surface: Surface,
  x: number,
  y: number,
  f: number,
  h: number,
  wall: string,
  { win, top, ac }: BoxOptions = {},
): void {
  const hw = (TW / 2) * f;
  const hh = (TH / 2) * f;
  const colour = rgb(wall);
  const left = wallLight(surface, colour, y - h, y + hh, 0.9, 0.66);
  const right = wallLight(surface, colour, y - h, y + hh, 0.66, 0.46);
  area(surface, left, [x - hw, y], [x, y + hh], [x, y + hh - h], [x - hw, y - h]);
  area(surface, right, [x + hw, y], [x, y + hh], [x, y + hh - h], [x + hw, y - h]);
  const roof = top ? litc(rgb(top), 1.02) : litc(colour, 1.1);
  area(surface, roof, [x, y - hh - h], [x + hw, y - h], [x, y + hh - h], [x - hw, y - h]);
  surface.strokeStyle = `rgba(255,255,255,${0.1 + 0.12 * CUR.day})`;
  surface.lineWidth = 0.8;
  surface.stroke();
  line(surface, 'rgba(0,0,0,.25)', 0.8, [x, y + hh - h], [x, y + hh]);
  if (win) drawWindows(surface, x, y, hw, hh, h, win);
  if (!ac || h <= 30) return;
  const machine = litc([160, 165, 170], 0.9);
  bar(surface, machine, x - 0.3 * hw, y - h - 0.2 * hh - 4, 5, 4);
  bar(surface, machine, x + 0.15 * hw, y - h + 0.05 * hh - 3, 4, 3);
}

/** Draws a pointed roof on walls of height `h`. */
export function roof(surface: Surface, x: number, y: number, f: number, h: number, colour: string): void {
  const hw = (TW / 2) * f;
  const hh = (TH / 2) * f;
  const tip = [x, y - h - 1.9 * hh] as const;
  const front = [x, y + hh - h] as const;
  area(surface, litc(rgb(colour), 0.9), [x - hw, y - h], tip, front);
  area(surface, litc(rgb(colour), 0.62), [x + hw, y - h], tip, front);
  line(surface, 'rgba(255,255,255,.12)', 0.8, [x - hw, y - h], tip, [x + hw, y - h]);
}

function wallLight(surface: Surface, wall: Rgb, top: number, foot: number, from: number, to: number) {
  const light = surface.createLinearGradient(0, top, 0, foot);
  light.addColorStop(0, litc(wall, from));
  light.addColorStop(1, litc(wall, to));
  return light;
}

function drawWindows(
  surface: Surface,
  x: number,
  y: number,
  hw: number,
  hh: number,
  h: number,
  win: number,
): void {
  const seconds = clockSeconds();
  const { night } = CUR;
  const width = Math.max(2.4, hw / 9);
  const floors = Math.max(1, Math.floor((h - 4) / win));
  for (let floor = 0; floor < floors; floor++) {
    const level = y - h + (floor + 0.65) * win;
    for (let place = 1; place < 4; place++) {
      const seed = (7 * floor + 13 * place + 3 * Math.trunc(x) + Math.trunc(y)) % 11;
      const lit = night > 0.35 ? seed !== 0 && seed !== 5 : seed === 3;
      const flickers =
        lit && (3 * floor + place + Math.trunc(y)) % 19 === 0 && Math.sin(1.7 * seconds + floor) > 0.85;
      const along = place / 4;
      const left = [x - hw + hw * along, level + hh * along] as const;
      const right = [x + hw * along, level + hh * (1 - along)] as const;
      if (lit && night > 0.4) {
        const glow = `rgba(255,190,90,${0.18 * night})`;
        pane(surface, glow, left, 2 * width, 1.6 * width);
      }
      pane(surface, lit ? lamplight(flickers) : litc([120, 170, 220], 1, 0.55), left, width, 0.8 * width);
      surface.globalAlpha = lit ? 0.75 : 1;
      pane(surface, lit ? lamplight(flickers) : litc([90, 130, 180], 1, 0.5), right, width, 0.8 * width);
      surface.globalAlpha = 1;
    }
  }
}

function lamplight(flickers: boolean): string {
  const { night } = CUR;
  if (flickers) return night > 0.4 ? '#fffbe6' : 'rgba(255,250,220,1)';
  const alpha = (0.55 + 0.45 * night).toFixed(2);
  return night > 0.4 ? `rgba(255,214,128,${alpha})` : `rgba(255,206,110,${alpha})`;
}

function pane(
  surface: Surface,
  colour: string,
  [x, y]: readonly [number, number],
  width: number,
  height: number,
) {
  bar(surface, colour, x - width / 2, y - height / 2, width, height);
}
