import { isPlayMoney } from '../shared/real.ts';

/** "$5" alone is an amount to fill in. */
const PRICE = /\d \$KORL|\d AVAX|\D\$\d/;

/** In a city with play money, marks buttons with a price. */
export function markPrice(button: HTMLElement, text: string) {
  if (isPlayMoney() && PRICE.test(text)) button.dataset.play = 'play money';
}
