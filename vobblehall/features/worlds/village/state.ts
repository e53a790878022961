import { homeAt, VO } from '../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../records/worlds/village/village.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';
import { tileCard, zezoPanel } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { openScreen } from '../../../panel/screens.ts';
import { afterTaps, tapsEnded } from '../../leisure/taps.ts';

export const VILLAGE = 2;
/** While somebody is there, what neighbours plant shows after so many milliseconds. */
const FRESH = 20_000;

/** The 24 homes, as the server last told of them. */
export const VIL = noAnswer<VillageHome[]>();

const readHomes = readerOf(VIL, () => afterTaps(() => rpc('empire_village')), FRESH, {
  follows: ['village'],
  lasts: 15 * FRESH,
});
let shown = '';

/** Reads who lives where and what grows there, and shows what is new. */
export async function vLoad(force = false) {
  const homes = await readHomes(force);
  const now = JSON.stringify(homes);
  if (now !== shown) {
    villageChanged();
    shown = now;
    // The card is a part of the panel.
    if (openScreen() === 'village') zezoPanel();
    else if (ZEZO.world === VILLAGE) tileCard();
  }
  return homes;
}

let askedAt = 0;

/** For each frame: a server that fails is left alone for a while, too. */
export function stayFresh() {
  if (Date.now() - askedAt < FRESH) return;
  askedAt = Date.now();
  vLoad().catch(() => {});
}

export function homeOf(id: number) {
  return VIL.d?.find((home) => home.id === id);
}

export function ownHomes() {
  return VIL.d?.filter(({ mine }) => mine) ?? [];
}

/** The lot that a plot belongs to, as the main city counts plots. */
export function lotAt({ x, y }: Plot) {
  return homeAt(x - VO, y - VO);
}

/** The lot that the player has tapped. */
export function selectedVillageLot() {
  return ZEZO.sel && ZEZO.world === VILLAGE ? lotAt(ZEZO.sel) : undefined;
}

/** Somebody has moved, planted or harvested: the map shows it, until the server tells what has come of it. */
export const villageChanged = slot(() => {
  shown = '';
});

/** Draws the work that stands in place of a home, seen turned by some quarters; false while there is nothing to draw. */
export const drawHomeWork = slot(
  (
    _surface: CanvasRenderingContext2D,
    _work: NonNullable<VillageHome['work']>,
    _x: number,
    _y: number,
    _quarters: number,
  ) => false,
);

/** What else its owner can do with a home, below its garden. */
export const ownHomeCard = slot((_card: HTMLElement, _home: VillageHome) => {});

export function install() {
  forgetWithPlayer('village', VIL);
  tapsEnded.after('village', () => VIL.d && vLoad(true));
}
