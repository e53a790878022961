/*
 * Builds the order board, where each order is either a truck with buttons or a road that shows
 * when the next truck comes. An order is on the road while its slot is in the shared departed set
 * or its waiting time has not run out. Delivering and skipping put the slot in that set right
 * away; readTrucks later loads the farm, empties the set and redraws, so that the board follows
 * the server's orders again.
 */
import { type FarmMe, type TruckOrder, truckRules } from '../../../../../records/worlds/village/farm.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { coins } from '../../../../panel/coins.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { rise } from '../../../../panel/rise.ts';
import { updateFilled } from '../../../../panel/updatable-parts.ts';
import { el } from '../../../../shared/elements.ts';
import { dur } from '../../../../shared/format.ts';
import { nextTime } from '../../../../shared/next-time.ts';
import { hasAll } from '../../../leisure/food.ts';
import { needChips } from '../../../leisure/food-parts.ts';
import { deliver, departed, readTrucks, skip, untilTruck } from './farming.ts';
import { offerMissing } from './missing.ts';

/** How long a truck drives away, in milliseconds. */
const DEPARTURE_MS = 800;

export function showTrucks(place: HTMLElement, { orders, done_today, cap }: FarmMe) {
  const title = el('h4', 'cqh', '🚚 Order board');
  title.append(el('small', null, ` ${done_today} / ${cap} today`));
  const isDone = done_today >= cap;
  const about = `Trucks wait for goods from your farm. Deliver an order for coins; a new truck comes right away. Skip one you can’t make: a new truck comes in ${truckRules.skipMinutes} minutes.`;
  place.append(title, el('p', 'cnote', about));
  // At the daily limit this line replaces all trucks and roads, so nothing more can be delivered
  // or skipped from here.
  if (isDone)
    return place.append(el('p', 'cnone', `All trucks of today are on their way. More come ${nextTime()}.`));
  place.append(
    ...orders.map((order) =>
      departed.has(order.slot) || untilTruck(order) ? roadOf(order) : truckBox(order),
    ),
  );
}

/** Shows when the next truck arrives. */
function roadOf(order: TruckOrder) {
  const box = el('section', 'cbox ctruck coming');
  box.append(el('b', null, 'Next truck'));
  // The order of a truck that has just left is still the old one, and its waiting time says
  // nothing about the next truck. The countdown has to wait for readTrucks.
  if (departed.has(order.slot)) return box;
  const left = el('small');
  box.append(left);
  everySecond(left, () => {
    const time = untilTruck(order);
    left.textContent = `⏳ ${dur(time / 1000)}`;
    // At 0 the order no longer counts as on the road, so the redraw puts a truck with buttons in
    // place of this box.
    if (!time) updateFilled();
  });
  return box;
}

function truckBox(order: TruckOrder) {
  const { need, reward } = order;
  const box = el('section', 'cbox ctruck');
  const words = el('div');
  words.append(el('b', 'gold', `+${coins(reward)}`), needChips(need));
  const row = el('div', 'crow');
  const isLoaded = hasAll(need);
  const button = v3Btn(row, 'Deliver', (pressed) => sendOff(box, pressed, order), isLoaded ? '' : 'ghost');
  button.disabled = !isLoaded;
  // The reward is the income to beat: buying the missing goods is offered only if the order still
  // brings more than they cost.
  if (!isLoaded) offerMissing(row, need, reward);
  const another = v3Btn(row, 'Skip', () => sendAway(order), 'ghost');
  another.title = `New truck in ${truckRules.skipMinutes} minutes`;
  box.append(itemIcon('car_delivery_px'), words, row);
  return box;
}

function sendOff(box: HTMLElement, button: HTMLButtonElement, order: TruckOrder) {
  if (!deliver(order)) return;
  // The box stays visible while the truck drives off, and a second press in that time would
  // deliver the same order again.
  button.disabled = true;
  sfx('cash');
  rise(button, `+${coins(order.reward)}`);
  toast(`🚚 Delivered! +${coins(order.reward)}`);
  box.classList.add('leaving');
  // Reading redraws the board, which would cut the departure short if it came at once.
  setTimeout(readTrucks, DEPARTURE_MS);
}

function sendAway(order: TruckOrder) {
  skip(order);
  toast(`New truck in ${truckRules.skipMinutes} minutes`);
  // Shows the road immediately, since skip has already marked the slot. The waiting time follows
  // when readTrucks has the new orders.
  updateFilled();
  void readTrucks();
}
