import { canTurn, type ParkCatalogItem } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { setPrice, turn } from '../building/build.ts';
import { handChanged, selectItem, takeTool } from '../building/hand.ts';
import { askPrice, askRemove } from '../building/questions.ts';
import { incomeOf } from '../gains.ts';
import { type RideRating, rideRating } from '../ride-rating.ts';
import { PARK } from '../state.ts';
import { measure } from './measure.ts';

const CHOICES = {
  ride: [0, 2, 5, 8, 12, 20, 30, 45, 60],
  stall: [0, 3, 5, 8, 12, 18, 25, 40],
};

export function showTool(body: HTMLElement, { icon, name, about, w, h, fun }: ParkCatalogItem) {
  const box = v3Box(body, `🔨 Placing: ${icon} ${name}`, 'warm');
  const facts = [about, fun && `fun ${fun}`, w * h > 1 && `${w}×${h}`].filter(Boolean).join(' · ');
  const text =
    'Tap an empty spot on the map to build it. Green = fits, red = no room. Tap a building that is already there to select it instead.';
  box.append(el('small', null, facts), el('p', null, text));
  v3Btn(box, '✓ Done building', () => takeTool(null), 'ghost');
}

export function showSelected(body: HTMLElement, { items }: ParkView, item: ParkItem, entry: ParkCatalogItem) {
  const { icon, name, kind, w, h } = entry;
  const isPriced = kind === 'ride' || kind === 'stall';
  const box = v3Box(body, `Selected: ${icon} ${name}`, 'warm');
  const price = isPriced && `Price per guest: ${coins(item.price)}`;
  const facing = item.rot ? 'Turned' : 'Facing the normal way';
  box.append(el('small', null, [w * h > 1 && `${w}×${h}`, price, facing].filter(Boolean).join(' · ')));
  const row = el('div', 'crow');
  if (canTurn(entry)) v3Btn(row, '↻ Turn', () => turn(item, entry), 'ghost');
  if (isPriced) v3Btn(row, '🏷 Price', () => askPrice(item, entry), 'ghost');
  v3Btn(row, '🗑 Remove', () => askRemove(item, entry), 'ghost');
  v3Btn(row, '✕ Close', () => selectItem(), 'ghost');
  box.append(row);
  if (kind === 'ride') showRating(body, rideRating(items, PARK.byCode, item, entry), item.price ?? 0);
}

/** Offers prices for the selected ride or stall, with what each would bring a day. */
export function showPrices(body: HTMLElement, view: ParkView, item: ParkItem, entry: ParkCatalogItem) {
  const { kind, icon, name } = entry;
  if (kind !== 'ride' && kind !== 'stall') return;
  const isRide = kind === 'ride';
  const box = v3Box(body, `${isRide ? '🎟️ Ride price' : '🏷️ Price per sale'}: ${coins(item.price)}`);
  const text = isRide
    ? 'What guests pay for one ride. Free rides make guests happy; expensive rides earn more but fewer guests come.'
    : 'What guests pay here. Cheap sells more, expensive earns more per sale.';
  const income = incomeOf(item, view, PARK.byCode);
  const row = el('div', 'pkprices');
  for (const price of CHOICES[kind]) {
    const button = el('button', null, price ? String(price) : 'Free');
    button.append(el('small', null, coins(income(price))));
    button.type = 'button';
    button.ariaPressed = String(item.price === price);
    button.onclick = async () => {
      await setPrice(item, price, `${icon} ${name}: ${price ? coins(price) : 'free'}`);
      handChanged();
    };
    row.append(button);
  }
  box.append(el('p', null, text), row);
}

const RATINGS = ['Low', 'Medium', 'High', 'Very high', 'Extreme'];

function showRating(body: HTMLElement, rating: RideRating, price: number) {
  const { excitement, intensity, nausea, scenery, fair } = rating;
  const box = v3Box(body, '📊 Ride ratings');
  const values = { Excitement: excitement, Intensity: intensity, Nausea: nausea };
  for (const [name, value] of Object.entries(values)) {
    const word = RATINGS[Math.min(4, Math.floor(value / 2))];
    measure(box, name, value / 10, `${value.toFixed(1)} · ${word}`).classList.add(name.toLowerCase());
  }
  const green =
    scenery < 3
      ? '💡 Put trees, flowers or a fountain around this ride: scenery raises its excitement.'
      : '🌳 Nice scenery around this ride.';
  box.append(el('p', null, green), el('p', null, priceThought(price, fair)));
}

function priceThought(price: number, fair: number) {
  if (price > fair + Math.min(5, fair / 4))
    return `💸 Guests think ${coins(price)} is too much; about ${coins(fair)} feels fair.`;
  if (price < fair - 8) return `💰 You could ask up to about ${coins(fair)} for this ride.`;
  return '👍 The price feels fair to guests.';
}
