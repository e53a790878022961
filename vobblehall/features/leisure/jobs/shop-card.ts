import '../../../../page/look/leisure/everyday.css';
import type { PlotTile } from '../../../../records/city.ts';
import { GUESTS_PAY_MORE, menuRules } from '../../../../records/leisure/menus.ts';
import { rpc } from '../../../core/backend.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { isFixed } from '../../land/building-rules.ts';
import { refreshCard } from '../../land/card.ts';
import { plotAnswer } from '../../land/plot-answers.ts';
import { foodCatalogue, loadFood } from '../food.ts';
import { nextShiftTime, offerAt, readBoard } from './board.ts';
import { servesFood } from './menu.ts';
import { workAt } from './work.ts';

export function addToShop(card: HTMLElement, tile: PlotTile) {
  const code = tile.item ?? '';
  const isMine = v3Mine(tile);
  if (servesFood(code)) showMenu(card, tile, isMine && !isFixed(tile));
  const before = JSON.stringify(offerAt(tile));
  readBoard().then(
    () => JSON.stringify(offerAt(tile)) !== before && refreshCard(tile),
    () => {},
  );
  if (!isMine) offerWork(card, tile);
}

function offerWork(card: HTMLElement, tile: PlotTile) {
  const offer = offerAt(tile);
  if (!offer) return;
  const wait = nextShiftTime(offer);
  const text = wait ? `💼 Next shift: ${wait}` : `💼 Work a shift · +${coins(offer.wage)}`;
  // Below all others, as this button may appear late and would move them under the player's finger.
  const row = el('div', 'crow');
  card.append(row);
  v3Btn(row, text, (button) => workAt(offer, button), 'ghost').disabled = Boolean(wait);
}

function showMenu(card: HTMLElement, tile: PlotTile, isMine: boolean) {
  const menu = plotAnswer('menu', tile, (place) => rpc('empire_menu_of', place)) ?? [];
  const line = el('p', 'cnote');
  card.append(line);
  if (menu.length && !foodCatalogue.foods.length) {
    loadFood().then(
      () => refreshCard(tile),
      () => {},
    );
    return;
  }
  const dishes = menu
    .map(({ code, qty }) => {
      const { icon = '', name = code } = foodCatalogue.byCode.get(code) ?? {};
      return `${qty}× ${icon} ${name}`;
    })
    .join(', ');
  const { guestsAnHour } = menuRules;
  if (dishes) line.textContent = `🍽️ On the menu: ${dishes}`;
  else if (isMine)
    line.textContent = `Stock food and customers come in to eat: ${guestsAnHour} an hour, ${GUESTS_PAY_MORE}% above the Market Hall price.`;
  else line.remove();
}
