import { isRoad } from '../../../../records/plots.ts';
import { ON_THE_GROUND, UPRIGHT } from '../../../map/frame/layers.ts';
import { CUR } from '../../../map/light/light.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { v3Cell, v3Svc } from './services.ts';

export type LayerName = 'value' | 'poll' | 'safe';

declare module '../../../map/state.ts' {
  interface City {
    layer?: LayerName | null;
  }
}

const GREEN = '62,207,142';
const RED = '255,93,94';
const BLUE = '80,160,255';
/** The opacity of buildings while a layer is shown. */
const FADED_OPACITY = 0.3;

export const LAYERS: Record<LayerName, (x: number, y: number) => string | undefined> = {
  value(x, y) {
    const { value, poll } = cellOf(x, y);
    const worth = value - poll;
    if (worth > 0) return `rgba(${GREEN},${Math.min(0.55, 0.16 * worth + 0.1)})`;
    if (poll > 0) return `rgba(${RED},.35)`;
  },
  poll(x, y) {
    const { poll } = cellOf(x, y);
    if (poll > 0) return `rgba(150,90,40,${Math.min(0.6, 0.25 * poll + 0.15)})`;
  },
  safe(x, y) {
    const { safe, fire } = cellOf(x, y);
    if (safe && fire) return `rgba(${BLUE},.38)`;
    if (safe || fire) return `rgba(${BLUE},.18)`;
    if (tileAt(x, y)?.item) return `rgba(${RED},.28)`;
  },
};

/** Colours the ground by the chosen layer, and shows how far a new building would reach. */
export function v3Ground(surface: CanvasRenderingContext2D, { plots }: View) {
  const colourOf = ZEZO.layer && LAYERS[ZEZO.layer];
  if (!colourOf && !(ZEZO.preview && ZEZO.sel)) return;
  if (colourOf) coverGround(surface);
  for (const [x, y, sx, sy] of plots) {
    if (isRoad(x, y)) continue;
    const colour = reach(x, y) ?? colourOf?.(x, y);
    if (!colour) continue;
    diamond(surface, sx, sy, 0.96);
    surface.fillStyle = colour;
    surface.fill();
  }
}

export function install() {
  ON_THE_GROUND.v3Ground.after('map layers', v3Ground);
  UPRIGHT.standing.wrap('map layers', (draw) => (surface, view) => {
    surface.save();
    if (ZEZO.layer) surface.globalAlpha = FADED_OPACITY;
    draw(surface, view);
    surface.restore();
  });
}

/** Covers the green ground, on which the colours would be hard to see. */
function coverGround(surface: CanvasRenderingContext2D) {
  surface.save();
  surface.resetTransform();
  surface.fillStyle = CUR.night > 0.5 ? 'rgba(46,40,58,.8)' : 'rgba(240,231,214,.8)';
  surface.fillRect(0, 0, surface.canvas.width, surface.canvas.height);
  surface.restore();
}

function reach(x: number, y: number) {
  const { preview, sel } = ZEZO;
  if (!preview || !sel || Math.max(Math.abs(x - sel.x), Math.abs(y - sel.y)) > preview.r) return;
  return preview.ind ? 'rgba(160,90,40,.4)' : `rgba(${GREEN},.38)`;
}

const services = cachedPerCity(v3Svc);
const cells = cachedPerCity(() => new Map<number, ReturnType<typeof v3Cell>>());

/** Cached, as thousands of plots are visible, and hundreds of services reach them. */
function cellOf(x: number, y: number) {
  const cache = cells();
  const key = 1000 * x + y;
  const cell = cache.get(key) ?? v3Cell(services(), x, y);
  cache.set(key, cell);
  return cell;
}
