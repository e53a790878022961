/*
 * Lets the player put a work on their own empty plots in the city or on the island. `crPlaceStart`
 * stores the work in `CRPL`, suggests a parcel and shows it on the map. While `CRPL` is set, the
 * wrapped functions give the player's empty plots a card of their own, with a button for each size
 * that fits. `place` sends the choice, and both success and `cancel` empty `CRPL`, which brings
 * the usual cards back.
 */
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { isOwnShop, OWN_SHOPS } from '../../../../records/creations/on-maps.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { isPlacing } from '../../../map/controls/picking.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { tileCard, v5World, zezoDraw } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR, cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { toTile } from '../../../map/view/camera.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { openPanel } from '../../../panel/phone-panel.ts';
import { scrollToCard } from '../../../panel/scrolling/scroll-into-view.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow, emptyCard } from '../../land/card.ts';
import { markParcel, markWhilePointed } from '../../land/parcels/parcel-mark.ts';
import type { Parcel } from '../../land/parcels/parcel-plots.ts';
import { findLandAction } from '../../land/parcels/parcels.ts';
import { showPlot, showPlotAlone } from '../../land/show-plot.ts';
import { CRW } from '../state.ts';
import { confirmRemoval } from './changes.ts';
import { anyParcel, ownParcel, touchesRoad } from './own-parcels.ts';
import { REFUSALS } from './refusals.ts';

/** The work that the player is about to place. Houses fit both sizes. */
interface Placing extends Pick<CreationRecord, 'id' | 'kind' | 'name'> {
  /**
   * In order of preference, as the search for a parcel tries them from first to last.
   */
  sizes: readonly (2 | 3)[];
  isShop: boolean;
}

/**
 * Null while no work is being placed. The wrappers below then change nothing.
 */
let CRPL: Placing | null = null;

export function install() {
  Object.assign(CERR, REFUSALS);
  // Replaces everything that other features show for an empty plot.
  tileCard.wrap('placing a work', (inner) => () => {
    // Worlds 0 and 1 share the plots that a work can stand on. Elsewhere the usual card stays.
    const plot = CRPL && ZEZO.world < 2 && ZEZO.sel;
    if (CRPL && plot && isOwnEmpty(plot)) showCard(CRPL, plot);
    else inner();
  });
  selectPlot.wrap('placing a work', (inner) => (plot) => {
    // Other plots can still be looked at in the usual way. The order isn't cancelled by that.
    if (!CRPL || !isOwnEmpty(plot)) return inner(plot);
    ZEZO.sel = plot;
    tileCard();
    scrollToCard();
  });
  // While the player chooses a plot, taps on district names and passers-by select the plot below.
  isPlacing.wrap('placing a work', (inner) => (px, py) => {
    // The selected plot counts too: once the player looks at something else, names and passers-by
    // react to taps again.
    const isAsked = CRPL && ZEZO.world < 2 && ZEZO.sel && isOwnEmpty(ZEZO.sel);
    const plot = isAsked && toTile(px, py);
    return (plot && isOwnEmpty(plot)) || inner(px, py);
  });
}

function isOwnEmpty({ x, y }: Plot) {
  const tile = tileAt(x, y);
  return v3Mine(tile) && !tile?.item;
}

/** Suggests a place for a work, and lets the player choose another one. */
export function crPlaceStart({ id, name, kind, data }: CreationRecord) {
  // A house gets [3, 2]. Other works have one fixed size: [3] if `fp` is 3, and [2] for any other
  // value or none.
  const sizes = kind === 'house' ? ([3, 2] as const) : ([data.fp === 3 ? 3 : 2] as const);
  const parcel = anyParcel(sizes);
  // Puts the smaller size first for reading: [3, 2] becomes “2×2 or 3×3”. `map` returns a new
  // array, so `reverse` leaves `sizes` in its order.
  const sides = sizes
    .map((n) => `${n}×${n}`)
    .reverse()
    .join(' or ');
  if (!parcel) {
    const text = `This needs ${sides} empty plots of your own, side by side. Buy a parcel, then place it.`;
    // Looks for the smallest parcel that would do, so 2×2 for a house.
    toast(text, false, findLandAction(Math.min(...sizes)));
    return;
  }
  // Has to be set before the plot is shown, as the card for it depends on this.
  CRPL = { id, kind, name, sizes, isShop: kind === 'nft' && Boolean(data.fn) };
  CRW.close?.();
  if (ZEZO.world > 1) v5World(0, true);
  // The middle lies between plots for even sizes: a 2×2 parcel at x 10 has its middle at 10.5, a
  // 3×3 one at 11.
  const middle = (parcel.n - 1) / 2;
  showPlot(parcel, { middle: { x: parcel.x + middle, y: parcel.y + middle } });
  markParcel(parcel);
  openPanel();
  toast(
    kind === 'house'
      ? `🏡 Tap one of your empty plots: the house needs a ${sides} block of your own empty plots.`
      : `It can stand here. You can also tap another one of your empty plots (${sides}).`,
  );
}

