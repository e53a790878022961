import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { drawStreet, roadLink } from '../../../../map/ground/streets.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mBand, mLine, mLP } from '../plot-drawing.ts';

type Ground = (surface: Surface, x: number, y: number, sx: number, sy: number) => void;

/** Tints the grass around the runway. */
export const DRY_GRASS = 'rgba(186,190,110,.2)';
const YELLOW = '#f5c542';
const WHITE = 'rgba(250,250,250,.9)';
/** The row of the street behind the terminal, which connects the city to the car park. */
const DRIVE_ROW = 56;

/**
 * The ground of the airport, a letter for each plot: `r` street, `a` apron, `l` apron with a taxi line, `-` and `|`
 * taxiways, `w` runway, `e` its ends, `g` grass, `.` car park. Planes taxi from the gate across the apron and a link to
 * the taxiway, and from either end of it to the runway.
 */
const PLAN = `
  rrrrrrrrrrrrrrr
  aaaaaaaaaaaa...
  aaaaaaaaaaaa...
  aaaaaaaaaaaa...
  aaaaaaaaaaaa...
  aaaaaaaaaaaa...
  llllllllllll...
  ggg|ggggggg|ggg
  gg------------g
  gg|gggggggggg|g
  ewwwwwwwwwwwwwe
  ewwwwwwwwwwwwwe
  gggg|ggggg|gggg
  ggaaaaaaaaaaagg
  ggaaaaaaaaaaagg
  ggggggggggggggg`
  .trim()
  .split(/\s+/);

/** The columns where the taxi lines to the gates end. */
export const GATE_COLUMNS = [3.7, 5.2, 6.25, 7.9, 9.7, 11.2];

/** The scale of airliners. Their wings don't overlap at the gates. */
export const AIRLINER_SCALE = 0.92;

/** The first and the last column of the runway. */
export const THRESHOLDS = [1, 13];

/** The columns where private jets park, in both rows of the small apron. */
export const JET_COLUMNS = Array.from({ length: 8 }, (_, stand) => 2.6 + 1.25 * stand);

export function airfieldAt(x: number, y: number) {
  return PLAN[y - DRIVE_ROW]?.[x] ?? 'g';
}

/** Draws a plot's ground with its markings. The current path has to be the plot's diamond. */
export function drawAirfield(surface: Surface, x: number, y: number, sx: number, sy: number) {
  (GROUNDS[airfieldAt(x, y)] ?? drawGrass)(surface, x, y, sx, sy);
}

const GROUNDS: Record<string, Ground> = {
  r: (surface, x, y, sx, sy) =>
    drawStreet(
      surface,
      x,
      y,
      sx,
      sy,
      (column, row) => (row === DRIVE_ROW && column >= 0) || (row > DRIVE_ROW && x === 13),
    ),
  a: drawApron,
  l(surface, x, y, sx, sy) {
    drawApron(surface, x, y, sx, sy);
    drawCentreLine(surface, sx, sy, true);
    if (airfieldAt(x, y + 1) === '|') drawLine(surface, sx, sy, [0, 0.502]);
  },
  '-': (surface, x, _, sx, sy) => {
    drawTaxiway(surface, sx, sy, true);
    if (isLink(x)) joinLines(surface, x, sx, sy);
  },
  '|': (surface, _x, _y, sx, sy) => drawTaxiway(surface, sx, sy, false),
  w: drawRunway,
  e: drawRunoff,
};

function drawGrass(surface: Surface) {
  surface.fillStyle = landTexture();
  surface.fill();
  if (CUR.w === 'snow') return;
  surface.fillStyle = DRY_GRASS;
  surface.fill();
}

const isLink = (x: number) => airfieldAt(x, 63) === '|' || airfieldAt(x, 65) === '|';

function drawTaxiway(surface: Surface, sx: number, sy: number, isAlongX: boolean) {
  drawGrass(surface);
  mBand(surface, sx, sy, '#8b8a72', { isAlongX, v: [-0.42, 0.42] });
  mBand(surface, sx, sy, mkTex().asph, { isAlongX, v: [-0.37, 0.37] });
  drawCentreLine(surface, sx, sy, isAlongX);
  surface.fillStyle = '#4fa8ff';
  for (const u of [-0.25, 0.25])
    for (const v of [-0.4, 0.4]) {
      const [left, top] = mLP(sx, sy, ...(isAlongX ? ([u, v] as const) : ([v, u] as const)));
      surface.fillRect(left - 0.8, top - 0.6, 1.6, 1.2);
    }
}

