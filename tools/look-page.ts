import type { ClanDistrict, PlotTile } from '../records/city.ts';
import { CN } from '../records/plots.ts';
import { cv, zezoFocus } from '../vobblehall/zezo/engine/camera.ts';
import { ENV, type Environment } from '../vobblehall/zezo/engine/environment.ts';
import { drawGround } from '../vobblehall/zezo/engine/ground.ts';
import { envUpdate } from '../vobblehall/zezo/engine/light.ts';
import { GP, GR, grM, RD } from '../vobblehall/zezo/engine/projection.ts';
import { spr } from '../vobblehall/zezo/engine/sprite-drawing.ts';
import { sprLoad } from '../vobblehall/zezo/engine/sprites.ts';
import { ZEZO } from '../vobblehall/zezo/engine/state.ts';
import { keepTurn } from '../vobblehall/zezo/engine/turns.ts';
import { groundCache } from '../vobblehall/zezo/engine/whole-ground.ts';

interface Request {
  x: number;
  y: number;
  zoom: number;
  time: Environment['time'];
  sky: Environment['wx'];
  turn: number;
  /** Without buildings. */
  bare: boolean;
  map: PlotTile[];
  dist: ClanDistrict[];
}

const PLOTS = Array.from({ length: CN * CN }, (_, index) => [Math.floor(index / CN), index % CN] as const);

async function look({ x, y, zoom, time, sky, turn, bare, map, dist }: Request) {
  ZEZO.map = Object.fromEntries(map.map((tile) => [`${tile.x},${tile.y}`, tile]));
  ZEZO.dist = Object.fromEntries(dist.map((district) => [district.block, district]));
  Object.assign(ENV, { time, wx: sky });
  envUpdate();
  await sprLoad();
  keepTurn(0, turn);
  ZEZO.zoom = zoom;
  zezoFocus(x, y);
  groundCache();
  groundCache(Number.MAX_VALUE);
  for (let block = 0; block < 30; block++) draw();
  if (!bare) drawBuildings();
}

function draw() {
  const canvas = cv() as HTMLCanvasElement;
  const { x, y } = ZEZO.cam as { x: number; y: number };
  const { clientWidth, clientHeight } = canvas;
  canvas.width = clientWidth * devicePixelRatio;
  canvas.height = clientHeight * devicePixelRatio;
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  surface.imageSmoothingQuality = 'high';
  const scale = ZEZO.zoom * devicePixelRatio;
  surface.setTransform(scale, 0, 0, scale, x * devicePixelRatio, y * devicePixelRatio);
  const visible = PLOTS.filter((plot) => {
    GR.up = true;
    const [left, top] = GP(...plot);
    const across = x + left * ZEZO.zoom;
    const down = y + top * ZEZO.zoom;
    return across > -100 && down > -60 && across < clientWidth + 100 && down < clientHeight + 60;
  });
  surface.save();
  surface.transform(...grM(GR.r));
  drawGround(surface, visible);
  surface.restore();
}

function drawBuildings() {
  const surface = (cv() as HTMLCanvasElement).getContext('2d') as CanvasRenderingContext2D;
  GR.up = true;
  const tiles = Object.values(ZEZO.map).sort((one, other) => RD(one.x, one.y) - RD(other.x, other.y));
  for (const { x, y, item } of tiles) if (x < CN && item && item !== 'road') spr(surface, item, ...GP(x, y));
}

Object.assign(window, { look });
