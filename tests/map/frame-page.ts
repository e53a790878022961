import type { CatalogItem, PlotTile } from '../../records/city.ts';
import { addP } from '../../vobblehall/map/buildings/standing-order.ts';
import * as standingPicture from '../../vobblehall/map/buildings/standing-picture.ts';
import * as picking from '../../vobblehall/map/controls/picking.ts';
import * as frame from '../../vobblehall/map/frame/frame.ts';
import { HIGHWAY, UPRIGHT, WORLDS } from '../../vobblehall/map/frame/layers.ts';
import * as lightChange from '../../vobblehall/map/frame/light-change.ts';
import { paintGroundCache } from '../../vobblehall/map/ground/whole-ground.ts';
import { ENV } from '../../vobblehall/map/light/environment.ts';
import { groundChanged } from '../../vobblehall/map/pictures/ground-key.ts';
import { paintingTime } from '../../vobblehall/map/pictures/painting-time.ts';
import { SPR } from '../../vobblehall/map/pictures/sprites.ts';
import * as signatures from '../../vobblehall/map/plots/signatures.ts';
import { drawItem } from '../../vobblehall/map/shapes/items.ts';
import { buildingsChanged, zezoDraw } from '../../vobblehall/map/showing.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { plotAt, zezoFocus } from '../../vobblehall/map/view/camera.ts';
import { GPx, GPy } from '../../vobblehall/map/view/projection.ts';
import { storeTurn } from '../../vobblehall/map/view/turns.ts';

type Point = readonly [x: number, y: number];

const canvas = document.getElementById('ccv') as HTMLCanvasElement;
const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
/** Plots along each side, height in pixels, and colour. */
const BUILDINGS: Record<string, readonly [size: number, height: number, colour: string]> = {
  house: [1, 20, 'blue'],
  hall: [3, 150, 'red'],
};
let walkers: Point[] = [];
let tall = 0;
/** Opacity of buildings. */
let strength = 1;
/** Place of a sign beside the highway. */
let sign: Point | undefined;

drawItem.wrap('blocks', () => (onto, code, x, y) => {
  const [size, height, colour] = BUILDINGS[code] ?? [];
  if (!size || !height || !colour) throw new Error(`No ${code}`);
  onto.fillStyle = colour;
  onto.beginPath();
  for (const [across, down] of [
    [-1, 0],
    [0, 1],
    [1, 0],
    [1, -height / 16 / size],
    [0, -1 - height / 16 / size],
    [-1, -height / 16 / size],
  ] as const)
    onto.lineTo(x + across * 32 * size, y + down * 16 * size);
  onto.fill();
});
UPRIGHT.people.after('walkers', () => {
  for (const [x, y] of walkers) addWalker(x, y);
});
UPRIGHT.standing.wrap('glass', (draw) => (onto, view) => {
  onto.globalAlpha = strength;
  draw(onto, view);
  onto.globalAlpha = 1;
});
// Cloud shadows drift, and edges blur after each movement: both would change the colours that the tests compare.
for (const layer of [UPRIGHT.cloudShadows, UPRIGHT.edgeBlur]) layer.wrap('off', () => () => {});
HIGHWAY.v4HwSigns.after('sign', (onto) => {
  onto.fillStyle = 'lime';
  if (sign) onto.fillRect(GPx(...sign) - 30, GPy(...sign) - 30, 60, 60);
});
for (const world of [1, 2])
  WORLDS.set(world, {
    map(onto) {
      onto.clearRect(-1e4, -1e4, 2e4, 2e4);
      if (world === 1) addWalker(36, 40);
    },
  });
for (const feature of [signatures, picking, standingPicture, frame, lightChange]) feature.install();

