import { blockOf, CN, DT, isRoad, LAND, zoneB } from '../../../../../records/plots.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { myRoad } from '../../../../map/ground/streets.ts';
import { drawPlaceName } from '../../../../map/labels/district-names.ts';
import { CUR } from '../../../../map/light/light.ts';
import { isPlaza, TH } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../../../map/state.ts';
import { GP } from '../../../../map/view/projection.ts';
import { mLP } from '../plot-drawing.ts';

/** Divides the ordinary blocks around Downtown into five quarters, each with its own name and ground. */
export function install() {
  groundTile.after('quarters', (surface, x, y, sx, sy) => {
    const quarter = qXY(x, y);
    if (!quarter || isRoad(x, y) || myRoad(x, y) || isPlaza(x, y) || CUR.w === 'snow') return;
    diamond(surface, sx, sy, 1);
    surface.fillStyle = QTR[quarter].tint;
    surface.fill();
    QTR[quarter].scatter?.(surface, x, y, sx, sy);
    diamond(surface, sx, sy, 1.002);
  });
  UPRIGHT.placeNames.after('names of the quarters', (surface, { zoom }) => {
    if (ZEZO.nolab || zoom < 0.5) return;
    for (const { name, at, heart } of Object.values(QTR)) {
      const [left, top] = GP(...at);
      const [x, y] = heart;
      drawPlaceName(surface, zezoT(name), [left, top + TH / 2], { size: 10, plot: { x, y } });
    }
  });
}

interface Quarter {
  name: string;
  at: readonly [x: number, y: number];
  /** The plot of its square or bank, which a tap on the name selects. */
  heart: readonly [x: number, y: number];
  tint: string;
  scatter?(surface: Surface, x: number, y: number, sx: number, sy: number): void;
}

const QTR = {
  fin: { name: 'FINANCIAL DISTRICT', at: [29, 27], heart: [38, 30], tint: 'rgba(140,190,255,.07)' },
  mkt: { name: 'MARKET STREET', at: [35, 19], heart: [35, 19], tint: 'rgba(255,190,90,.08)' },
  grn: {
    name: 'GREEN QUARTER',
    at: [51, 35],
    heart: [52, 35],
    tint: 'rgba(40,160,40,.1)',
    scatter: growFlowers,
  },
  art: {
    name: 'ARTS QUARTER',
    at: [19, 35],
    heart: [19, 35],
    tint: 'rgba(196,140,255,.07)',
    scatter: spillPaint,
  },
  old: { name: 'OLD TOWN', at: [35, 51], heart: [36, 51], tint: 'rgba(210,120,70,.08)' },
} satisfies Record<string, Quarter> as Record<'fin' | 'mkt' | 'grn' | 'art' | 'old', Quarter>;

/** Returns the quarter of a block. */
export function qOf(block: number) {
  if (block === DT || zoneB(block) !== 'zezo') return;
  const column = block % 9;
  const row = Math.floor(block / 9);
  if (column > 2 && column < 6 && row > 2 && row < 6) return 'fin';
  if (row === 2) return 'mkt';
  if (column === 6) return 'grn';
  return column === 2 ? 'art' : 'old';
}

const QUARTERS = Array.from({ length: 90 }, (_, block) => qOf(block));

function qXY(x: number, y: number) {
  return x < LAND && y < CN ? QUARTERS[blockOf(x, y)] : undefined;
}

function growFlowers(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (hsh(x, y) % 3) return;
  surface.fillStyle = '#ffd166';
  for (let flower = 0; flower < 5; flower++) {
    const dx = (hsh(x + flower, y + 3) % 80) / 100 - 0.4;
    const dy = (hsh(y + flower, x) % 80) / 100 - 0.4;
    surface.fillRect(...mLP(sx, sy, dx, dy), 1.4, 1.2);
  }
}

const PAINTS = ['rgba(255,95,135,.35)', 'rgba(80,170,255,.35)', 'rgba(255,200,60,.35)'];

function spillPaint(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (let drop = 0; drop < 3; drop++) {
    const dx = (hsh(3 * x + drop, y) % 70) / 100 - 0.35;
    const dy = (hsh(5 * y + drop, x) % 70) / 100 - 0.35;
    spot(surface, PAINTS[(hsh(x, y) + drop) % 3] as string, ...mLP(sx, sy, dx, dy), 3, 1.6);
  }
}
