import { CITY_ACCOUNT, type PlotTile } from '../../../records/city.ts';
import { CN, plotKey } from '../../../records/plots.ts';
import { zezoT } from '../../core/language/language.ts';
import { slot } from '../../core/slot.ts';
import { sizeOf } from '../buildings/large-buildings.ts';
import { isHidden } from '../buildings/occlusion.ts';
import { tileAt } from '../plots/grid.ts';
import { v3Mine, v3Perks } from '../plots/identity.ts';
import { cachedPerCity } from '../plots/signatures.ts';
import { heightOn } from '../shapes/bulk.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, GR } from '../view/projection.ts';
import { isVisible, type View } from '../view/view.ts';
import { drawLabel, type Label } from './labels.ts';

declare module '../state.ts' {
  interface City {
    /** Hides the names of owners. */
    promo?: boolean;
  }
}

/** The box behind most names. */
const NAME_BOX = 'rgba(15,6,9,.72)';

/** The text before a player's name, the colour of a dot there, and the colour of the box. */
export const nameStyle = slot(
  (owner: Pick<PlotTile, 'handle' | 'debt'>): { before?: string; box?: string; dot?: string } => {
    if (v3Mine(owner)) return { box: 'rgba(232,65,66,.92)' };
    return { box: owner.debt ? 'rgba(120,10,10,.85)' : NAME_BOX };
  },
);

/** The colour of a player's name on a label whose middle is at `_x`. */
export const v3NameCol = slot(
  (_handle: string, _surface: Surface, _x: number, _width: number): string | CanvasGradient => '#fff',
);

interface Placed {
  tile: PlotTile;
  x: number;
  y: number;
  rotatedX: number;
  rotatedY: number;
}

/** The zoom from which the player's own name is shown, and all names. */
const OWN_NAME_FROM_ZOOM = 0.4;
const ALL_NAMES_FROM_ZOOM = 0.8;
/** Plots. Players who live closer to each other are neighbours. */
const NEIGHBOURS = 3;
/** CSS pixels by which a name moves up if there is no room for it, and how often it may do so. */
const LINE_HEIGHT = 18;
const MAX_LINES = 3;
/** The number of an owner's plots above which there may be room for the name. */
const MAX_PLOTS = 4;

/** Names the player, and the owner of the selected plot, before all others. */
export function drawOwnName(surface: Surface, view: View) {
  if (view.zoom < OWN_NAME_FROM_ZOOM || ZEZO.nolab || ZEZO.promo) return;
  const [first] = placed();
  if (first?.[0] && v3Mine(first[0].tile)) drawOwner(surface, view, first, MAX_LINES);
  const chosen = ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
  const land = chosen && placed().find(([dearest]) => dearest?.tile.handle === chosen.handle);
  if (land) drawOwner(surface, view, [...land.filter(({ tile }) => tile === chosen), ...land], MAX_LINES);
}

export function drawFriendNames(surface: Surface, view: View) {
  if (view.zoom < ALL_NAMES_FROM_ZOOM || ZEZO.nolab || ZEZO.promo) return;
  for (const land of placed()) {
    const owner = land[0]?.tile;
    if (v3Mine(owner)) continue;
    if (!owner || friendship(owner.handle) < 0) return;
    drawOwner(surface, view, land, MAX_LINES);
  }
}

/** Higher for closer friends, and negative for strangers. */
export function friendship(handle: string) {
  return friends().get(handle) ?? -1;
}

const friends = cachedPerCity(
  () => new Map((v3Perks().friends ?? []).toReversed().map((handle, index) => [handle, index])),
);

/** Shows each owner's name above one of the most expensive of their visible buildings, if there is room. */
export function drawOwnerNames(surface: Surface, view: View) {
  if (view.zoom < ALL_NAMES_FROM_ZOOM || ZEZO.nolab || ZEZO.promo) return;
  for (const land of placed()) drawOwner(surface, view, land);
}

