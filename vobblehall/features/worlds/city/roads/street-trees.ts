import { v4Stand } from '../../../../map/buildings/standing.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { mLP } from '../plot-drawing.ts';
import { type RoadKind, roadKind } from '../road-kinds.ts';
import { mBoat } from '../water/boat.ts';

/** Draws trees between the lanes and on roundabouts, and boats along the quays. */
export function install() {
  v4Stand.after('street trees', (surface, x, y, sx, sy) => {
    const kind = roadKind(x, y);
    const h = hsh(x, y);
    if (kind === 'canal') moorBoat(surface, sx, sy, h);
    const plant = kind && PLANTS.get(x === 39 && y === 31 ? 'statue' : kind);
    if (!plant?.grows(h)) return;
    const { code, scale, shape, shapeScale } = plant;
    if (!spr(surface, code, sx, sy, scale)) tree(surface, sx, sy, shape, shapeScale);
  });
}

interface Plant {
  code: string;
  scale: number;
  /** The tree to draw until the sprite is loaded. */
  shape: number;
  shapeScale: number;
  grows(h: number): boolean;
}

const always = () => true;
const isEven = (h: number) => h % 2 === 0;
const PLANTS = new Map<RoadKind | 'statue', Plant>([
  ['ave', { code: 't_round', scale: 0.42, shape: 0, shapeScale: 0.5, grows: (h) => h % 3 > 0 }],
  ['ring', { code: 't_bush', scale: 0.5, shape: 2, shapeScale: 0.45, grows: isEven }],
  ['blvd', { code: 't_palm', scale: 0.5, shape: 1, shapeScale: 0.5, grows: isEven }],
  ['round', { code: 't_round', scale: 0.5, shape: 0, shapeScale: 0.6, grows: always }],
  ['statue', { code: 'statue', scale: 0.38, shape: 0, shapeScale: 0.6, grows: always }],
]);

function moorBoat(surface: Surface, sx: number, sy: number, h: number) {
  if (h >= 230) return;
  mBoat(surface, ...mLP(sx, sy, (h % 60) / 100 - 0.3, h % 2 ? -0.17 : 0.17), h);
}
