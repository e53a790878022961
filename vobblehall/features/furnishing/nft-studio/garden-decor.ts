import '../../../../page/look/furnishing/nft-studio.css';
import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import { vDecoSlots, vLot } from '../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../records/worlds/village/village.ts';
import { rpc } from '../../../core/backend.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { folded } from '../../../panel/folded.ts';
import { sayFailed, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { vLoad } from '../../worlds/village/state.ts';
import { oneOfEach } from './one-of-each.ts';
import { openTab } from './state.ts';

/** Lets players put their editions into an own garden in the Village. */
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
    const fitting = owned.filter(({ use, hidden }) => !hidden && (use === 'garden' || use === 'decor'));
    place.replaceChildren();
    if (!fitting.length) return offerStudio(place);
    for (let spot = 1; spot <= spots; spot++) addSpot(place, home, spot, fitting);
  } catch (error) {
    const again = () => {
      place.remove();
      return vDecoUI(part, home, spots);
    };
    place.replaceChildren();
    sayFailed(place, cErr(error), again);
  }
}

function offerStudio(place: HTMLElement) {
  const hint = 'Make garden decor in the NFT Studio (type: Garden decor) or buy it from other players.';
  place.append(el('p', null, hint));
  v3Btn(place, '🖼️ NFT Studio', () => openTab('gallery'), 'ghost');
}

/** Of each work what stands on a spot, else an edition that is shown nowhere. Others have to leave their place first. */
export function choicesFor(fitting: readonly OwnedNft[], here?: number) {
  const rank = ({ id, garden, used }: OwnedNft) => {
    if (id === here) return 0;
    if (used) return 3;
    return garden === null ? 1 : 2;
  };
  return oneOfEach(fitting.toSorted((one, other) => rank(one) - rank(other)));
}

function addSpot(place: HTMLElement, { id, deco }: VillageHome, spot: number, fitting: readonly OwnedNft[]) {
  const here = deco.find(({ s }) => s === spot);
  const row = el('label', 'cfield');
  const choice = el('select');
  choice.append(new Option('— none —', ''));
  for (const { id: nft, name, serial } of choicesFor(fitting, here?.nft))
    choice.append(new Option(`${name} #${serial}`, String(nft), false, nft === here?.nft));
  choice.onchange = async () => {
    // The other spots still offer what comes here now.
    place.inert = true;
    const wish = { p_home: id, p_slot: spot, p_nft: Number(choice.value) || null };
    if (!(await zezoAct('empire_gdeco_set', wish, '🌸 Garden updated')))
      choice.value = String(here?.nft ?? '');
    await vLoad(true).catch(() => {});
    place.inert = false;
  };
  row.append(el('span', null, `Spot ${spot}`), choice);
  place.append(row);
}
