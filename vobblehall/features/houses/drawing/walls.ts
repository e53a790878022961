import type { Wall } from '../../../../records/houses/house-design.ts';
import { face, lamplit } from '../../../map/buildings/house-cells.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { drawOnWall } from './works.ts';

/** From so many pixels for each of the lot's own on, the boards of a wall are seen. */
const BOARDS_FROM = 0.6;
/** Of a wall, in cells. */
const THICK = 0.13;
const TOP: Rgb = [250, 248, 244];
const FRAME: Rgb = [255, 250, 240];
const PANE: Rgb = [150, 206, 230];
const LEAF: Rgb = [122, 62, 40];
const GOLD: Rgb = [222, 180, 80];
const SLATS: Rgb[] = [
  [214, 216, 218],
  [196, 199, 203],
];

type Span = readonly [from: number, to: number];
/** Part of a wall: a share of its length, and of its height. */
type Panel = (colour: string, along: Span, up: Span) => void;

interface Look {
  height: number;
  /** Of the floor that it stands on. */
  base: number;
  colour: Rgb;
  opening?: string | undefined;
  /** The picture that hangs there. */
  work?: number | undefined;
}

/** Draws a wall as high as its storey, with its window or door. */
export function drawWall(
  surface: Surface,
  [x, y, direction]: Wall,
  { height, base, colour, opening, work }: Look,
) {
  const light = direction === 'h' ? 1 : 0.78;
  const on = (share: number, up: number): Point =>
    direction === 'h' ? at(x + share, y, base + up * height) : at(x, y + 1 - share, base + up * height);
  const panel: Panel = (paint, [from, to], [low, high]) =>
    face(surface, paint, on(from, low), on(to, low), on(to, high), on(from, high));
  panel(lamplit(colour, light), [0, 1], [0, 1]);
  const isNear = surface.getTransform().d > BOARDS_FROM;
  for (let board = 0.2; isNear && board < 0.95; board += 0.125)
    panel('rgba(40,24,40,.05)', [0, 1], [board, board + 0.02]);
  panel(lamplit([110, 100, 100], light), [0, 1], [0, 0.05]);
  if (opening === 'artw') drawOnWall(surface, work, on);
  else if (opening) OPEN[opening]?.(panel, light, (3 * x + 7 * y + base) % 3 !== 0);
}

/** Draws a wall that only shows where it stands, so that rooms can be looked into. Doors leave their step of it. */
export function drawLowWall(
  surface: Surface,
  [x, y, direction]: Wall,
  { height, base, colour, opening }: Look,
) {
  const half = THICK / 2;
  const isAlongX = direction === 'h';
  const [left, top] = [x - half, y - half];
  const [right, bottom] = isAlongX ? [x + 1 + half, y + half] : [x + half, y + 1 + half];
  const cover = (paint: string, up: number) =>
    face(surface, paint, at(left, top, up), at(right, top, up), at(right, bottom, up), at(left, bottom, up));
  if (opening === 'door' || opening === 'door2' || opening === 'garage') {
    cover(litc(opening === 'garage' ? TOP : LEAF, 1), base + 1);
    return;
  }
  const isGlass = opening === 'glass';
  const paint = (light: number) => (isGlass ? litc(PANE, light, 0.7) : litc(colour, light));
  const high = base + height;
  face(
    surface,
    paint(0.98),
    at(left, bottom, base),
    at(right, bottom, base),
    at(right, bottom, high),
    at(left, bottom, high),
  );
  face(
    surface,
    paint(0.78),
    at(right, bottom, base),
    at(right, top, base),
    at(right, top, high),
    at(right, bottom, high),
  );
  if (isGlass) cover(litc(TOP, 1, 0.6), high);
  else cover(litc(opening && opening !== 'artw' ? PANE : TOP, 1), high);
}

type Opening = (panel: Panel, light: number, isLit: boolean) => void;

