import { isGround, suitsZone } from '../../../records/buildings.ts';
import { CITY_ACCOUNT, type PlotTile } from '../../../records/city.ts';
import { ISLAND } from '../../../records/plots.ts';
import { hasDeed } from '../../../records/wallet/deeds.ts';
import { toast } from '../../core/message.ts';
import { addBackStep } from '../../core/overlays.ts';
import { updateHistory } from '../../core/page/browser-history.ts';
import { v9Ori } from '../../map/buildings/buildings.ts';
import { sizeOf } from '../../map/buildings/large-buildings.ts';
import { plotTap } from '../../map/controls/tap.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { v5ShowProfile, worldArrived } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { handBar } from '../../panel/hand-bar.ts';
import { v3Btn } from '../../panel/kit.ts';
import { closePanel } from '../../panel/phone-panel.ts';
import { V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { isFixed, itemOf, ownsEmptyPlot } from './building-rules.ts';
import { addToCard } from './card.ts';
import { actionRow } from './card-actions.ts';
import { findLandAction } from './parcels/parcels.ts';

/** Lets players rotate and move their buildings, and open the profile of any owner. */
export function install() {
  Object.assign(CERR, {
    move_blocked: 'No room there: every plot you move to must be yours and empty.',
    house_blocked: 'No room here: the house needs four of your own empty plots in a square.',
    cant_move: 'This building cannot be moved.',
    nothing_here: 'There is nothing to move on that plot.',
  });
  // A tap on a plot either moves the building or cancels the move.
  plotTap.after('moving', () => handBar(BAR));
  worldArrived.after('moving', stopMoving);
  addBackStep('moving', () => (ZEZO.moving ? stopMoving : undefined));
  addToCard('plot actions', (card, tile) => {
    const isMine = v3Mine(tile);
    const canChange = isMine && !isFixed(tile) && tile.item;
    if (canChange) {
      const row = actionRow(card, 'building');
      if (!isGround(tile.item ?? '')) v5Turn(row, tile);
      if (mayMove(tile)) v3Btn(row, '✋ Move', () => startMove(tile), 'ghost');
    }
    const profile = isMine ? '👤 My profile' : `👤 ${tile.handle}`;
    const group = canChange ? 'building' : 'owner';
    if (V3P.profile && tile.handle !== CITY_ACCOUNT)
      v3Btn(actionRow(card, group), profile, () => v5ShowProfile(tile.handle), 'ghost');
  });
}

/** Whether the player's building can be moved. Those on the island stay where they are. */
export function mayMove({ x, item }: PlotTile) {
  return Boolean(item && x < ISLAND && !hasDeed(item));
}

/** Adds buttons to rotate a building by a quarter, or to let it face the street again. */
export function v5Turn(row: HTMLElement, tile: PlotTile) {
  const turn = (p_rot: number | null, success: string) => (button: HTMLButtonElement) =>
    zezoAct('empire_rotate', { p_x: tile.x, p_y: tile.y, p_rot }, success, button);
  v3Btn(row, '↻ Turn', turn((v9Ori(tile) + 1) % 4, '↻ Turned'), 'ghost');
  if (tile.rot == null) return;
  // Placed last, so that the other buttons don't move.
  v3Btn(row, 'Face the street', turn(null, '🧭 Facing the street'), 'ghost').style.order = '1';
}

const BAR = 'movebar';

function stopMoving() {
  ZEZO.moving = null;
  handBar(BAR);
}

function startMove(tile: PlotTile) {
  const { x, y, design } = tile;
  if (!ownsEmptyPlot()) {
    const action = findLandAction(sizeOf(tile), (plot) => suitsZone(itemOf(tile.item ?? ''), plot.x, plot.y));
    return toast('Buy empty land first: the building can move there.', false, action);
  }
  ZEZO.moving = { x, y };
  const hint =
    design && sizeOf(tile) === 2
      ? 'Tap one of your plots: the house moves to the four plots there (all four must be yours and empty).'
      : 'Tap one of your empty plots to move it there.';
  const line = el('div', 'handline');
  line.append(el('span', null, hint));
  v3Btn(line, '✕ Cancel', stopMoving, 'ghost');
  handBar(BAR, [line]);
  // On phones, the panel covers the plots.
  closePanel();
  updateHistory();
}
