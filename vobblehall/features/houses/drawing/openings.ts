/*
 * Paints doors, windows and a garage onto one wall, with sizes given as fractions of the wall, so
 * the same piece fits a wall in either direction. `OPENINGS` maps the code of a piece to a
 * painter; `window` and `door` build such painters from fixed measurements. Flat parts go through
 * `panel`, while sills, steps and round shapes get their points from `on` and are filled with
 * `patch`. Later paint covers earlier paint, so each painter works from the back to the front.
 */
import { type HouseDesign, ROOF_COLOUR, WALL_COLOUR } from '../../../../records/houses/house-design.ts';
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import { type Rgb, rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import { patch } from './solid.ts';

const FRAME: Rgb = [255, 251, 243];
const PANE: Rgb = [96, 146, 186];
const SKY: Rgb = [168, 212, 236];
/**
 * The colour of door leaves when no `accent` is given.
 */
export const LEAF: Rgb = [134, 66, 42];
const GOLD: Rgb = [226, 184, 84];
const STEP: Rgb = [190, 184, 176];
const BOX: Rgb = [150, 92, 56];
const SLATS: Rgb[] = [
  [228, 229, 230],
  [206, 209, 212],
];
const LEAVES: Rgb = [74, 140, 52];
const FLOWERS: Rgb[] = [
  [236, 72, 96],
  [255, 196, 60],
  [250, 246, 240],
];

export type Span = readonly [from: number, to: number];
/** Fills a part of a wall, given as fractions of its length and its height. */
export type Panel = (colour: string, along: Span, up: Span) => void;

export interface OpeningLook {
  /** The colour of doors and shutters. Undefined inside a house. */
  accent?: Rgb | undefined;
  isLit: boolean;
  /** Whether it has a flower box. */
  hasBox: boolean;
}

/**
 * The choice depends on the length and order of this list, so a change here repaints the doors of
 * existing houses with grey roofs.
 */
const DOORS: Rgb[] = [
  [172, 54, 42],
  [40, 96, 116],
  [58, 108, 74],
  [196, 138, 46],
];

/** Doors and shutters have the roof's colour, or a bright one if the roof is grey. */
export function accentOf({ roof, wc = WALL_COLOUR }: HouseDesign): Rgb {
  const [red, green, blue] = rgb(roof?.c ?? ROOF_COLOUR);
  // A small spread between the channels means little colour: [120, 130, 140] has a spread of 20
  // and counts as grey.
  const isGrey = Math.max(red, green, blue) - Math.min(red, green, blue) < 40;
  // The wall's blue channel picks the door, so a house keeps its colour between draws: 230 % 4 = 2
  // gives the third one. Other roofs are darkened a little, for example [200, 100, 50] to [176,
  // 88, 44].
  return isGrey ? (DOORS[rgb(wc)[2] % DOORS.length] ?? LEAF) : [0.88 * red, 0.88 * green, 0.88 * blue];
}

/** Lamps are switched on before it is dark. */
export function isEvening() {
  return CUR.night > 0.15;
}

interface OpeningPosition extends OpeningLook {
  surface: Surface;
  panel: Panel;
  /** Returns a point of the wall, or `out` cells in front of it. */
  on(share: number, up: number, out?: number): Point;
  /**
   * A brightness factor for `lamplit`. Lit panes and translucent layers have fixed colours and
   * ignore it.
   */
  light: number;
}

type Opening = (place: OpeningPosition) => void;

function drawPane({ panel, light, isLit }: OpeningPosition, [from, to]: Span, [low, high]: Span) {
  if (isEvening() && isLit) {
    panel('#f79a32', [from, to], [low, high]);
    // The lower 62 % glows brighter, over the orange that fills the whole pane.
    panel('#ffc261', [from, to], [low, low + 0.62 * (high - low)]);
    return;
  }
  // Falls from 1 by day to 0.55 when `night` is 1. The reflected sky below uses the square, about
  // 0.3, so it fades faster than the glass.
  const dark = 1 - 0.45 * CUR.night;
  panel(lamplit(PANE, dark * light), [from, to], [low, high]);
  panel(
    lamplit(SKY, dark * dark * light),
    [from, from + 0.45 * (to - from)],
    [low + 0.5 * (high - low), high],
  );
}

function drawSill(
  { surface, on, light }: OpeningPosition,
  [from, to]: Span,
  up: number,
  colour: Rgb,
  deep: number,
) {
  // The outer edge, `deep` cells in front of the wall. Both patches list their corners around the
  // outline; another order would make the sides cross.
  const [left, right] = [on(from, up, deep), on(to, up, deep)];
  patch(surface, lamplit(colour, 1.05 * light), on(from, up), on(to, up), right, left);
  patch(
    surface,
    lamplit(colour, 0.84 * light),
    left,
    right,
    on(to, up - 0.05, deep),
    on(from, up - 0.05, deep),
  );
}

function window([from, to]: Span, [low, high]: Span, rows: number, hasShutters = false): Opening {
  return (place) => {
    const { surface, panel, on, light, accent, isLit, hasBox } = place;
    const frame = lamplit(FRAME, light);
    const middle = (from + to) / 2;
    // The glow comes first, so that shutters and frame cover its middle. It stops at 1, the top of
    // the wall.
    if (isEvening() && isLit)
      panel('rgba(255,170,70,.2)', [from - 0.15, to + 0.15], [low - 0.1, Math.min(1, high + 0.1)]);
    // Without an `accent`, as inside a house, there are no shutters.
    if (hasShutters && accent)
      for (const [left, right] of [
        [from - 0.15, from - 0.02],
        [to + 0.02, to + 0.15],
      ] as const) {
        panel(lamplit(accent, light), [left, right], [low, high]);
        // For a window from 0.28 to 0.82, this gives six slats, which start at 0.33 to 0.73.
        for (let slat = low + 0.05; slat < high - 0.03; slat += 0.08)
          panel(lamplit(accent, 0.8 * light), [left + 0.02, right - 0.02], [slat, slat + 0.025]);
      }
    panel(frame, [from, to], [low, high]);
    // The frame is a full rectangle, and the smaller pane leaves its border visible. The bars must
    // follow, or the pane would hide them.
    drawPane(place, [from + 0.045, to - 0.045], [low + 0.04, high - 0.04]);
    panel(frame, [middle - 0.018, middle + 0.018], [low, high]);
    for (let row = 1; row < rows; row++) {
      // Three rows need two bars: between 0.28 and 0.82 they are at 0.46 and 0.64.
      const up = low + (row * (high - low)) / rows;
      panel(frame, [from, to], [up - 0.012, up + 0.012]);
    }
    drawSill(place, [from - 0.05, to + 0.05], low, FRAME, 0.09);
    if (!hasBox) return;
    // The box reaches further out than the sill, 0.16 against 0.09 cells, so it is drawn over it.
    drawSill(place, [from, to], low + 0.02, BOX, 0.16);
    for (let plant = 0; plant < 5; plant++) {
      // Each plant stands in the middle of a fifth of the box: from 0.23 to 0.77, the first is at
      // 0.284 and the next 0.108 further.
      const [x, y] = on(from + ((plant + 0.5) * (to - from)) / 5, low + 0.07, 0.1);
      spot(surface, lamplit(LEAVES, light), x, y, 3, 2.6);
      spot(surface, lamplit(FLOWERS[plant % FLOWERS.length] as Rgb, light), x, y - 2, 1.7, 1.6);
    }
  };
}

function door([from, to]: Span, leaves: number): Opening {
  return (place) => {
    const { panel, light, accent = LEAF } = place;
    const width = (to - from) / leaves;
    panel(lamplit(FRAME, light), [from - 0.06, to + 0.06], [0, 0.86]);
    // Panes of doors glow every evening, even if the place itself is not lit.
    drawPane({ ...place, isLit: true }, [from, to], [0.75, 0.82]);
    for (let leaf = 0; leaf < leaves; leaf++) {
      const left = from + width * leaf;
      const [start, end] = [left + 0.01, left + width - 0.01];
      panel(lamplit(accent, light), [start, end], [0, 0.72]);
      panel(lamplit(accent, 1.25 * light), [start + 0.06, end - 0.06], [0.07, 0.3]);
      drawPane({ ...place, isLit: true }, [start + 0.07, end - 0.07], [0.4, 0.66]);
      // The last leaf of a double door has its handle at its start and the other at its end, so
      // they meet in the middle: at 0.44 and 0.53 for `door2`. A single leaf has it at its end.
      const handle = leaf === leaves - 1 && leaves > 1 ? start + 0.02 : end - 0.05;
      panel(lamplit(GOLD, light), [handle, handle + 0.03], [0.32, 0.38]);
    }
    drawSill(place, [from - 0.1, to + 0.1], 0.06, STEP, 0.26);
  };
}

/** By the codes of pieces. */
export const OPENINGS: Record<string, Opening> = {
  door: door([0.28, 0.72], 1),
  door2: door([0.14, 0.86], 2),
  garage({ panel, light, isLit }) {
    panel(lamplit(FRAME, light), [0.04, 0.96], [0, 0.82]);
    // Each slat fills 92 % of its 0.125, and the frame shows through the gaps. The panes below fit
    // into the fifth slat, from 0.5 to 0.615.
    for (let slat = 0; slat < 6; slat++)
      panel(lamplit(SLATS[slat % 2] as Rgb, light), [0.09, 0.91], [0.125 * slat, 0.125 * (slat + 0.92)]);
    for (let pane = 0; pane < 4; pane++)
      panel(
        isEvening() && isLit ? '#ffb54d' : lamplit(PANE, light),
        [0.13 + 0.19 * pane, 0.28 + 0.19 * pane],
        [0.53, 0.61],
      );
  },
  window: window([0.23, 0.77], [0.28, 0.82], 3, true),
  wtall: window([0.2, 0.8], [0.12, 0.86], 4),
  wround(place) {
    const { surface, on, light, isLit } = place;
    const disc = (colour: string, size: number) => {
      const rim = Array.from({ length: 20 }, (_, step) => {
        const angle = (step * Math.PI) / 10;
        return on(0.5 + 1.1 * size * Math.cos(angle), 0.58 + size * Math.sin(angle));
      });
      patch(surface, colour, ...rim);
    };
    disc(lamplit(FRAME, light), 0.26);
    disc(isEvening() && isLit ? '#ffb54d' : lamplit(PANE, light), 0.2);
    // The bars span the inner disc, 0.2 up and down from 0.58, so they must change with its size.
    place.panel(lamplit(FRAME, light), [0.485, 0.515], [0.38, 0.78]);
    place.panel(lamplit(FRAME, light), [0.29, 0.71], [0.57, 0.59]);
  },
  glass(place) {
    const { panel, light } = place;
    panel(lamplit([74, 80, 90], light), [0, 1], [0.03, 0.95]);
    drawPane(place, [0.035, 0.965], [0.07, 0.91]);
    panel(lamplit([74, 80, 90], light), [0.485, 0.515], [0.05, 0.93]);
    panel('rgba(255,255,255,.16)', [0.08, 0.3], [0.1, 0.88]);
  },
};