function showCard(work: Placing, plot: Plot) {
  const card = emptyCard();
  if (!card) return;
  const header = el('header', 'cth');
  header.append(
    el('b', null, `🏡 Place "${work.name}"`),
    el('small', null, `Your ${work.kind === 'house' ? 'house' : 'work'} from the Builder Centre`),
  );
  card.append(header);
  // Sizes without a fitting parcel around this plot drop out, so a house can get two buttons, one
  // or none.
  const parcels = work.sizes.flatMap((n) => ownParcel(plot, n) ?? []);
  const [first] = parcels;
  markParcel(first ?? null);
  // With a parcel, only the shop can be refused, and the work can still be placed without it.
  // Without one, the text explains why there are no buttons.
  const refusal = first ? whyNoShop(work, first) : whyNot(work, plot);
  if (refusal) card.append(el('p', null, refusal));
  const row = buttonRow(card);
  for (const parcel of parcels) {
    // Judged for each parcel, as one may touch a road while another doesn't. The result is sent
    // along as `p_plain`.
    const isPlain = Boolean(whyNoShop(work, parcel));
    const size = `${parcel.n}×${parcel.n}`;
    const text = isPlain ? `Place on ${size}, without its shop` : `Place on ${size}`;
    const button = v3Btn(row, text, (pressed) => place(work, parcel, isPlain, pressed));
    markWhilePointed(button, parcel);
  }
  v3Btn(row, 'Cancel', cancel, 'ghost');
}

function whyNot({ sizes }: Placing, { x }: Plot) {
  // Only works that need 3×3 are refused on the island outright. Houses also fit 2×2, so they get
  // the general answer.
  if (x >= ISLAND && !sizes.includes(2))
    return 'On Zare Vurez there is no room for 3×3 plots. Place this one in the city.';
  const sides = sizes
    .map((n) => `${n}×${n}`)
    .reverse()
    .join(' or ');
  return `This plot is not inside a ${sides} block of your own empty plots. Buy a parcel next to it first.`;
}

/** Returns why the work can't open its shop there, or null. */
export function whyNoShop({ id, isShop }: Placing, parcel: Parcel) {
  if (!isShop) return null;
  // Leaves out the tile of this same work: moving a shop doesn't add another one to the count.
  const shops = Object.values(ZEZO.map).filter(
    (tile) => v3Mine(tile) && isOwnShop(tile.item) && tile.design?.cr !== id,
  );
  // The limit comes before the road, since a better parcel wouldn't help while it is reached.
  if (shops.length >= OWN_SHOPS) return cErr('biz_limit');
  return touchesRoad(parcel) ? null : cErr('no_road');
}

async function place(work: Placing, { x, y, n }: Parcel, p_plain: boolean, button: HTMLButtonElement) {
  if (!(await confirmRemoval(work))) return;
  const site = { p_id: work.id, p_x: x, p_y: y, p_size: n, p_plain };
  // Until the city is reloaded, the card would offer the same place again.
  const order = CRPL;
  CRPL = null;
  // Remembers where the player is before the request, to be compared after it.
  const isHere = placeChecker();
  const message =
    work.kind === 'house' ? '🏡 Your house stands here now!' : `🏙️ “${work.name}” stands here now!`;
  if (!(await zezoAct('empire_cr_place_tiles', site, message, button))) {
    // The action failed, so the work waits for a place again and the player can try another plot.
    CRPL = order;
    return;
  }
  markParcel(null);
  confetti();
  // The player has gone elsewhere during the request, so the map isn't moved under them.
  if (!isHere()) return;
  const middle = { x: x + (n - 1) / 2, y: y + (n - 1) / 2 };
  // Selects the parcel's last corner and centres on its middle: for 2×2 at (10, 10), plot (11, 11)
  // and the point (10.5, 10.5).
  showPlotAlone({ x: x + n - 1, y: y + n - 1 }, { middle });
}

/**
 * `CRPL` is emptied first, so that redrawing the card brings back the usual one for this plot.
 */
function cancel() {
  CRPL = null;
  markParcel(null);
  zezoDraw();
  tileCard();
}