function drawCentreLine(surface: Surface, sx: number, sy: number, isAlongX: boolean) {
  mLine(surface, sx, sy, YELLOW, 1.2, { isAlongX, v: 0 });
}

/** Extends the asphalt and the line of a link to the middle of the taxiway. */
function joinLines(surface: Surface, x: number, sx: number, sy: number) {
  const u = airfieldAt(x, 63) === '|' ? ([-0.502, 0] as const) : ([0, 0.502] as const);
  mBand(surface, sx, sy, mkTex().asph, { isAlongX: false, u, v: [-0.37, 0.37] });
  drawLine(surface, sx, sy, u);
}

/** Draws a yellow line across the rows, `aside` plots from the middle. */
function drawLine(
  surface: Surface,
  sx: number,
  sy: number,
  u: readonly [from: number, to: number],
  aside = 0,
) {
  mLine(surface, sx, sy, YELLOW, 1.2, { isAlongX: false, u, v: aside });
}

/** Draws one half of the runway, which is two plots wide. */
function drawRunway(surface: Surface, x: number, y: number, sx: number, sy: number) {
  surface.fillStyle = mkTex().asph;
  surface.fill();
  const isFirstRow = y === 66;
  mLine(surface, sx, sy, WHITE, 1.2, { isAlongX: true, v: isFirstRow ? -0.42 : 0.42 });
  if (THRESHOLDS.includes(x))
    for (let stripe = -2; stripe < 3; stripe++) {
      const v = [0.15 * stripe - 0.04, 0.15 * stripe + 0.04] as const;
      mBand(surface, sx, sy, WHITE, { isAlongX: true, u: [-0.3, 0.3], v });
    }
  else if (!isFirstRow) mLine(surface, sx, sy, WHITE, 1.8, { isAlongX: true, u: [-0.28, 0.28], v: -0.5 });
  // Tyre marks where planes touch down.
  if (x > 2 && x < 6)
    for (const v of [-0.14, 0.1]) mLine(surface, sx, sy, 'rgba(20,20,24,.3)', 2.2, { isAlongX: true, v });
  if (x === 3 || x === 11)
    mBand(surface, sx, sy, WHITE, {
      isAlongX: true,
      u: [-0.3, 0.3],
      v: isFirstRow ? [0.02, 0.14] : [-0.14, -0.02],
    });
}

/** Draws the overrun at the ends of the runway: asphalt with chevrons, then grass. */
function drawRunoff(surface: Surface, x: number, y: number, sx: number, sy: number) {
  drawGrass(surface);
  const towards = x ? 1 : -1;
  const u = towards > 0 ? ([-0.502, 0.16] as const) : ([-0.16, 0.502] as const);
  const v = y === 66 ? ([-0.42, 0.502] as const) : ([-0.502, 0.42] as const);
  mBand(surface, sx, sy, '#77757a', { isAlongX: true, u, v });
  const middle = y === 66 ? 0.5 : -0.5;
  surface.strokeStyle = YELLOW;
  surface.lineWidth = 1.8;
  surface.beginPath();
  for (const tip of [-0.44, -0.2, 0.04]) {
    surface.moveTo(...mLP(sx, sy, tip * towards, middle));
    surface.lineTo(...mLP(sx, sy, (tip + 0.12) * towards, 0.3 * middle));
    surface.moveTo(...mLP(sx, sy, (tip + 0.12) * towards, 0.3 * middle));
    surface.lineTo(...mLP(sx, sy, (tip + 0.12) * towards, -0.7 * middle));
  }
  surface.stroke();
}

function drawApron(surface: Surface, x: number, y: number, sx: number, sy: number) {
  surface.fillStyle = (x + y) % 5 ? '#b9b5ac' : '#b4b0a7';
  surface.fill();
  for (const isAlongX of [true, false])
    for (const v of [0, 0.49]) mLine(surface, sx, sy, 'rgba(90,84,74,.16)', 0.7, { isAlongX, v });
  if (y > 68)
    for (const stand of JET_COLUMNS)
      if (Math.round(stand) === x) drawLine(surface, sx, sy, [-0.36, 0.3], stand - x);
  if (y < 59 || y > 62) return;
  for (const gate of GATE_COLUMNS)
    if (Math.round(gate) === x) drawLine(surface, sx, sy, [-0.502, y === 62 ? 0 : 0.502], gate - x);
}

export function drawEntrance(surface: Surface, x: number, y: number, sx: number, sy: number) {
  diamond(surface, sx, sy, 1.002);
  drawStreet(surface, x, y, sx, sy, (column, row) => roadLink(column, row) || column < x);
}

export function isEntrance(x: number, y: number) {
  return x === 15 && y === DRIVE_ROW;
}
