import type { PlotTile } from '../../records/city.ts';
import * as zoneGround from '../../vobblehall/features/worlds/city/districts/zone-ground.ts';
import * as parking from '../../vobblehall/features/worlds/city/roads/parking.ts';
import * as roadGround from '../../vobblehall/features/worlds/city/roads/road-ground.ts';
import { drawGround, prepareGround } from '../../vobblehall/map/ground/ground.ts';
import { groundTile } from '../../vobblehall/map/ground/ground-tiles.ts';
import { paintGroundCache } from '../../vobblehall/map/ground/whole-ground.ts';
import { ENV, type Environment } from '../../vobblehall/map/light/environment.ts';
import { envUpdate } from '../../vobblehall/map/light/light.ts';
import { groundChanged } from '../../vobblehall/map/pictures/ground-key.ts';
import { sprLoad } from '../../vobblehall/map/pictures/sprites.ts';
import { TH, TW } from '../../vobblehall/map/plots/grid.ts';
import * as signatures from '../../vobblehall/map/plots/signatures.ts';
import { diamond } from '../../vobblehall/map/shapes/plot-shape.ts';
import { buildingsChanged } from '../../vobblehall/map/showing.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { grM } from '../../vobblehall/map/view/projection.ts';

type Point = readonly [x: number, y: number];

const canvas = document.querySelector('canvas') as HTMLCanvasElement;
const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
canvas.width = 640;
canvas.height = 360;

export const ground = {
  async open(map: Record<string, PlotTile>) {
    ZEZO.map = map;
    for (const feature of [signatures, zoneGround, roadGround, parking]) feature.install();
    await sprLoad();
  },
  /** Changes a building on the player's map before the map is loaded again. */
  build(plot: string, item: string) {
    (ZEZO.map[plot] as PlotTile).item = item;
    buildingsChanged();
  },
  /** Adds a feature that paints a plot white. */
  paint(plot: string) {
    groundTile.after('paint', (onto, x, y, sx, sy) => {
      if (`${x},${y}` !== plot) return;
      diamond(onto, sx, sy, 1);
      onto.fillStyle = 'white';
      onto.fill();
    });
    groundChanged();
  },
  /** The ground's colours at these places. The first one is in the middle of the screen. */
  colours(places: Point[], { zoom = 1.25, turn = 0, time = 'day' as Environment['time'] } = {}) {
    ENV.time = time;
    ENV.wx = 'clear';
    envUpdate();
    const [middle = [0, 0] as const] = places;
    const world = ([x, y]: Point) => new DOMPoint(((x - y) * TW) / 2, ((x + y) * TH) / 2);
    const turned = new DOMMatrix().scale(zoom).multiply(new DOMMatrix([...grM(turn)]));
    const { x, y } = turned.transformPoint(world(middle));
    const view = new DOMMatrix().translate(320 - x, 180 - y).multiply(turned);
    surface.setTransform(view);
    paintGroundCache(Number.POSITIVE_INFINITY);
    prepareGround(view, canvas, Number.POSITIVE_INFINITY);
    surface.fillStyle = 'white';
    surface.fillRect(-1e4, -1e4, 2e4, 2e4);
    drawGround(surface);
    return places.map((place) => {
      const point = view.transformPoint(world(place));
      return [...surface.getImageData(Math.round(point.x), Math.round(point.y), 1, 1).data.slice(0, 3)];
    });
  },
};

Object.assign(window, { ground });
