import { type CraftOffer, RENTAL_PRICES, USUAL_RENT } from '../../../../records/markets/beach-rentals.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { askNumber } from '../../../shared/ask.ts';
import { vehicleName } from '../../garage/vehicles.ts';
import { clampToRange } from '../../money/fair-prices.ts';
import { korlFor } from '../property/prices.ts';
import { HUT } from './hut.ts';

export async function rentOut({ id, model }: { id: number; model: string }, button: HTMLButtonElement) {
  const name = vehicleName(model);
  const hasWallet = Boolean(ZEZO.me?.wallet);
  const usual = USUAL_RENT[model] ?? RENTAL_PRICES.least;
  const price = await askNumber({
    ...RENTAL_PRICES,
    title: `Coins for a day on your ${name}?`,
    text: `${hasWallet ? '(Leave empty to take $KORL only.)\n' : ''}5% of it goes to the city.`,
    value: usual,
    ...(hasWallet && { empty: 0 }),
    yes: hasWallet ? 'Next' : 'Rent out',
  });
  if (price === null) return;
  const korl = hasWallet ? await askKorl(price || usual, price > 0) : 0;
  if (korl === null) return;
  if (!price && !korl) return refuse('bad_price');
  const offer = { p_car: id, p_price: price, p_korl: korl || null };
  await zezoAct('empire_water_offer2', offer, `🏖️ Your ${name} is up for rent`, button);
  void HUT.read();
}

export async function stopRentingOut({ car }: CraftOffer, button: HTMLButtonElement) {
  await zezoAct('empire_water_unoffer', { p_car: car }, 'Taken off the beach', button);
  void HUT.read();
}

function askKorl(price: number, isExtra: boolean) {
  const value = korlFor(price);
  return askNumber({
    ...RENTAL_PRICES,
    title: isExtra ? 'Also take $KORL?' : '$KORL for a day?',
    text: `It goes straight to your linked wallet (5% fee: 3% treasury, 2% burned).${isExtra ? '\nLeave empty for coins only.' : ''}`,
    ...(value && { value: clampToRange(value, RENTAL_PRICES) }),
    empty: 0,
    yes: 'Rent out',
  });
}
