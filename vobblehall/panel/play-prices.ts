import { isPlayMoney } from '../shared/real.ts';

/** "$5" alone is an amount to fill in. */
const PRICE = /\d \$KORL|\d AVAX|\D\$\d/;

/** In a city with play money, a button that asks for some says that it is no more. */
export function markPrice(button: HTMLElement, text: string) {
  if (isPlayMoney() && PRICE.test(text)) button.dataset.play = 'play money';
}
