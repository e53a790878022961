import { type CraftOffer, RENTAL_PRICES, USUAL_RENT } from '../../../../records/markets/beach-rentals.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { el } from '../../../shared/elements.ts';
import { numberIn, numberInput, reportInvalidNumber, setText } from '../../../shared/number-input.ts';
import { vehicleName } from '../../garage/vehicles.ts';
import { clampToRange } from '../../money/fair-prices.ts';
import { korlFor } from '../property/prices.ts';
import { HUT } from './hut.ts';

interface Craft {
  id: number;
  model: string;
}

interface PriceFields {
  coins: HTMLInputElement;
  /** Only for players who can be paid in $KORL. */
  korl?: HTMLInputElement;
}

/** The typed prices of each craft. The panel often rebuilds the fields. */
const typed = new Map<string, string>();

/** Adds fields for the prices of a day. The suggestion in $KORL follows the coins until the player changes it. */
export function priceFields(row: HTMLElement, { id, model }: Craft): PriceFields {
  const usual = USUAL_RENT[model] ?? RENTAL_PRICES.least;
  const field = (currency: string, hint: string, value: string | number, changed = () => {}) => {
    const key = `${id} ${currency}`;
    const onChange = (text: string) => {
      typed.set(key, text);
      changed();
    };
    const rules = { least: 0, most: RENTAL_PRICES.most, empty: 0 };
    const input = numberInput(typed.get(key) ?? value, onChange, rules);
    input.title = input.ariaLabel = hint;
    const label = el('label', 'cfield');
    label.append(input, el('span', null, currency));
    row.append(label);
    return input;
  };
  const equalKorl = () => {
    const korl = korlFor(numberIn(coins) || usual);
    return korl ? String(clampToRange(korl, RENTAL_PRICES)) : '';
  };
  const suggest = () => {
    if (korl && !typed.has(`${id} $KORL`)) setText(korl, equalKorl());
  };
  const coins = field('¢', 'Coins a day (0 = $KORL only)', usual, suggest);
  const korl = ZEZO.me?.wallet ? field('$KORL', '$KORL a day (empty = coins only)', equalKorl()) : undefined;
  return { coins, ...(korl && { korl }) };
}

export async function rentOut({ id, model }: Craft, fields: PriceFields, button: HTMLButtonElement) {
  const { coins, korl } = fields;
  if (reportInvalidNumber(button.parentElement)) return;
  const price = numberIn(coins) || 0;
  const inKorl = korl ? numberIn(korl) || 0 : 0;
  const isFair = (amount: number) => !amount || amount >= RENTAL_PRICES.least;
  if (!(price || inKorl) || !isFair(price) || !isFair(inKorl)) return refuse('bad_price');
  const offer = { p_car: id, p_price: price, p_korl: inKorl || null };
  await zezoAct('empire_water_offer2', offer, `🏖️ Your ${vehicleName(model)} is up for rent`, button);
  void HUT.read();
}

export async function stopRentingOut({ car }: CraftOffer, button: HTMLButtonElement) {
  await zezoAct('empire_water_unoffer', { p_car: car }, 'Taken off the beach', button);
  void HUT.read();
}
