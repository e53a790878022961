import { type BuildJob, buildMinutes } from '../../../records/building-time.ts';
import { upgradeCost } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { sizeOf } from '../buildings/large-buildings.ts';
import { tileAt } from '../plots/grid.ts';
import { buildingsChanged, justBuilt, tileCard, zezoDraw } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';

/** A plot, what is built there, its rotation, its upgrades, and the plot that it moves to. */
interface Arguments {
  p_x?: number;
  p_y?: number;
  p_item?: string;
  p_rot?: number | null;
  p_upg?: number | undefined;
  p_tx?: number;
  p_ty?: number;
}

/** Shows a change of a building before the new map is loaded. Returns false if that isn't possible. */
export function zezoQuick(action: string, args: Arguments) {
  try {
    if (!change(action, args)) return false;
    const plots = plotsOf(args);
    buildingsChanged();
    justBuilt(plots);
    zezoDraw();
    if (plots.some(({ x, y }) => x === ZEZO.sel?.x && y === ZEZO.sel.y)) tileCard();
    return true;
  } catch (error) {
    console.error(action, error);
    return false;
  }
}

export function plotsOf({ p_x, p_y, p_tx, p_ty }: Arguments): Plot[] {
  return [at(p_x, p_y), at(p_tx, p_ty)].filter((plot) => plot !== null);
}

function change(action: string, { p_x, p_y, p_item, p_rot, p_upg, p_tx, p_ty }: Arguments) {
  const tile = at(p_x, p_y);
  if (!tile) return false;
  if (BUILD_ACTIONS.has(action) && p_item) {
    tile.item = p_item;
    tile.built_at ||= new Date(cityNow()).toISOString();
    tile.job = siteOf(tile, p_item, action !== 'empire_build_for');
    return true;
  }
  const item = ZEZO.byCode[tile.item ?? ''];
  if (action === 'empire_upgrade' && item && p_upg) {
    const cost = upgradeCost(item, tile.upg ?? 0, p_upg);
    // The map may have been reloaded since, and include the upgrade.
    if (cost) Object.assign(tile, { upg: p_upg, job: jobFor(tile, 'upgrade', buildMinutes(cost), true) });
    return cost > 0;
  }
  if (action === 'empire_rotate') {
    tile.rot = p_rot ?? null;
    return true;
  }
  if (action === 'empire_sell_building' && sizeOf(tile) === 1) {
    const { x, y, handle } = tile;
    Object.assign(tile, building({ x, y, handle, item: null }), { job: undefined });
    return true;
  }
  const target = action === 'empire_move' && sizeOf(tile) === 1 && at(p_tx, p_ty);
  if (!target) return false;
  const moved = building(tile);
  Object.assign(tile, building(target));
  Object.assign(target, moved);
  return true;
}

const BUILD_ACTIONS = new Set(['empire_build', 'empire_bank_mortgage', 'empire_build_for']);

/** Buildings appear when they are finished. The player's first shop opens immediately. */
function siteOf(tile: PlotTile, code: string, isOwn: boolean) {
  const { kind, cost = 0 } = ZEZO.byCode[code] ?? {};
  const minutes = isOwn && kind === 'biz' && !ZEZO.me?.earned ? 0 : buildMinutes(cost);
  return jobFor(tile, 'build', minutes, isOwn);
}

function jobFor(
  { x, y }: PlotTile,
  kind: BuildJob['kind'],
  minutes: number,
  isOwn: boolean,
): BuildJob | undefined {
  if (!minutes) return;
  const now = cityNow();
  const ready_at = new Date(now + 60_000 * minutes).toISOString();
  return { x, y, kind, started_at: new Date(now).toISOString(), ready_at, mine: isOwn };
}

function at(x = Number.NaN, y = Number.NaN) {
  return tileAt(x, y);
}

/** The fields that belong to the building, not to the plot. */
function building(tile: PlotTile) {
  const { item, rot, skin, design, designer, custom_cost, upg, built_at, damaged_at, damage_kind } = tile;
  return { item, rot, skin, design, designer, custom_cost, upg, built_at, damaged_at, damage_kind };
}