export const city = {
  open(plots: Partial<PlotTile>[]) {
    const items = Object.entries(BUILDINGS).map(([code, [size]]) => [code, { code, size } as CatalogItem]);
    ZEZO.byCode = Object.fromEntries(items);
    ZEZO.map = Object.fromEntries(plots.map((plot) => [`${plot.x},${plot.y}`, plot as PlotTile]));
    ZEZO.nolab = true;
    Object.assign(ENV, { time: 'day', wx: 'clear' });
    SPR.ok = true;
  },
  build(plot: string, item: string) {
    (ZEZO.map[plot] as PlotTile).item = item;
    buildingsChanged();
  },
  /** Draws the city around a place, until all its cached pictures are up to date. */
  async show([x, y]: Point, { zoom = 1.5, turn = 0, people = [] as readonly Point[], height = 0 } = {}) {
    storeTurn(0, turn);
    ZEZO.zoom = zoom;
    walkers = [...people];
    tall = height;
    zezoFocus(x, y);
    zezoDraw();
    await new Promise((done) => setTimeout(done, 200));
    // Most painting happens between the frames.
    for (let before = -1; before < paintingTime; ) {
      before = paintingTime;
      zezoDraw();
      await new Promise((done) => setTimeout(done, 20));
    }
    zezoDraw();
  },
  /**
   * Returns the colours at these places in every frame, while the map is zoomed around another place and shortly after.
   */
  async zoom(around: Point, [from, to]: readonly [number, number], places: Point[]) {
    const colours = places.map(() => new Set<string>());
    for (let step = 0; step <= 40; step++) {
      if (step === 31) await new Promise((done) => setTimeout(done, 160));
      ZEZO.zoom = from * (to / from) ** (Math.min(step, 30) / 30);
      zezoFocus(...around);
      zezoDraw();
      for (const [index, place] of places.entries()) {
        const [x, y] = pixelAt(place, 10);
        if (x > 0 && y > 0 && x < canvas.width && y < canvas.height) colours[index]?.add(colourOf(x, y));
      }
    }
    return colours.map((found) => [...found]);
  },
  /** Returns the brightness at these places in every frame while night falls, from 1 to 0. */
  async nightfall(places: Point[]) {
    const brightness = () =>
      places.map((place) => {
        const [red = 0, green = 0, blue = 0] = surface.getImageData(...pixelAt(place), 1, 1).data;
        return red + green + blue;
      });
    const frames = [brightness()];
    ENV.time = 'night';
    const began = performance.now();
    while (performance.now() - began < 2500) {
      zezoDraw();
      frames.push(brightness());
      await new Promise(requestAnimationFrame);
    }
    const [first = [], last = []] = [frames[0], frames.at(-1)];
    return frames.map((all) =>
      all.map((value, at) => (value - (last[at] ?? 0)) / ((first[at] ?? 0) - (last[at] ?? 0))),
    );
  },
  /** Makes buildings transparent. */
  fade(to: number) {
    strength = to;
  },
  putSign(place?: Point) {
    sign = place;
  },
  visit(world: number) {
    ZEZO.world = world;
    zezoDraw();
  },
  pan(across: number, down: number) {
    const { x, y } = ZEZO.cam ?? { x: 0, y: 0 };
    ZEZO.cam = { x: x + across, y: y + down };
    zezoDraw();
  },
  /** Invalidates the cached ground. */
  groundChanged,
  /** Paints the ground completely, without a time limit. */
  finishGround: () => void paintGroundCache(Number.POSITIVE_INFINITY),
  draw: zezoDraw,
  /** The colour `above` pixels above a place. */
  colour: (place: Point, above = 0) => colourOf(...pixelAt(place, above)),
  /** The colour at a place, and the plot that a tap there selects. Undefined off-screen and at the edge of a wall. */
  tap(place: Point) {
    const [left, top] = pixelAt(place);
    const around = [-2, 0, 2].flatMap((x) => [-2, 0, 2].map((y) => colourOf(left + x, top + y)));
    const isSeen = left > 2 && top > 2 && left < canvas.width - 2 && top < canvas.height - 2;
    if (!isSeen || new Set(around).size > 1) return;
    const plot = plotAt(left + 0.5, top + 0.5);
    return { colour: around[0], plot: [plot?.x, plot?.y].join() };
  },
  picture: () => canvas.toDataURL(),
  UPRIGHT,
};

function colourOf(left: number, top: number) {
  const [red = 0, green = 0, blue = 0] = surface.getImageData(left, top, 1, 1).data;
  return { '255,0,0': 'red', '0,255,0': 'lime', '0,0,255': 'blue' }[[red, green, blue].join()] ?? 'ground';
}

/** A person in green, or a green tower with this height that rotates with the map. */
function addWalker(x: number, y: number) {
  const [width, height] = tall ? [24, tall] : [4, 20];
  const draw = (surface: CanvasRenderingContext2D) => {
    surface.fillStyle = 'lime';
    surface.fillRect(GPx(x, y) - width / 2, GPy(x, y) - height, width, height);
  };
  addP(x, y, draw, { height: tall });
}

function pixelAt([x, y]: Point, above = 0) {
  const { cam, zoom } = ZEZO;
  const left = Math.round((cam?.x ?? 0) + GPx(x, y) * zoom);
  return [left, Math.round((cam?.y ?? 0) + (GPy(x, y) - above) * zoom)] as const;
}

Object.assign(window, { city });
