import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { $, el } from '../../../../shared/elements.ts';
import { pts, timeUntil } from '../../../../shared/format.ts';

export function showTax(box: HTMLElement, city: MyZezoCity) {
  const part = el('div');
  part.id = 'mctax';
  box.append(part);
  fill(part, city);
}

export function updateTax(city: MyZezoCity) {
  const part = $('mctax');
  if (part && part.dataset.told !== stateOf(city)) fill(part, city);
}

function stateOf(city: MyZezoCity) {
  return `${city.tax} ${isTaxDue(city)}`;
}

/** Computed from the time, as a page may stay open overnight. */
export function isTaxDue({ tax, tax_next }: Pick<MyZezoCity, 'tax' | 'tax_next'>) {
  return tax > 0 && (!tax_next || Date.parse(tax_next) <= cityNow());
}

function fill(part: HTMLElement, city: MyZezoCity) {
  const { tax, tax_next } = city;
  part.replaceChildren();
  part.dataset.told = stateOf(city);
  if (isTaxDue(city)) {
    v3Btn(part, `🏛️ Collect tax: +${pts(tax)} coins`, (button) => collect(button, city), 'coin');
    return;
  }
  const line = el('p', null, '🏛️ Your people will pay you tax every day, once they have a home.');
  part.append(line);
  if (!tax || !tax_next) return;
  everySecond(line, () => {
    if (isTaxDue(city)) fill(part, city);
    else line.textContent = `🏛️ Next tax (${pts(tax)} coins) in ${timeUntil(tax_next)}`;
  });
}

async function collect(button: HTMLButtonElement, city: MyZezoCity) {
  const success = (answer: { coins: number }) => `🏛️ +${pts(answer.coins)} coins tax from your city`;
  const paid = await zezoAct('empire_mycity_tax', {}, success, button);
  if (!paid) return;
  Object.assign(city, { tax_ready: false, tax_next: paid.next });
  refreshScreen('mycity');
}
