import type { StaticObject } from '../../vobblehall/map/buildings/static-objects.ts';
import * as picking from '../../vobblehall/map/controls/picking.ts';
import { mapTap, plotTap } from '../../vobblehall/map/controls/tap.ts';
import * as frame from '../../vobblehall/map/frame/frame.ts';
import { WORLDS } from '../../vobblehall/map/frame/layers.ts';
import { drawLabel, type Label } from '../../vobblehall/map/labels/labels.ts';
import { SPR } from '../../vobblehall/map/pictures/sprites.ts';
import type { Surface } from '../../vobblehall/map/shapes/paint.ts';
import { zezoDraw } from '../../vobblehall/map/showing.ts';
import { type Plot, ZEZO } from '../../vobblehall/map/state.ts';
import { addWorld, KORL_ZEZO } from '../../vobblehall/map/worlds.ts';

type Box = readonly [left: number, top: number, width: number, height: number];

let last = '';
/** Scales at which the map and its objects were drawn. */
const scales = new Set<number>();

function thing(depth: number, box: Box, plot?: Plot): StaticObject {
  const draw = (surface: Surface) => {
    scales.add(surface.getTransform().a);
    surface.fillRect(...box);
  };
  return { depth, x: 0, y: 0, wide: 50, tall: 100, ...(plot && { plot }), draw };
}

/** The tower covers a part of the hut, and the tree a part of the tower. */
const standing = () => [
  thing(3, [-10, -30, 60, 30]),
  thing(2, [-20, -90, 40, 90], { x: 22, y: 22 }),
  thing(1, [-50, -40, 100, 40], { x: 11, y: 11 }),
];

function hang(surface: Surface, y: number, answer: Pick<Label, 'plot' | 'open'>) {
  drawLabel(surface, { text: 'A SIGN', font: '11px sans', ink: '#fff', ...answer }, 0, y);
}

WORLDS.set(1, {
  map(surface) {
    scales.add(surface.getTransform().a);
    if (ZEZO.nolab) return;
    hang(surface, -50, { plot: { x: 33, y: 33 } });
    hang(surface, -110, {
      open: () => {
        last = 'somebody';
      },
    });
  },
  standing,
});
addWorld({ ...KORL_ZEZO, number: 1, cellAt: (x, y) => ({ x, y }) });
frame.install();
picking.install();
plotTap.wrap('test', () => ({ x, y }) => {
  last = x < 10 ? 'the ground' : `${x},${y}`;
});
SPR.ok = true;
Object.assign(ZEZO, { world: 1, zoom: 1, cam: { x: 300, y: 200 } });

export const map = {
  draw: zezoDraw,
  ZEZO,
  scales: () => [...scales],
  /** Returns what a tap selects or opens at this distance from the middle, in world pixels. */
  tap(x: number, y: number) {
    const { cam } = ZEZO;
    last = 'nothing';
    if (cam) mapTap(cam.x + x, cam.y + y);
    return last;
  },
};

Object.assign(window, { map });
