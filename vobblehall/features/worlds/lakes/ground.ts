import {
  LAKE,
  type LakesLot,
  LN,
  LNU,
  LO,
  LOTS,
  LS,
  lkDrive,
  lkGround,
} from '../../../../records/worlds/lakes/layout.ts';
import { grassTile } from '../../../map/ground/grass.ts';
import { landTexture } from '../../../map/ground/ground-tiles.ts';
import { drawStreet } from '../../../map/ground/streets.ts';
import { mkTex } from '../../../map/ground/textures.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../map/light/ground-light.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Bounds } from '../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { gNoise } from '../../../map/plots/hash.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../../map/state.ts';
import { CORNERS, lkP, tracePath } from './places.ts';
import { lkData } from './state.ts';
import { drawBridges, drawWater } from './water.ts';
import { LAMPS } from './woods.ts';

/** The zoom from which blades of grass are visible. */
const BLADES = 0.55;

interface Cell {
  u: number;
  v: number;
  x: number;
  y: number;
  kind: ReturnType<typeof lkGround>;
}

const cells: Cell[] = Array.from({ length: LNU * LN }, (_, index) => {
  const [u, v] = [index % LNU, Math.floor(index / LNU)];
  const [x, y] = lkP(u, v);
  return { u, v, x, y, kind: lkGround(u, v) };
});
const roadCells = cells.filter(({ kind }) => kind === 'r');
const isRoadAt = (x: number, y: number) => roadKeys.has(`${x},${y}`);
const roadKeys = new Set(roadCells.map(({ u, v }) => `${LO + u},${LO + v}`));

export function paintGround(surface: Surface, part: Bounds) {
  const isSeen = ({ x, y }: Cell) =>
    x > part.left - TW && x < part.right + TW && y > part.top - TH && y < part.bottom + TH;
  surface.save();
  surface.beginPath();
  for (const [x, y] of CORNERS) surface.lineTo(x, y);
  surface.clip();
  surface.fillStyle = landTexture();
  surface.fillRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  drawWoodland(surface, cells.filter(isSeen));
  for (const lot of LOTS) drawLot(surface, lot);
  drawWater(surface);
  drawWays(surface);
  for (const { u, v, x, y } of roadCells.filter(isSeen)) {
    diamond(surface, x, y, 1.004);
    drawStreet(surface, LO + u, LO + v, x, y, isRoadAt);
  }
  drawBridges(surface);
  surface.beginPath();
  surface.rect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  shadeGround(surface, MOONLIT);
  for (const [u, v] of LAMPS)
    shine(surface, glowImg(255, 196, 120), 0.24 * lamplight(), ...lkP(u, v), 210, 110);
  surface.restore();
}

function drawWoodland(surface: Surface, visible: Cell[]) {
  for (const { u, v, x, y, kind } of visible) {
    if (kind === 'f' && CUR.w !== 'snow' && gNoise(1.3 * u + 7, 1.3 * v) > 0.45)
      spot(surface, 'rgba(30,84,30,.07)', x, y, 1.2 * TW, 1.2 * TH);
    if (ZEZO.zoom < BLADES || !'fpL'.includes(kind)) continue;
    diamond(surface, x, y, 1);
    grassTile(surface, LO + u, LO + v, x, y);
  }
}

/** Lots with an owner are mown in stripes. */
function drawLot(surface: Surface, lot: LakesLot) {
  const [u, v] = [lot.u0 - 0.5, lot.v0 - 0.5];
  const border = (inset: number) => {
    const [left, top, right, bottom] = [u + inset, v + inset, u + LS - inset, v + LS - inset];
    tracePath(surface, [left, top], [right, top], [right, bottom], [left, bottom]);
    surface.closePath();
  };
  const isGreen = CUR.w !== 'snow';
  border(0.1);
  surface.fillStyle = isGreen ? 'rgba(168,226,92,.22)' : 'rgba(255,255,255,.2)';
  surface.fill();
  for (let stripe = 0; isGreen && lkData(lot.id) && stripe < LS; stripe += 2) {
    tracePath(surface, [u + stripe, v], [u + stripe + 1, v], [u + stripe + 1, v + LS], [u + stripe, v + LS]);
    surface.fillStyle = 'rgba(206,244,130,.14)';
    surface.fill();
  }
  border(0.1);
  surface.strokeStyle = 'rgba(40,60,20,.3)';
  surface.lineWidth = 7;
  surface.stroke();
  surface.strokeStyle = '#d9cfb8';
  surface.lineWidth = 4;
  surface.stroke();
  for (const [du, dv] of lkDrive(lot)) {
    const [x, y] = lkP(du, dv);
    diamond(surface, x, y, 1.01);
    surface.fillStyle = mkTex().pave;
    surface.fill();
  }
}

function drawWays(surface: Surface) {
  for (const [width, colour] of [
    [15, 'rgba(110,86,40,.35)'],
    [11, '#e6cfa0'],
  ] as const) {
    const [x, y] = lkP(LAKE.u, LAKE.v);
    surface.beginPath();
    surface.ellipse(x, y, 1.42 * 9 * 45.3, 1.42 * 9 * 22.6, 0, 0, 2 * Math.PI);
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    surface.stroke();
  }
  tracePath(surface, [1.5, 44.4], [12.5, 44.4], [12.5, 46.6], [1.5, 46.6]);
  surface.fillStyle = mkTex().asph;
  surface.fill();
  surface.setLineDash([16, 12]);
  line(surface, 'rgba(255,255,255,.85)', 3, lkP(2, 45.5), lkP(12, 45.5));
  surface.setLineDash([]);
}
