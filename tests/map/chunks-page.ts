import type { PlotTile } from '../../records/city.ts';
import * as standingSquares from '../../vobblehall/map/buildings/city-chunks.ts';
import { standTile } from '../../vobblehall/map/buildings/standing.ts';
import { addP, drawOneByOne, drawStanding } from '../../vobblehall/map/buildings/standing-order.ts';
import * as standingPicture from '../../vobblehall/map/buildings/standing-picture.ts';
import { withClock } from '../../vobblehall/map/clock.ts';
import { DAYENV, inLight } from '../../vobblehall/map/light/light.ts';
import { cachedLayer } from '../../vobblehall/map/pictures/cached-layer.ts';
import { drawCached, picturesChanged } from '../../vobblehall/map/pictures/cached-sprites.ts';
import * as picturesFirst from '../../vobblehall/map/pictures/pictures-first.ts';
import { isSmall, requestFullPages } from '../../vobblehall/map/pictures/small-pages.ts';
import { spr } from '../../vobblehall/map/pictures/sprite-drawing.ts';
import { SPR, sprLoad, sprLoad2, sprTick } from '../../vobblehall/map/pictures/sprites.ts';
import * as signatures from '../../vobblehall/map/plots/signatures.ts';
import { buildingsChanged, justBuilt } from '../../vobblehall/map/showing.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { GPx, GPy, GR, RD } from '../../vobblehall/map/view/projection.ts';
import { mRot, storeTurn } from '../../vobblehall/map/view/turns.ts';
import { viewOf } from '../../vobblehall/map/view/view.ts';
import { isZooming } from '../../vobblehall/map/view/zooming.ts';

type Surface = CanvasRenderingContext2D;

const canvas = document.getElementById('ccv') as HTMLCanvasElement;
const surface = canvas.getContext('2d', { willReadFrequently: true }) as Surface;
Object.assign(canvas, { width: 640, height: 360 });
/** Off-screen, pictures are fitted at once. On screen, slow machines first use unfitted ones. */
const unseen = Object.assign(document.createElement('canvas'), { width: 640, height: 360 }).getContext('2d', {
  willReadFrequently: true,
}) as Surface;
for (const feature of [signatures, picturesFirst, standingPicture, standingSquares]) feature.install();

const WORK = {};
let colour = '#c33';
standTile.after('a work', (onto, x, y, sx, sy) => {
  if (x !== 28 || y !== 29) return;
  const box = { left: -32, top: -60, width: 64, height: 40 };
  drawCached(onto, WORK, box, sx, sy, (copy, left, top) => {
    copy.fillStyle = colour;
    copy.fillRect(left - 32, top - 60, 64, 40);
  });
});

/** A green world with a red house that is blue in other rotations. Unpainted areas are yellow. */
const layWorld = cachedLayer(
  (onto) => {
    onto.fillStyle = 'lime';
    onto.fillRect(-1e4, -1e4, 2e4, 2e4);
    onto.fillStyle = mRot() ? 'blue' : 'red';
    onto.fillRect(80, 80, 40, 40);
  },
  (onto) => {
    onto.fillStyle = 'yellow';
    onto.fillRect(-1e4, -1e4, 2e4, 2e4);
  },
);

