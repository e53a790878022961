import { isPlayMoney } from '../shared/real.ts';

const IN_A_WALLET = /\d\s?(?:\$KORL|AVAX)/;
/** Stocks have such a price, too, on tiles that lead to them. They are paid in city coins. */
const IN_DOLLARS = /\$\s?\d/;

/** In a city with play money, whatever players can press says so with each price in dollars, AVAX or $KORL. */
export function markPrice({ parentElement: place }: Text) {
  if (!place?.closest('button, .btn') || !isPlayMoney()) return;
  const button = place.closest<HTMLElement>('.btn');
  const marked = button ?? place;
  const text = marked.textContent;
  if (IN_A_WALLET.test(text) || (button && IN_DOLLARS.test(text)))
    marked.dataset.play = zezoT?.('play money') ?? 'play money';
  else delete marked.dataset.play;
}
