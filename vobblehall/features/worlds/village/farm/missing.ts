import type { Foods } from '../../../../../records/leisure/food.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { fHave, foodCatalogue } from '../../../leisure/food.ts';
import { restButton } from '../../../leisure/food-parts.ts';
import { shoppingFor } from '../../../leisure/shopping.ts';

/** Offers to buy missing food if the result is worth more. Otherwise, crops can be grown. */
export function offerMissing(row: HTMLElement, need: Foods, income: number) {
  if (isWorthBuying(need, income)) return restButton(row, need);
  const grows = Object.entries(need).some(
    ([code, count]) => fHave(code) < count && foodCatalogue.byCode.get(code)?.kind === 'crop',
  );
  if (grows) v3Btn(row, '🌱 Grow it', () => showScreen('village'), 'ghost');
}

/** Whether the result brings more than the missing food costs and the rest would sell for. */
export function isWorthBuying(need: Foods, income: number) {
  const own = Object.entries(need).map(
    ([code, count]) => Math.min(count, fHave(code)) * (foodCatalogue.byCode.get(code)?.sell ?? 0),
  );
  const list = shoppingFor(need);
  return list !== undefined && own.reduce((sum, coins) => sum + coins, list.cost) < income;
}
