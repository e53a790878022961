import type { ParkCatalogItem, ParkKind } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { toast } from '../../../../core/message.ts';
import { disableFor } from '../../../../panel/disabled-button.ts';
import { partsBar } from '../../../../panel/parts-bar.ts';
import { closePanel } from '../../../../panel/phone-panel.ts';
import { el } from '../../../../shared/elements.ts';
import { hand, openShelf, SHELVES, takeTool } from '../building/hand.ts';
import { gainsIn } from '../gains.ts';
import { pictureTile } from '../pictures.ts';
import { PARK } from '../state.ts';
import { costOf, whyNotBuild } from './prices.ts';

const HELP: Record<ParkKind, string> = {
  path: 'Start at the entrance (bottom of the map) and lay paths. Only rides and stalls that touch a connected path get guests.',
  ride: 'Rides earn ticket money. Put them next to a path.',
  stall: 'Food, drinks and services. Put them next to a path.',
  decor: 'Scenery makes the park nicer: a higher rating brings more guests.',
};

export function showCatalogue(body: HTMLElement, view: ParkView) {
  const open = hand.shelf ?? 'path';
  const part = el('section', 'pkcat');
  part.append(el('h4', 'cqh', 'Build'));
  partsBar(part, 'Build', SHELVES, open, openShelf);
  const tiles = el('div', 'cqs');
  const gain = gainsIn(view, PARK.byCode);
  tiles.append(...PARK.cat.filter(({ kind }) => kind === open).map((entry) => tileOf(entry, gain(entry))));
  part.append(el('p', null, HELP[open]), tiles);
  body.append(part);
}

function tileOf(entry: ParkCatalogItem, gain: number) {
  const { code, icon, name, about, fun, w, h } = entry;
  const tile = pictureTile(entry, costOf(entry), gain);
  const isInHand = PARK.tool === code;
  tile.ariaPressed = String(isInHand);
  tile.title = [about, fun && `fun ${fun}`, w * h > 1 && `${w}×${h}`].filter(Boolean).join(' · ');
  tile.onclick = () => {
    takeTool(isInHand ? null : code);
    if (isInHand) return;
    toast(`${icon} Tap the map to place: ${name}`);
    closePanel();
  };
  disableFor(tile, whyNotBuild(entry));
  return tile;
}
