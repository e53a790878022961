import type { Foods } from '../../../../../records/leisure/food.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { fHave, larder } from '../../../leisure/food.ts';
import { restButton } from '../../../leisure/food-parts.ts';
import { shoppingFor } from '../../../leisure/shopping.ts';

/** The way to what is missing. Nobody is led to buy for more than comes of it: that grows in the garden. */
export function offerMissing(row: HTMLElement, need: Foods, brings: number) {
  if (isWorthBuying(need, brings)) return restButton(row, need);
  const grows = Object.entries(need).some(
    ([code, count]) => fHave(code) < count && larder.byCode.get(code)?.kind === 'crop',
  );
  if (grows) v3Btn(row, '🌱 Grow it', () => showScreen('village'), 'ghost');
}

/** Whether so many coins are more than what is missing costs, and the counter would pay for the rest. */
export function isWorthBuying(need: Foods, brings: number) {
  const own = Object.entries(need).map(
    ([code, count]) => Math.min(count, fHave(code)) * (larder.byCode.get(code)?.sell ?? 0),
  );
  const list = shoppingFor(need);
  return list !== undefined && own.reduce((sum, coins) => sum + coins, list.cost) < brings;
}