/** Lamps burn behind most windows at night. */
function paneOf(light: number, isLit: boolean) {
  return CUR.night > 0.35 && isLit ? 'rgba(255,206,112,1)' : lamplit([112, 170, 214], light);
}

function window([from, to]: Span, [low, high]: Span): Opening {
  return (panel, light, isLit) => {
    const frame = lamplit(FRAME, light);
    const middle = (from + to) / 2;
    if (CUR.night > 0.35 && isLit)
      panel('rgba(255,180,80,.22)', [from - 0.12, to + 0.12], [low - 0.08, high + 0.08]);
    panel(frame, [from, to], [low, high]);
    panel(paneOf(light, isLit), [from + 0.05, to - 0.05], [low + 0.04, high - 0.04]);
    panel('rgba(255,255,255,.22)', [from + 0.05, middle], [(low + high) / 2, high - 0.04]);
    panel(frame, [middle - 0.02, middle + 0.02], [low, high]);
    if (high - low < 0.6) panel(frame, [from, to], [(low + high) / 2 - 0.012, (low + high) / 2 + 0.012]);
    panel(lamplit(FRAME, 0.84 * light), [from - 0.04, to + 0.04], [low - 0.04, low]);
  };
}

function door([from, to]: Span, leaves: number): Opening {
  return (panel, light) => {
    const width = (to - from) / leaves;
    panel(lamplit(FRAME, light), [from - 0.05, to + 0.05], [0, 0.78]);
    for (let leaf = 0; leaf < leaves; leaf++) {
      const left = from + width * leaf;
      const [start, end] = [left + 0.01, left + width - 0.01];
      panel(lamplit(LEAF, light), [start, end], [0, 0.74]);
      panel(lamplit(LEAF, 1.22 * light), [start + 0.06, end - 0.06], [0.08, 0.32]);
      panel(lamplit(LEAF, 1.22 * light), [start + 0.06, end - 0.06], [0.4, 0.68]);
      const handle = leaf === leaves - 1 && leaves > 1 ? start + 0.02 : end - 0.05;
      panel(lamplit(GOLD, light), [handle, handle + 0.03], [0.34, 0.4]);
    }
  };
}

const OPEN: Record<string, Opening> = {
  door: door([0.28, 0.72], 1),
  door2: door([0.14, 0.86], 2),
  garage(panel, light) {
    panel(lamplit(FRAME, light), [0.06, 0.94], [0, 0.78]);
    for (let slat = 0; slat < 6; slat++)
      panel(lamplit(SLATS[slat % 2] as Rgb, light), [0.1, 0.9], [0.125 * slat, 0.125 * (slat + 0.9)]);
  },
  window: window([0.17, 0.83], [0.34, 0.82]),
  wtall: window([0.24, 0.76], [0.12, 0.88]),
  wround(panel, light, isLit) {
    const disc = (colour: string, size: number) => {
      for (let step = -9; step < 9; step++) {
        const half = Math.sqrt(1 - ((step + 0.5) / 9) ** 2) * size;
        panel(
          colour,
          [0.5 - 1.1 * half, 0.5 + 1.1 * half],
          [0.58 + (size * step) / 9, 0.58 + (size * (step + 1)) / 9],
        );
      }
    };
    disc(lamplit(FRAME, light), 0.24);
    disc(paneOf(light, isLit), 0.19);
    panel(lamplit(FRAME, light), [0.485, 0.515], [0.39, 0.77]);
    panel(lamplit(FRAME, light), [0.3, 0.7], [0.57, 0.59]);
  },
  glass(panel, light, isLit) {
    panel(lamplit([90, 96, 104], light), [0, 1], [0.03, 0.95]);
    panel(paneOf(light, isLit), [0.04, 0.96], [0.06, 0.92]);
    panel('rgba(255,255,255,.2)', [0.1, 0.42], [0.1, 0.88]);
  },
};
