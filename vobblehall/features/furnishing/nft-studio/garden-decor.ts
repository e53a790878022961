/*
 * Lets players put their garden pieces on the spots of their village lot, in a section that loads
 * the owned NFTs when it is built. Every spot gets a list of the fitting works, and a choice there
 * goes through decorate, which compares the home as shown with a freshly loaded one before saving.
 * After each attempt the village is loaded again, as one edition's move can change what the other
 * spots should offer.
 */
import '../../../../page/look/furnishing/nft-studio.css';
import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import { vDecoSlots, vLot } from '../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../records/worlds/village/village.ts';
import { rpc } from '../../../core/backend.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { saveForm } from '../../../map/sync/forms.ts';
import { folded } from '../../../panel/folded.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { vLoad } from '../../worlds/village/state.ts';
import { oneOfEach } from './one-of-each.ts';
import { openTab } from './state.ts';

export function screen(card: HTMLElement, home: VillageHome) {
  const lot = vLot(home.id);
  if (!lot) return;
  const spots = vDecoSlots(lot).length;
  const title = `🌸 Garden decor (${home.deco.length}/${spots})`;
  folded(card, 'garden decor', title, (part) => void vDecoUI(part, home, spots));
}

async function vDecoUI(part: HTMLElement, home: VillageHome, spots: number) {
  const place = el('div', 'nftdecor');
  place.append(el('p', 'cnone', 'Loading…'));
  part.append(place);
  try {
    const { owned } = await rpc('empire_nft_mine');
    // Pieces hidden after reports can't be chosen, even if they are garden decor.
    const fitting = owned.filter(({ use, hidden }) => !hidden && (use === 'garden' || use === 'decor'));
    place.replaceChildren();
    if (!fitting.length) return offerStudio(place);
    // Spots count from 1, and the same number is sent as p_slot and compared with `s` in the saved
    // decor.
    for (let spot = 1; spot <= spots; spot++) addSpot(place, home, spot, fitting);
  } catch (error) {
    // vDecoUI appends a new container, so the one with the error has to go first.
    const retry = () => {
      place.remove();
      return vDecoUI(part, home, spots);
    };
    place.replaceChildren();
    showFailure(place, cErr(error), retry);
  }
}

function offerStudio(place: HTMLElement) {
  const hint = 'Make garden decor in the NFT Studio (type: Garden decor) or buy it from other players.';
  place.append(el('p', null, hint));
  v3Btn(place, '🖼️ NFT Studio', () => openTab('gallery'), 'ghost');
}

/** Returns one edition of each work: the one on this spot, or else preferably one that isn't shown anywhere. */
export function choicesFor(fitting: readonly OwnedNft[], currentId?: number) {
  // The lowest rank wins within a work, as oneOfEach keeps the first edition it meets. If #1 hangs
  // in the home (3), #2 stands in a garden (2) and #3 is free (1), the list offers #3, unless one
  // of the others is on this very spot (0).
  const rank = ({ id, garden, used }: OwnedNft) => {
    if (id === currentId) return 0;
    if (used) return 3;
    return garden === null ? 1 : 2;
  };
  return oneOfEach(fitting.toSorted((one, other) => rank(one) - rank(other)));
}

/**
 * Puts an edition on a garden spot, or clears the spot. Asks first if another device has changed it in the meantime.
 */
export function decorate(home: VillageHome, spot: number, chosen?: OwnedNft) {
  // `before` is what the player saw when choosing, and `read` fetches what is saved now. A
  // difference between them reveals a change from elsewhere. If the home is missing from the fresh
  // village, the one shown stands in for it.
  const before = decorAt(home, spot);
  const decor = { nft: chosen?.id ?? null, name: chosen ? nameOf(chosen) : '' };
  const read = async () => decorAt((await vLoad(true)).find(({ id }) => id === home.id) ?? home, spot);
  // Only the id is sent. The name is there for the question, where it tells the two versions
  // apart.
  const args = ({ nft }: typeof before) => ({ p_home: home.id, p_slot: spot, p_nft: nft });
  const form = { before, here: decor };
  const saving = { form, id: `${home.id},${spot}`, read, args, words: ['name'] as const };
  return saveForm('empire_gdeco_set', saving, () => '🌸 Garden updated');
}

function decorAt({ deco }: VillageHome, spot: number): { nft: number | null; name: string } {
  const piece = deco.find(({ s }) => s === spot);
  return piece ? { nft: piece.nft, name: nameOf(piece) } : { nft: null, name: '' };
}

function nameOf({ name, serial }: { name: string; serial: number }) {
  return `${name} #${serial}`;
}

function addSpot(place: HTMLElement, home: VillageHome, spot: number, fitting: readonly OwnedNft[]) {
  const current = home.deco.find(({ s }) => s === spot);
  const row = el('label', 'cfield');
  const choice = el('select');
  choice.append(new Option('— none —', ''));
  for (const piece of choicesFor(fitting, current?.nft))
    choice.append(new Option(nameOf(piece), String(piece.id), false, piece.id === current?.nft));
  choice.onchange = async () => {
    // Until the reload, the other spots would still offer this edition.
    place.inert = true;
    // The entry for no piece has an empty value, which Number turns into 0. As long as no edition
    // has that id, nothing is found and decorate clears the spot.
    const chosen = fitting.find((each) => each.id === Number(choice.value));
    // If nothing was saved, the list goes back to the piece it showed before.
    if (!(await decorate(home, spot, chosen))) choice.value = String(current?.nft ?? '');
    // A failed reload is ignored, so that the section still becomes usable again on the next line.
    await vLoad(true).catch(() => {});
    place.inert = false;
  };
  row.append(el('span', null, `Spot ${spot}`), choice);
  place.append(row);
}
