import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { get, rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { cityKnown } from '../../../map/sync/loading.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { hasEarned } from '../../guide/celebrations.ts';
import { afterTaps } from '../../leisure/taps.ts';
import { bestParks } from './parks.ts';
import { hasPark, PARK, parkChanged, parkOpened } from './state.ts';

/** What guests and visitors have changed shows after so many milliseconds. */
const FRESH = 20_000;

/** Looking at somebody's park. Where another one is opened meanwhile, its answer comes too late and stays unseen. */
function lookAt(owner: string) {
  const last = noAnswer<ParkView>();
  return readerOf(last, () => afterTaps(() => rpc('empire_park_view', { p_handle: owner })), FRESH);
}

let look = lookAt('');
let catalogue: Promise<void> | undefined;

/** Reads the park on screen, and shows what is new there. Who has none of their own sees the best one. */
export async function pkLoad(force = false) {
  if (!PARK.owner && verified() && !hasEarned()) await cityKnown();
  if (!PARK.owner && !hasPark()) {
    const [best] = await bestParks();
    if (best && !PARK.owner) turnTo(best.owner);
  }
  const asked = look;
  const [view] = await Promise.all([asked(force), catalogueKnown()]);
  if (asked === look && view !== PARK.view) show(view);
}

/** From now on, this park is on screen. */
export function turnTo(owner: string) {
  look = lookAt(owner);
  Object.assign(PARK, { owner, view: null, tool: null, sel: null });
  parkChanged();
}

let askedAt = 0;

/** For each frame: a server that fails is left alone for a while, too. */
export function stayFresh() {
  if (Date.now() - askedAt < FRESH) return;
  askedAt = Date.now();
  pkLoad().catch(() => {});
}

function catalogueKnown() {
  catalogue ??= readCatalogue().catch((failure) => {
    catalogue = undefined;
    throw failure;
  });
  return catalogue;
}

async function readCatalogue() {
  const cat = await get<ParkCatalogItem[]>('empire_park_cat?select=*&order=sort');
  Object.assign(PARK, { cat, byCode: new Map(cat.map((entry) => [entry.code, entry])) });
}

function show(view: ParkView) {
  const isOther = !PARK.view;
  const selected = PARK.view?.items.find(({ id }) => id === PARK.sel);
  const stoodThere = standingIn(PARK.view);
  // With all that the player has done: what was refused is taken back.
  const wasShown = JSON.stringify(PARK.view);
  PARK.view = view;
  // What was built a moment ago has got its number.
  PARK.sel = view.items.find((item) => selected && isSame(item, selected))?.id ?? null;
  if (standingIn(view) !== stoodThere) parkChanged();
  if (JSON.stringify(view) !== wasShown) refreshScreen('park');
  if (isOther) parkOpened();
}

/** What the kept pictures show; the gate bears the park's name. */
function standingIn(view: ParkView | null) {
  return view && [view.name, ...view.items.map(({ code, x, y, rot }) => [code, x, y, rot].join())].join(' ');
}

export function isSame(one: ParkItem, other: ParkItem) {
  return one.id === other.id || (one.code === other.code && one.x === other.x && one.y === other.y);
}
