import { homeAt, VO } from '../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../records/worlds/village/village.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';
import { tileCard, zezoPanel } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { openScreen } from '../../../panel/screens.ts';
import { readAfterTaps, syncAfterTaps } from '../../leisure/taps.ts';

export const VILLAGE = 2;
/** Milliseconds between checks for changes, while the player is on the map. */
const REFRESH_MS = 20_000;

/** All 24 homes. */
export const VIL = createAnswerCache<VillageHome[]>();

const readHomes = cachedReader(VIL, () => readAfterTaps(() => rpc('empire_village')), REFRESH_MS, {
  follows: ['village'],
  maxAge: 15 * REFRESH_MS,
});
let lastHomes = '';

/** Loads all homes with their gardens, and updates the screen after changes. */
export async function vLoad(force = false) {
  const homes = await readHomes(force);
  const now = JSON.stringify(homes);
  if (now !== lastHomes) {
    villageChanged();
    lastHomes = now;
    // Rebuilding the panel includes the card.
    if (openScreen() === 'village') zezoPanel();
    else if (ZEZO.world === VILLAGE) tileCard();
  }
  return homes;
}

let requestedAt = 0;

/** Called in every frame. Also waits between requests after a failure. */
export function refreshIfStale() {
  if (Date.now() - requestedAt < REFRESH_MS) return;
  requestedAt = Date.now();
  vLoad().catch(() => {});
}

export function homeOf(id: number) {
  return VIL.d?.find((home) => home.id === id);
}

export function ownHomes() {
  return VIL.d?.filter(({ mine }) => mine) ?? [];
}

/** Returns the lot that a plot belongs to. */
export function lotAt({ x, y }: Plot) {
  return homeAt(x - VO, y - VO);
}

export function selectedVillageLot() {
  return ZEZO.sel && ZEZO.world === VILLAGE ? lotAt(ZEZO.sel) : undefined;
}

/** Called when a home or garden has changed. The map shows the player's own changes before the server confirms them. */
export const villageChanged = slot(() => {
  lastHomes = '';
});

/** Draws the work that replaces a home, rotated by quarters. Returns false if there is nothing to draw. */
export const drawHomeWork = slot(
  (
    _surface: CanvasRenderingContext2D,
    _work: NonNullable<VillageHome['work']>,
    _x: number,
    _y: number,
    _quarters: number,
  ) => false,
);

/** Adds what else the owner can do with their home, below its garden. */
export const ownHomeCard = slot((_card: HTMLElement, _home: VillageHome) => {});

export function install() {
  clearOnPlayerChange('village', VIL);
  syncAfterTaps.after('village', () => VIL.d && vLoad(true));
}
