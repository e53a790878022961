/*
 * Puts a player's house into the Village or onto a Korl Lakes lot, opens the lakes builder with a
 * work, and takes placed works back. The placing functions load the current state, let the player
 * choose a home or a lot, ask for confirmation, send the action and then load again before showing
 * the result. `CRW.close` tells them whether the Builder Centre is still open, since the player
 * can leave it during any of these waits.
 */
import { crCat } from '../../../../records/creations/categories.ts';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { lkLot } from '../../../../records/worlds/lakes/layout.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast, toastImportant } from '../../../core/message.ts';
import { v5World } from '../../../map/showing.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { ask, askChoice } from '../../../shared/ask.ts';
import { showPlot } from '../../land/show-plot.ts';
import { KORL_LAKES, LK, lkData, lkEditor, lkLoad, middleOfLot } from '../../worlds/lakes/state.ts';
import { homeName, vGoHome, villageOf } from '../../worlds/village/gardens/home-card.ts';
import { ownHomes, VIL, VILLAGE, vLoad } from '../../worlds/village/state.ts';
import { CRW, crLoad } from '../state.ts';
import { confirmRemoval, lossWarning } from './changes.ts';
import { REFUSALS } from './refusals.ts';

export function install() {
  Object.assign(CERR, REFUSALS);
}

/** Replaces the player's home in the Village with a house that they own. */
export async function crPlaceVillage(work: CreationRecord, button: HTMLButtonElement) {
  // A failed load is not fatal by itself: if an earlier one has filled `VIL.d`, the player can go
  // on with that.
  await vLoad(true).catch(() => {});
  if (!VIL.d) return refuse('try_again');
  const homes = ownHomes();
  if (!homes.length)
    return toast('You have no Village home yet.', false, {
      text: 'Visit the Village',
      press: () => closeAndShow(() => v5World(VILLAGE)),
    });
  const home = await chooseOne(
    'Which Village home?',
    homes.map((one) => ({ value: one.id, title: homeName(one), text: villageOf(one) ?? '' })),
  );
  // `null` means that the player didn't choose. The removal is confirmed only after the choice, so
  // nothing is asked in vain.
  if (home === null || !(await confirmRemoval(work))) return;
  const message = '🏡 Your house stands in the Village now!';
  if (!(await zezoAct('empire_cr_place_vhome', { p_id: work.id, p_home: home }, message, button))) return;
  // The house stands there already, so a failed reload must not stop the celebration.
  await vLoad(true).catch(() => {});
  confetti();
  // The player may have closed the Builder Centre in the meantime.
  if (CRW.close) closeAndShow(() => vGoHome(home));
}

export async function crPlaceLakes(work: CreationRecord, button: HTMLButtonElement) {
  const lot = await ownLot();
  if (!lot) return;
  const title = `Place “${work.name}” on lot ${lot}?`;
  const loss = await lossWarning(work);
  // Either warning can be empty. Filtering keeps a blank line out of the question.
  const text = [loss, replacementWarning(lot, work)].filter(Boolean).join('\n');
  if (!(await ask({ title, text, yes: 'Place' }))) return;
  const message = '🏡 Your house stands at Korl Lakes';
  if (!(await zezoAct('empire_cr_place_house', { p_id: work.id, p_lot: lot }, message, button))) return;
  await lkLoad(true).catch(() => {});
  const place = lkLot(lot);
  confetti();
  if (!place || !CRW.close) return;
  const middle = middleOfLot(place);
  // A plot needs whole coordinates, but the view is centred on the exact middle: a middle at x
  // 12.5 selects plot 12 and still centres on 12.5.
  closeAndShow(() => showPlot({ x: Math.floor(middle.x), y: Math.floor(middle.y) }, { zoom: 0.8, middle }));
}

/**
 * Tells what happens to the house that stands on the lot now. An empty lot, or one whose house
 * comes from this same work, needs no warning. Without a number in `placed`, the present design
 * returns later. Otherwise a placed house is replaced, and changes made to it are mentioned too.
 */
function replacementWarning(lot: number, work: CreationRecord) {
  const { design, placed, changed } = lkData(lot) ?? {};
  if (!design || changed === work.id) return '';
  if (typeof placed !== 'number') return 'What stands there now comes back when you take this one away.';
  const loss = changed ? ' What you changed on that one would be gone.' : '';
  return `It takes the place of a house that you have placed there.${loss}`;
}

/** Opens the builder for the player's house, with the work selected. */
export async function showAtHome(work: CreationRecord) {
  const lot = await ownLot();
  // The lot is chosen while the Centre is open. If it was closed meanwhile, the player has moved
  // on, and the builder must not open.
  if (!lot || !CRW.close) return;
  CRW.close();
  const isThing = crCat(work) === 'object';
  lkEditor(lot, { id: work.id, isThing });
  // Stays visible, as the builder also shows a message when it opens.
  toastImportant(
    isThing ? `Tap a spot inside to put “${work.name}” there.` : `Tap a wall to hang “${work.name}” there.`,
  );
}

/** Lets the player choose one of their lots. Returns null if they have none, or don't choose. */
async function ownLot() {
  // As with the Village, an older state in `LK.d` is good enough if this load fails.
  await lkLoad(true).catch(() => {});
  if (!LK.d) {
    refuse('try_again');
    return null;
  }
  const lots = LK.d.lots.filter(({ mine }) => mine);
  if (lots.length)
    return chooseOne(
      'On which lot?',
      lots.map(({ id, design }) => ({
        value: id,
        title: `Lot ${id}`,
        text: design ? 'A house stands there' : 'Empty',
      })),
    );
  toast('Buy a lot at Korl Lakes first.', false, {
    text: 'Fly there',
    press: () => closeAndShow(() => v5World(KORL_LAKES)),
  });
  // The message offers the trip to the lakes, so callers only have to stop on null.
  return null;
}

/**
 * Asks only when there is a real choice: a single entry is returned at once. Callers handle the
 * empty list themselves, with a message of their own.
 */
async function chooseOne(title: string, choices: Parameters<typeof askChoice<number>>[1]) {
  const [only] = choices;
  return only && choices.length === 1 ? only.value : askChoice({ title }, choices);
}

/**
 * Leaves the Builder Centre before showing something on a map. The panel is closed a second time
 * because `show` may open it again, and the map should be in view at the end.
 */
function closeAndShow(show: () => void) {
  CRW.close?.();
  closePanel();
  show();
  closePanel();
}

export async function takeBack(work: CreationRecord, button: HTMLButtonElement) {
  if (!(await confirmRemoval(work))) return;
  const message = '↶ Taken back. You can place it again at any time.';
  if (!(await zezoAct('empire_cr_take_back', { p_id: work.id }, message, button))) return;
  // The work may have stood on any of the maps, so the Village and the lakes are loaded again
  // along with the creations, before the Centre is rendered.
  await Promise.all([crLoad(), vLoad(true).catch(() => {}), lkLoad(true).catch(() => {})]);
  CRW.render?.();
}
