import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { CR } from '../state.ts';

/** What becomes of a work, from the first stroke to the last resale. Coins are promised until they have been paid. */
export function showSteps(body: HTMLElement) {
  const { firstMint = 0, firstSale = 0 } = CR.mine ?? {};
  const steps = [
    ['✏️', 'Make it', 'Free, and saved for you'],
    ['⛓️', 'Put it onchain', `Your own NFT${firstMint ? ` · +${pts(firstMint)} coins` : ''}`],
    ['🏷️', 'Set your price', 'In $KORL. Others can bid'],
    ['🤝', 'First sale', `${firstSale ? `+${pts(firstSale)} coins + ` : ''}Seller badge`],
    ['🔁', 'Every resale', '2.5% back to you, forever'],
  ] as const;
  const list = el('ol', 'wksteps');
  for (const [icon, title, line] of steps) {
    const step = el('li');
    step.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
    list.append(step);
  }
  const terms = 'You only pay a little gas in AVAX. Of every sale, 3% goes to the treasury and 2% is burned.';
  body.append(el('h4', 'cqh', 'How it works'), list, el('p', 'wkhint', terms));
}