function drawOwner(surface: Surface, view: View, land: readonly Placed[], lines = 1) {
  let sign: Label | undefined;
  let tried = 0;
  for (const { tile, x, y, rotatedX, rotatedY } of land) {
    const height = heightOf(tile);
    if (!isVisible(view, rotatedX, rotatedY) || isHidden(x, y, height)) continue;
    sign ??= ownerSign(tile);
    for (let line = 0; line < lines; line++)
      if (
        drawLabel(
          surface,
          { ...sign, plot: tile },
          rotatedX,
          rotatedY - height - (line * LINE_HEIGHT) / view.zoom,
        )
      )
        return;
    if (++tried === MAX_PLOTS) return;
  }
}

function ownerSign(owner: PlotTile) {
  const { clan, debt } = owner;
  return signOf(owner, `${clan ? ` [${clan}]` : ''}${debt ? ` · ${zezoT('debt')}` : ''}`);
}

/** The plots of each owner, most expensive first. Owners are sorted by how much they matter to the player. */
const owners = cachedPerCity(() => {
  const lands = new Map<string, PlotTile[]>();
  for (const tile of Object.values(ZEZO.map)) {
    if (!tile.handle || tile.handle === CITY_ACCOUNT || tile.x >= CN) continue;
    const land = lands.get(tile.handle);
    if (land) land.push(tile);
    else lands.set(tile.handle, [tile]);
  }
  const all = [...lands.values()];
  for (const land of all) land.sort((one, other) => costOf(other) - costOf(one));
  const ownLand = all.find(([dearest]) => v3Mine(dearest)) ?? [];
  const around = new Set(ownLand.flatMap(plotsAround));
  const ranked = all.map((land) => ({
    land,
    rank: land === ownLand ? Number.POSITIVE_INFINITY : closeness(land, around),
  }));
  ranked.sort((one, other) => other.rank - one.rank || costOf(other.land[0]) - costOf(one.land[0]));
  return ranked.map(({ land }) => land.map(placeOf));
});

function closeness(land: readonly PlotTile[], around: ReadonlySet<string>) {
  const friend = friendship(land[0]?.handle ?? '');
  if (friend >= 0) return 3 + friend;
  if (land[0]?.clan && land[0].clan === ZEZO.me?.clan?.tag) return 2;
  return Number(land.some(({ x, y }) => around.has(plotKey(x, y))));
}

function plotsAround({ x, y }: PlotTile) {
  const steps = Array.from({ length: 2 * NEIGHBOURS + 1 }, (_, step) => step - NEIGHBOURS);
  return steps.flatMap((dx) => steps.map((dy) => plotKey(x + dx, y + dy)));
}

const turned = cachedPerCity(() => new Map<number, Placed[][]>());

/** The owners' plots, with their positions after rotation. */
function placed() {
  const cached = turned().get(GR.r);
  if (cached) return cached;
  const lands = owners().map((land) =>
    land.map((place) => ({ ...place, rotatedX: GPx(place.x, place.y), rotatedY: GPy(place.x, place.y) })),
  );
  turned().set(GR.r, lands);
  return lands;
}

function costOf(tile: PlotTile | undefined) {
  return (tile?.item && ZEZO.byCode[tile.item]?.cost) || 0;
}

function placeOf(tile: PlotTile) {
  const back = (sizeOf(tile) - 1) / 2;
  return { tile, x: tile.x - back, y: tile.y - back };
}

/** The height of the name above the ground, in world pixels. */
export function heightOf(tile: PlotTile) {
  return Math.max(24, heightOn(tile) + 22);
}

export function signOf(owner: Pick<PlotTile, 'handle' | 'debt'>, more = ''): Label {
  const { handle } = owner;
  const { before = '', ...style } = nameStyle(owner);
  return {
    text: before + handle + more,
    names: handle,
    font: '600 11px "DM Sans", sans-serif',
    ink: (surface, middle, width) => v3NameCol(handle, surface, middle, width),
    ...style,
  };
}