export const chunks = {
  /** The colours at these points of a small world, in world pixels, after `frames` drawings at this zoom. */
  world(zoom: number, turn: number, frames: number, points: readonly (readonly [number, number])[]) {
    ZEZO.zoom = zoom;
    storeTurn(ZEZO.world, turn);
    for (let frame = 0; frame < frames; frame++) {
      surface.setTransform(zoom, 0, 0, zoom, 0, 0);
      layWorld(surface, viewOf({ canvas, width: 640, height: 360 }, { x: 0, y: 0 }, 1));
    }
    storeTurn(ZEZO.world, 0);
    return points.map(([x, y]) =>
      [...surface.getImageData(x * zoom, y * zoom, 1, 1).data.slice(0, 3)].join(),
    );
  },
  /** Simulates a better picture of the work. */
  improve() {
    colour = '#33c';
    picturesChanged(new Set([WORK]));
  },
  /** Opens a city with sprites, and people on every third plot. */
  async open(plots: Partial<PlotTile>[]) {
    ZEZO.map = Object.fromEntries(plots.map((plot) => [`${plot.x},${plot.y}`, plot as PlotTile]));
    requestFullPages();
    await sprLoad();
    const pageOf = (code: string) => SPR.D[SPR.m.get(code)?.p ?? -1];
    const isHere = (code: string) => pageOf(code) !== undefined && !isSmall(pageOf(code));
    const codes = [...new Set(plots.map(({ item }) => item ?? 'lamp')), 't_round', 'kl_0', 'kp0_pz_0'];
    const behind = codes.map((code) => `${code}@b`).filter((code) => SPR.m.has(code));
    sprLoad2();
    while (![...codes, ...behind].every(isHere)) {
      inLight(DAYENV, sprTick);
      await new Promise((done) => setTimeout(done, 50));
    }
  },
  /**
   * Builds on a plot while everything else changes, too. Returns how many pixels have changed in the end, and how many
   * of them were still missing in some frame before.
   */
  async build(zoom: number, x: number, y: number, item: string) {
    Object.assign(GR, { r: 0, up: true });
    ZEZO.zoom = zoom;
    isZooming();
    const picture = async (frames: number) => {
      for (let frame = 0; frame < frames; frame++) {
        surface.resetTransform();
        surface.fillRect(0, 0, 640, 360);
        const camera = { x: 320 - GPx(x, y) * zoom, y: 180 - GPy(x, y) * zoom };
        surface.setTransform(zoom, 0, 0, zoom, camera.x, camera.y);
        const view = viewOf({ canvas, width: 640, height: 360 }, camera, 1);
        withClock(
          () => 1000,
          () => inLight(DAYENV, () => drawStanding(surface, view)),
        );
        if (frames > 1) await new Promise((done) => setTimeout(done, 20));
      }
      return surface.getImageData(0, 0, 640, 360).data;
    };
    const before = await picture(60);
    for (const tile of Object.values(ZEZO.map)) tile.level = 7;
    // By now, much of the city has been painted without the new building.
    buildingsChanged();
    await picture(2);
    chunks.change(`${x},${y}`, { item });
    justBuilt([{ x, y }]);
    const next: Uint8ClampedArray[] = [];
    for (let frame = 0; frame < 20; frame++) {
      next.push(await picture(1));
      await new Promise((done) => setTimeout(done, 20));
    }
    const whole = await picture(60);
    const differences = (other: Uint8ClampedArray) =>
      whole.filter((value, index) => Math.abs(value - (other[index] ?? 0)) > 40).length;
    return { changed: differences(before), missing: Math.max(...next.map(differences)) };
  },
  change(plot: string, to: Partial<PlotTile>) {
    Object.assign(ZEZO.map[plot] as PlotTile, to);
    buildingsChanged();
  },
  /** Simulates an update from the city: another player has built something with `size` plots along each side. */
  receiveUpdate(plot: string, item: string, size: number) {
    ZEZO.byCode = { [item]: { size } } as never;
    ZEZO.map = { ...ZEZO.map, [plot]: { ...(ZEZO.map[plot] as PlotTile), item } };
  },
  /**
   * How many pixels in a thousand differ between drawing by chunks and drawing plot by plot, after a number of frames.
   */
  async difference(x: number, y: number, turn = 0, frames = 30) {
    storeTurn(0, turn);
    Object.assign(GR, { r: turn, up: true });
    ZEZO.zoom = 1.5;
    const view = viewOf({ canvas, width: 640, height: 360 }, { x, y }, 1);
    const people = view.plots.flatMap(([px, py]) =>
      (px + 2 * py) % 3 ? [] : [[px + 0.4, py - 0.3] as const],
    );
    const draw = ([px, py]: readonly [number, number]) => {
      return (onto: Surface) => void spr(onto, 'kp0_pz_0', GPx(px, py), GPy(px, py));
    };
    const picture = (onto: Surface, paint: () => void) => {
      onto.resetTransform();
      onto.fillStyle = '#6a9';
      onto.fillRect(0, 0, 640, 360);
      onto.setTransform(1.5, 0, 0, 1.5, x, y);
      // A fixed time, so that smoke doesn't move between the drawings.
      withClock(
        () => 1000,
        () => inLight(DAYENV, paint),
      );
      return onto.getImageData(0, 0, 640, 360).data;
    };
    const movers = people.map((at) => ({ x: at[0], y: at[1], depth: RD(...at), height: 0, draw: draw(at) }));
    movers.sort((one, other) => one.depth - other.depth);
    const expected = picture(unseen, () => drawOneByOne(unseen, view, movers));
    isZooming();
    await new Promise((done) => setTimeout(done, 200));
    let actual = expected;
    for (let frame = 0; frame < frames; frame++)
      actual = picture(surface, () => {
        for (const at of people) addP(...at, draw(at));
        drawStanding(surface, view);
      });
    let different = 0;
    for (let index = 0; index < actual.length; index++)
      if (Math.abs((actual[index] ?? 0) - (expected[index] ?? 0)) > 40) different++;
    return (1000 * different) / actual.length;
  },
};

Object.assign(window, { chunks });
