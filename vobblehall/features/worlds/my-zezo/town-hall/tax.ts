import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { $, el } from '../../../../shared/elements.ts';
import { pts, timeUntil } from '../../../../shared/format.ts';

/** The coins that the people of the city pay once a day. */
export function showTax(box: HTMLElement, city: MyZezoCity) {
  const part = el('div');
  part.id = 'mctax';
  box.append(part);
  fill(part, city);
}

/** The score has changed, and with it what they pay. */
export function tellTax(city: MyZezoCity) {
  const part = $('mctax');
  if (part && part.dataset.told !== told(city)) fill(part, city);
}

function told({ tax, tax_ready }: MyZezoCity) {
  return `${tax} ${tax_ready}`;
}

function fill(part: HTMLElement, city: MyZezoCity) {
  const { tax, tax_ready, tax_next } = city;
  part.replaceChildren();
  part.dataset.told = told(city);
  if (tax_ready) {
    v3Btn(part, `🏛️ Collect tax: +${pts(tax)} coins`, (button) => collect(button, city), 'coin');
    return;
  }
  const wait = tax_next && `🏛️ Next tax (${pts(tax)} coins) in ${timeUntil(tax_next)}`;
  part.append(el('p', null, wait || '🏛️ Your people will pay you tax every day, once they have a home.'));
}

async function collect(button: HTMLButtonElement, city: MyZezoCity) {
  const said = (answer: { coins: number }) => `🏛️ +${pts(answer.coins)} coins tax from your city`;
  const paid = await zezoAct('empire_mycity_tax', {}, said, button);
  if (!paid) return;
  Object.assign(city, { tax_ready: false, tax_next: paid.next });
  refreshScreen('mycity');
}
