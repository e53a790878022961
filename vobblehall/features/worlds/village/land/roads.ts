import { STRIP, villageLanes, villageSquares, vPaths } from '../../../../../records/worlds/village/land.ts';
import { type Cell, VILLAGES, VN } from '../../../../../records/worlds/village/layout.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { css, type Rgb } from '../../../../map/light/colours.ts';
import { MOONLIT, shadedGround } from '../../../../map/light/ground-light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { addRound, isShown, layOut, onGround, vR } from '../places.ts';

/** The layers of a dirt road, from its edges to the grass between the ruts. */
const DIRT: readonly (readonly [width: number, colour: Rgb, alpha: number])[] = [
  [0.86, [96, 120, 40], 0.28],
  [0.74, [184, 151, 92], 1],
  [0.66, [220, 196, 142], 1],
  [0.4, [199, 169, 110], 1],
  [0.2, [224, 202, 150], 1],
  [0.08, [169, 181, 102], 1],
];
/** Cells beyond the map over which a road fades. */
const FADE_DISTANCE = 4;
/** Where roads leave the map, and where they end. */
const EXITS = vPaths()
  .flatMap((path) => [path.toReversed(), path])
  .flatMap((path) => {
    const [[fromU, fromV], [u, v]] = path.slice(-2) as [Cell, Cell];
    const long = Math.hypot(u - fromU, v - fromV);
    const end: Cell = [u + ((u - fromU) * FADE_DISTANCE) / long, v + ((v - fromV) * FADE_DISTANCE) / long];
    return u === 0 || u === VN - 1 ? [{ edge: [u, v] as Cell, end }] : [];
  });

export function drawRoads(surface: Surface) {
  surface.lineJoin = surface.lineCap = 'round';
  const paths = [...vPaths(), ...EXITS.map(({ edge, end }) => [edge, end])];
  for (const [width, colour, alpha] of DIRT) stroke(surface, paths, width, css(colour, alpha));
}

/** Draws the ends of roads beyond the map. They are added below the ground, so the top layer comes first. */
export function drawExits(surface: Surface) {
  surface.lineCap = 'butt';
  for (const { edge, end } of EXITS)
    for (const [width, daylight, alpha] of DIRT.toReversed()) {
      const colour = shadedGround(daylight, MOONLIT);
      const fading = surface.createLinearGradient(...vR(...edge), ...vR(...end));
      fading.addColorStop(0.2, css(colour, alpha));
      fading.addColorStop(1, css(colour, 0));
      stroke(surface, [[edge, end]], width, fading);
    }
}

function stroke(
  surface: Surface,
  paths: readonly (readonly Cell[])[],
  width: number,
  colour: string | CanvasGradient,
) {
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  for (const path of paths) {
    layOut(surface, path);
    surface.stroke();
  }
}

const COBBLES = ['#b9b2a4', '#a8a194', '#cbc4b4'];
/** Rows of stones across a lane, and the distance between them in cells. */
const ROWS = 6;
const STONE_SPACING = 0.15;

/** Lanes are paved in pieces of this length, in cells, so that only visible ones are drawn. */
const PIECE_LENGTH = 3;
const PIECES = VILLAGES.flatMap(({ u, v }) =>
  Array.from({ length: 24 / PIECE_LENGTH }, (_, piece): Cell => [u - 12 + piece * PIECE_LENGTH, v]),
);
/** The radius of a square, in cells. */
const SQUARE_RADIUS = 0.95;

export function drawLanes(surface: Surface, part: Bounds) {
  const squares = villageSquares.filter(({ u, v }) => isShown(part, [u - 1, v - 1], [u + 1, v + 1]));
  const pieces = PIECES.filter(([u, v]) => isShown(part, [u, v - 1], [u + PIECE_LENGTH, v + 1]));
  surface.lineCap = 'round';
  for (const [wider, colour] of [
    [0.05, 'rgba(60,80,30,.3)'],
    [0, '#8f887a'],
  ] as const) {
    stroke(surface, villageLanes(), 0.98 + 2 * wider, colour);
    surface.beginPath();
    for (const { u, v } of squares) addRound(surface, u, v, SQUARE_RADIUS + wider);
    surface.fillStyle = colour;
    surface.fill();
  }
  for (const [shade, colour] of COBBLES.entries()) {
    surface.beginPath();
    for (const [u, v] of pieces)
      for (let along = 0; along < PIECE_LENGTH; along += STONE_SPACING)
        traceStones(surface, u + along, v, shade);
    for (const { u, v } of squares) paveSquare(surface, u, v, shade);
    surface.fillStyle = colour;
    surface.fill();
  }
}

function paveSquare(surface: Surface, u: number, v: number, shade: number) {
  for (let ring = 1; ring * STONE_SPACING < SQUARE_RADIUS; ring++)
    for (let stone = 0; stone < 6 * ring; stone++) {
      if (hsh(stone + Math.round(u), ring) % 3 !== shade) continue;
      const angle = (stone / (6 * ring)) * 2 * Math.PI;
      addRound(
        surface,
        u + ring * STONE_SPACING * Math.cos(angle),
        v + ring * STONE_SPACING * Math.sin(angle),
        0.064,
      );
    }
}

/** Adds the stones of a row that have this shade. */
function traceStones(surface: Surface, u: number, v: number, shade: number) {
  for (let row = 0; row < ROWS; row++) {
    const h = hsh(Math.round(u * 20), row + Math.round(v));
    if (h % 3 !== shade) continue;
    const aside = (row - (ROWS - 1) / 2) * STONE_SPACING;
    addRound(surface, u + (row % 2 ? STONE_SPACING / 2 : 0), v + aside, 0.062 + (h % 5) / 500);
  }
}

/** Draws the airstrip. */
export function drawStrip(surface: Surface) {
  const [u, v, w, h] = STRIP;
  const [left, top, right, bottom] = [u - 0.5, v - 0.5, u + w - 0.5, v + h - 0.5];
  onGround(surface, () => {
    layOut(surface, [
      [left, top],
      [right, top],
      [right, bottom],
      [left, bottom],
    ]);
    surface.closePath();
  });
  surface.strokeStyle = '#d9cfb8';
  surface.lineWidth = 3;
  surface.stroke();
  surface.fillStyle = mkTex().asph;
  surface.fill();
  onGround(surface, () => {
    surface.setLineDash([0.4, 0.3]);
    surface.strokeStyle = 'rgba(255,255,255,.85)';
    surface.lineWidth = 0.07;
    surface.beginPath();
    surface.moveTo(...vR(left + 0.5, v + 0.5));
    surface.lineTo(...vR(right - 0.5, v + 0.5));
    surface.stroke();
    surface.setLineDash([]);
  });
}
