/*
 * Fills a given element with two explanations of making and selling: a row of steps with icons,
 * and a list of terms. Both take their percentages from the same shared values, while the rewards
 * come from the player's own data in CR. They only append, so the caller has to clear the element
 * first if it is to be redrawn.
 */
import { MAKERS_PART } from '../../../../records/creations/creation.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { CR } from '../state.ts';

/** Explains how to make and sell works. Only mentions rewards that the player can still earn. */
export function showSteps(body: HTMLElement) {
  // Before CR.mine is loaded both rewards count as 0, and 0 hides the reward text. The fourth step
  // then reads just "Seller badge".
  const { firstMint = 0, firstSale = 0 } = CR.mine ?? {};
  const steps = [
    ['✏️', 'Make it', 'Free. Houses, art, NFTs'],
    ['⛓️', 'Put it onchain', `Your own NFT${firstMint ? ` · +${pts(firstMint)} coins` : ''}`],
    ['🏷️', 'Set your price', 'In $KORL. Others can bid'],
    ['🤝', 'First sale', `${firstSale ? `+${pts(firstSale)} coins + ` : ''}Seller badge`],
    ['🔁', 'Every resale', `${MAKERS_PART}% back to you, forever`],
    ['🔥', '$KORL spinwell', `${korlSale.burned}% burned · ${korlSale.treasury}% to the treasury`],
  ] as const;
  const list = el('ol', 'wksteps');
  for (const [icon, title, line] of steps) {
    const step = el('li');
    step.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
    list.append(step);
  }
  body.append(list);
}

export function showTerms(body: HTMLElement) {
  const terms = el('ol', 'cpoints');
  terms.append(...TERMS.map((term) => el('li', null, term)));
  body.append(el('h4', 'cqh', 'How it works'), terms);
}

/**
 * The percentages enter these texts once, when the module loads, whereas showSteps reads them at
 * each call.
 */
const TERMS = [
  'Make something here. Saving it is free.',
  'Put it onchain: you get your own NFT in your wallet (you only pay a little gas in AVAX).',
  'Set your own price in $KORL. Other players can buy it or make an offer.',
  'Whoever owns a house can place it on their lot at Korl Lakes; art can hang in their house.',
  `Every sale: ${korlSale.treasury}% to the treasury, ${korlSale.burned}% burned, and ${MAKERS_PART}% to you every time your work is sold again later.`,
];
